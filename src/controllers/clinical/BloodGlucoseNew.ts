/*
 * Gives VitalInput the type 'BloodGlucose', as BloodGlucose gives VitalReader.
 */
import { VitalInput } from './vitalSigns';

export class BloodGlucoseNew extends VitalInput {
  protected readonly type = 'BloodGlucose';
}

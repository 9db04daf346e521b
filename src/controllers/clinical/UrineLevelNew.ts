/*
 * Sets the type of a `VitalInput` to 'UrineLevel', matching its reader.
 */
import { VitalInput } from './vitalSigns';

export class UrineLevelNew extends VitalInput {
  protected readonly type = 'UrineLevel';
}

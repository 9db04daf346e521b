/*
 * Gives VitalReader the type 'Bmi' and adds nothing else.
 */
import { VitalReader } from './vitalSigns';

export class Bmi extends VitalReader {
  protected readonly type = 'Bmi';
}

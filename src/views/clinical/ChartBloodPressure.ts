/*
 * Titles the blood pressure chart and sets its id prefix.
 */
import { vitalChart } from './vitalSigns';

export const ChartBloodPressure = {
  content: vitalChart('chartbloodpressure', '%stringz_bloodpressure_bloodpressure%'),
};

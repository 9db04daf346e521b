/*
 * Titles the body mass chart and sets its id prefix.
 */
import { vitalChart } from './vitalSigns';

export const ChartBmi = { content: vitalChart('chartbmi', '%stringz_bmi_bmi%') };

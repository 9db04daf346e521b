/*
 * Titles the blood glucose chart and sets its id prefix.
 */
import { vitalChart } from './vitalSigns';

export const ChartBloodGlucose = { content: vitalChart('chartbloodglucose', '%stringz_bloodglucose_bloodglucose%') };

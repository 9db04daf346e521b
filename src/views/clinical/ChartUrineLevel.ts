/*
 * Titles the urine level chart and sets its id prefix.
 */
import { vitalChart } from './vitalSigns';

export const ChartUrineLevel = { content: vitalChart('charturinelevel', '%stringz_urinelevel_urinelevel%') };

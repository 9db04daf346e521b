/*
 * Reuses the shared type row, so both type summaries look alike.
 */
import { TYPE_ROW } from './trackerParts';

export const ReportClaimsTypesTotals = { listItem: TYPE_ROW };

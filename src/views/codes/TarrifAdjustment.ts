/*
 * Fills the shared removal dialog with the plan and percentage of one adjustment.
 */
import { removalDialog } from '../core/panes';

export const TarrifAdjustment = {
  contentOptions: removalDialog(
    'TarrifAdjustment',
    '%medical_scheme_admin_name% %medical_scheme_plan_name%',
    '%tarrif_adjustment_percent%&#37; %tmp_tarrif_adjustment_increase%',
  ),
};

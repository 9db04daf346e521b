/*
 * Turns a tariff adjustment into display fields and builds the option menu of a stored one from
 * them. `TarrifAdjustmentList` uses the same fields for its rows, so a row and its menu describe
 * an adjustment alike.
 */
import type { Data } from '../../models';
import { bound, isTrue } from '../../utils';
import { views } from '../../views';
import { RemovalDialog } from '../core/panes';

export type Adjustment = Data<'TarrifAdjustment'>;

/** The display fields of an adjustment. */
export function describeAdjustment(adjustment: Adjustment): object {
  // The direction is told by this text, while the percentage is passed on as it stands. An
  // adjustment without a plan has an undefined plan name.
  const increases = isTrue(adjustment.tarrif_adjustment_increase);
  return {
    medical_scheme_admin_name: adjustment.tarrif_adjustment_medical_scheme_admin?.medical_scheme_admin_name,
    medical_scheme_plan_name: adjustment.tarrif_adjustment_medical_scheme_plan?.medical_scheme_plan_name,
    tarrif_adjustment_percent: adjustment.tarrif_adjustment_percent,
    tmp_tarrif_adjustment_increase: increases ? '%stringz_tarrif_increase%' : '%stringz_tarrif_decrease%',
  };
}

/** The option menu of a stored adjustment, which can be removed but not changed. */
export class TarrifAdjustment extends RemovalDialog<Adjustment> {
  protected getViewOptions(adjustment: Adjustment): string {
    return bound(views.TarrifAdjustment.contentOptions, describeAdjustment(adjustment));
  }
}

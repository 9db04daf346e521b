/*
 * Offers earlier claims to choose from and repeats the chosen one in capture.
 */
import type { Data, Id } from '../../models';
import { views } from '../../views';
import { Repeat } from './repeats';

export class ClaimsRepeat extends Repeat {
  handleSetView({ el, medicalSchemeDependentId: id }: { el: HTMLElement; medicalSchemeDependentId?: Id }): void {
    // Without a dependent's id the filter is left out altogether, rather than sent empty.
    this.setViewChoice(el, views.ClaimsRepeat.content, id ? { bill_list_medical_scheme_dependent_id: id } : undefined);
  }

  hanldeRepeatClaim({ Uniqueid }: Pick<Data<'Claims'>, 'Uniqueid'>): void {
    if (Uniqueid) this.repeatInCapture({ bill_claim_uuid: String(Uniqueid) });
  }
}

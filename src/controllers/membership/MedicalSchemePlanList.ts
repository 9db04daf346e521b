/*
 * Offers the plans of one administrator in a select, either bare as the last step of a picker or
 * as a labelled form input that can be required. Both ways share one description of the select,
 * built by `selectOf`, and leave the loading and drawing to `loadSchemeSelect`.
 */
import type { Callback, Data, Id, Rec } from '../../models';
import type { NestedMembership } from '../../models/membership/records';
import { Controller, isSameId, Store } from '../../utils';
import { answerSelect } from '../core/choices';
import { loadSchemeSelect, type SchemeSelect } from './schemeSelect';

type Plan = Data<'MedicalSchemePlan'>;
type Preselect = NestedMembership | null | undefined;

/** The selects of one administrator's plans. */
export class MedicalSchemePlanList extends Controller {
  handleSetViewSelect(
    host: HTMLElement,
    adminId: Id | undefined,
    id: string,
    preselect: Preselect,
    cb: Callback<Plan>,
  ): void {
    loadSchemeSelect(host, { ...this.selectOf(adminId, id, preselect), endsPicker: true }, cb);
  }

  handleSetViewSelectInput(
    host: HTMLElement,
    adminId: Id | undefined,
    id: string,
    preselect: Preselect,
    required: boolean,
    cb: Callback<Plan>,
  ): void {
    loadSchemeSelect(host, { ...this.selectOf(adminId, id, preselect), showLabel: true, required }, cb);
  }

  readonly handleDoSelectMedicalScheme = answerSelect;

  getMedicalSchemePlanList(record: Rec<'MedicalSchemePlan'>, cb: Callback<Plan[]>): void {
    record.get(record, cb);
  }

  private selectOf(adminId: Id | undefined, id: string, preselect: Preselect): SchemeSelect<Plan> {
    // A stored plan is passed on only under its own administrator. With Karoo (2) and Plus stored,
    // a select for administrator 1 gets no stored plan, so Plus cannot turn up among another
    // administrator's plans.
    const isStoredAdmin = isSameId(preselect?.medical_scheme_admin?.medical_scheme_admin_id, adminId);
    return {
      id,
      handler: 'MedicalSchemePlanList.handleDoSelectMedicalScheme',
      label: '%stringz_medicalscheme_plan%',
      prompt: '%stringz_medicalscheme_plan%',
      // The request is made only when this function is called, for the administrator given to
      // `selectOf`.
      fetch: (cb) =>
        this.getMedicalSchemePlanList(Store.MedicalSchemePlan({ medical_scheme_plan_admin_id: adminId }), cb),
      textOf: (plan) => plan.medical_scheme_plan_name,
      keyOf: (plan) => plan.medical_scheme_plan_id,
      stored: isStoredAdmin ? preselect?.medical_scheme_plan : undefined,
    };
  }
}

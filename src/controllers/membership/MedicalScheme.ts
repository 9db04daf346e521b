import type { Callback, Data, Id } from '../../models';
import type { NestedMembership } from '../../models/membership/records';
import { find, hide, show } from '../../toolkit';
import { Controller, controller, drawMore, freshHost } from '../../utils';
import { views } from '../../views';
import { convertMedicalSchemeFlattenCache } from '../accounts/composite';

type Admin = Data<'MedicalSchemeAdmin'>;
type Preselect = NestedMembership | null | undefined;

export const ADMIN_SELECT = 'medical_scheme_admin_id';
export const PLAN_SELECT = 'medical_scheme_plan_id';

interface Picker {
  /** Whether picking no administrator is answered, with null. */
  returnNull?: boolean;
  setViewAdmins(host: HTMLElement, cb: Callback<Admin>): void;
  /** Without it, the administrator alone is the answer. */
  setViewPlans?(host: HTMLElement, adminId: Id | undefined, cb: Callback<Data<'MedicalSchemePlan'>>): void;
}

/** A container that does not bring the hosts of the two selects is given them. */
function adminHostOf(el: HTMLElement): HTMLElement {
  if (!el.querySelector('[id="medicalscheme-admin"]')) drawMore(el, views.MedicalScheme.contentSelecter);
  return find(el, '[id="medicalscheme-admin"]');
}

/** The scheme pickers: an administrator, and then one of its plans. */
export class MedicalScheme extends Controller {
  /** The administrator picked last in any picker of one. */
  cache: { medicalSchemeAdmin?: Admin } = { medicalSchemeAdmin: {} };

  handleSetViewSelecter(
    el: HTMLElement,
    preselect: Preselect,
    cb: Callback<NestedMembership>,
    skipPlan = false,
    returnNull = false,
  ): void {
    const picker: Picker = {
      returnNull,
      setViewAdmins: (host, onPick) =>
        controller('MedicalSchemeAdminList').handleSetViewSelect(host, ADMIN_SELECT, preselect, onPick),
      setViewPlans: (host, adminId, onPick) =>
        controller('MedicalSchemePlanList').handleSetViewSelect(host, adminId, PLAN_SELECT, preselect, onPick),
    };
    this.setViewPicker(el, skipPlan ? { ...picker, setViewPlans: undefined } : picker, cb);
  }

  handleSetViewSelecterInput(
    el: HTMLElement,
    preselect: Preselect,
    returnNull: boolean,
    skipPlan: boolean,
    required: boolean,
    cb: Callback<NestedMembership>,
  ): void {
    const [admins, plans] = [controller('MedicalSchemeAdminList'), controller('MedicalSchemePlanList')];
    const picker: Picker = {
      returnNull,
      setViewAdmins: (host, onPick) =>
        admins.handleSetViewSelectInput(host, ADMIN_SELECT, preselect, '%stringz_report_admin%', required, onPick),
      setViewPlans: (host, adminId, onPick) =>
        plans.handleSetViewSelectInput(host, adminId, PLAN_SELECT, preselect, required, onPick),
    };
    this.setViewPicker(el, skipPlan ? { ...picker, setViewPlans: undefined } : picker, cb);
  }

  /** Who pays: an administrator or, as the first option, the patient. */
  handleSetViewSelecterInputAdminPrivate(
    el: HTMLElement,
    preselect: Preselect,
    returnNull: boolean,
    cb: Callback<NestedMembership>,
  ): void {
    const admins = controller('MedicalSchemeAdminList');
    const setViewAdmins: Picker['setViewAdmins'] = (host, onPick) =>
      admins.handleSetViewSelectInput(host, ADMIN_SELECT, preselect, '%stringz_app_privatepatientpay%', false, onPick);
    this.setViewPicker(el, { returnNull, setViewAdmins }, cb);
  }

  /** `cb` gets all the administrators picked so far, or null when they could not be read. */
  handleSetViewSelectAdmin({ el }: { el: HTMLElement }, cb: Callback<Admin[]>): void {
    const select = { el: adminHostOf(el), elId: ADMIN_SELECT, elIdOutput: 'medical_scheme_admin_output' };
    controller('MedicalSchemeAdminList').handleSetViewSelectMulti(select, cb);
  }

  readonly convertMedicalSchemeFlattenCache = convertMedicalSchemeFlattenCache;

  private setViewPicker(el: HTMLElement, picker: Picker, cb: Callback<NestedMembership>): void {
    picker.setViewAdmins(adminHostOf(el), (_error, admin) => {
      this.cache.medicalSchemeAdmin = admin ?? undefined;
      const planHost = el.querySelector('[id="medicalscheme-plan"]');
      hide(planHost);
      // The plan goes at once, and with its element the list that may still be on its way for it.
      planHost?.replaceChildren();
      // So does the membership number: it is the administrator's.
      el.querySelector('[id="medicalscheme-membership"]')?.remove();

      if (!admin) {
        if (picker.returnNull) cb(null, null);
      } else if (picker.setViewPlans && planHost) {
        show(planHost);
        picker.setViewPlans(freshHost(planHost), admin.medical_scheme_admin_id, (_failure, plan) =>
          cb(null, {
            medical_scheme_admin: admin,
            medical_scheme_plan: plan ?? undefined,
            medical_scheme_membership_code: '',
          }),
        );
      } else cb(null, { medical_scheme_admin: admin });
    });
  }
}

import type { Callback, Data } from '../../models';
import type { NestedMembership } from '../../models/membership/records';
import { find, findAll } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  drawMore,
  fill,
  freshHost,
  isSameId,
  orReport,
  Store,
  utils,
  whileLoading,
} from '../../utils';
import { views } from '../../views';
import { ADMIN_SELECT, PLAN_SELECT } from './MedicalScheme';

interface InputArguments {
  el: HTMLElement;
  /** Names the account whose membership is loaded. Nothing for an account without one. */
  medicalScheme?: { medical_scheme_account_uuid?: string } | null;
  /** Only the main member changes a stored membership. */
  mainMember?: boolean;
  required?: boolean;
}

interface Form {
  /** Whether the account has a membership, loaded or not. */
  hasStored: boolean;
  required: boolean;
  /** The picker's last answer. */
  medicalScheme?: NestedMembership | null;
}

const NUMBER_INPUT = 'medical_scheme_membership_code';
const INPUTS = [NUMBER_INPUT, ADMIN_SELECT, PLAN_SELECT];

/** By the element of each, which may be taken over into the next drawing of the form around it. */
const forms = new WeakMap<Element, Form>();

const isChosen = (value?: string) => !!value && value !== 'Default';

/** The membership form: administrator, plan and membership number. */
export class MedicalSchemeNew extends Controller {
  handleSetViewInput({ el, medicalScheme, mainMember, required = false }: InputArguments): void {
    const accountUuid = medicalScheme?.medical_scheme_account_uuid?.trim();
    const form: Form = { hasStored: !!accountUuid, required };
    forms.set(el, form);
    const host = freshHost(el);

    function setViewNumber(admin?: Data<'MedicalSchemeAdmin'>, stored?: NestedMembership): void {
      const inputs = find(host, '[id="medicalschemenew-input"]');
      if (!inputs.querySelector(`[id="${NUMBER_INPUT}"]`)) {
        const { medical_scheme_admin: owner, medical_scheme_membership_code: number } = stored ?? {};
        const tmp_number = isSameId(admin?.medical_scheme_admin_id, owner?.medical_scheme_admin_id) && number;
        drawMore(inputs, views.MedicalScheme.formInput, { tmp_number });
        if (required) utils.validation.setUiRequired(inputs, [NUMBER_INPUT]);
      }
      if (!stored || mainMember) return;
      for (const input of findAll<HTMLInputElement>(inputs, 'input, select')) input.disabled = true;
    }

    function setViewInputs(stored?: NestedMembership): void {
      draw(host, views.MedicalScheme.contentSelecter);
      controller('MedicalScheme').handleSetViewSelecterInput(host, stored, false, false, required, (_error, picked) => {
        form.medicalScheme = picked;
        setViewNumber(picked?.medical_scheme_admin, stored);
      });
    }

    if (!accountUuid) return setViewInputs();
    // An answer without a membership is a failure: taken for "none", it would have the next save remove the scheme.
    const onLoaded = (stored: NestedMembership | null) =>
      stored?.medical_scheme_admin ? setViewInputs(stored) : controller('Loading').setViewFailure(host);
    const query = Store.MedicalScheme({ medical_scheme_account_uuid: accountUuid });
    controller('MedicalScheme').getMedicalScheme(query, whileLoading(host, orReport(onLoaded)));
  }

  /** Answers the membership, or null for no scheme. A form that is incomplete, or not loaded, says so and is silent. */
  handleDoSaveMedicalSchemeUiInput(el: Element, message: Element | null, cb: Callback<NestedMembership>): void {
    const [number, admin, plan] = INPUTS.map((id) => el.querySelector<HTMLInputElement>(`[id="${id}"]`)?.value.trim());
    const form = forms.get(el);
    // For a private account it is hidden.
    const isRequired = form?.required && !el.closest('.display-none');
    const passes = utils.validation.passesChecks(el, message, [
      {
        fails: () => (admin === undefined ? !!(form?.hasStored || isRequired) : isChosen(admin) && plan === undefined),
        fields: [],
        key: '%stringz_medicalscheme_waitforload%',
      },
      {
        fails: () => !!isRequired && !isChosen(admin),
        fields: [ADMIN_SELECT],
        key: '%stringz_medicalscheme_required%',
      },
      {
        fails: () => isChosen(admin) && !(isChosen(plan) && number),
        fields: INPUTS,
        key: '%stringz_validation_inputsrequired%',
      },
    ]);
    if (!passes) return;
    cb(null, isChosen(admin) ? { ...form?.medicalScheme, medical_scheme_membership_code: number } : null);
  }

  /** An administrator and a plan alone, answered at every pick of a plan. Its first option answers without one. */
  handleSetView({ el }: { el: HTMLElement }, cb: Callback<NestedMembership>): void {
    const { wrapper, content } = views.MedicalSchemeNew;
    const picker = fill(content, { 'medicalschemenew-form': views.MedicalScheme.contentSelecter });
    draw(el, fill(wrapper, { 'medicalschemenew-content': picker }));
    controller('MedicalScheme').handleSetViewSelecter(find(el, '[id="medicalschemenew-form"]'), null, cb);
  }
}

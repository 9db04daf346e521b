/** What every paper for a patient does: wait for its answer, bind its sheet, and draw the letterhead's and foot's lists. */

import type { Callback, Data } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import type { DependantPerson, FlatMembership } from '../../models/membership/records';
import { find, hide } from '../../toolkit';
import { awaited, controller, draw, escapeText, fill, reportProblem, shownIf, utils } from '../../utils';
import { views } from '../../views';
import { fullNameOf, idOrDobOf } from '../accounts/people';
import type { SessionEmployer } from '../shell/Session';

export interface Paper {
  /** A `sheet`, and what goes into it. */
  wrapper: string;
  content?: string;
  /** The display fields. */
  fields: object;
  /** The session's, unless given. */
  practice?: SessionEmployer;
  /** The patient's. The first is printed. */
  phones?: readonly Data<'Phone'>[];
  /** Without any, the block is left out. */
  bankDetail?: Data<'BankDetail'> | null;
}

export interface PaperPatient {
  person?: DependantPerson;
  reference?: string;
  /** Without one, the scheme's block is left out. */
  scheme?: FlatMembership;
}

/** The fields of `patientBlock`. What the scheme does not say of the membership, the patient may. */
export function describePatient({ person = {}, reference, scheme }: PaperPatient) {
  return {
    tmp_bill_full_name: escapeText(fullNameOf(person)),
    tmp_bill_id_or_dob: idOrDobOf(person),
    tmp_account_uuid: withoutLocation(reference),
    tmp_show_medical_scheme: shownIf(scheme),
    tmp_medical_scheme_admin: scheme?.medical_scheme_admin,
    tmp_medical_scheme_plan: scheme?.medical_scheme_plan,
    tmp_medical_scheme_dependent_membership_code:
      scheme?.medical_scheme_membership_code || person.medical_scheme_dependent_membership_code,
    tmp_medical_scheme_dependent_code: scheme?.medical_scheme_dependent_code || person.medical_scheme_dependent_code,
  };
}

/** Draws all but the paper's own lines. */
export function drawPaper(el: HTMLElement, paper: Paper): void {
  const { wrapper, content = '', fields, phones, bankDetail } = paper;
  const practice = paper.practice ?? controller('Session').getEmployer() ?? {};
  const { employer_practice_name, employer_practice_number, employer_practice_hpcsa_number } = practice;
  const head = { employer_practice_name, employer_practice_number, employer_practice_hpcsa_number };
  const template = fill(wrapper, { 'app-logo': views.Image.logoOrbentaPng, 'report-content': content });
  draw(el, template, { ...head, tmp_generation_date: utils.datetime.today(), ...fields });

  controller('AddressList').setViewList(find(el, '#report-addresslist'), practice.employer_address);
  controller('PhoneList').setViewList(find(el, '#report-phonelist'), practice.employer_phone?.slice(0, 1));
  controller('EmailList').setViewList(find(el, '#report-emaillist'), practice.employer_email?.slice(0, 1));
  if (phones?.length) controller('PhoneList').setViewList(find(el, '#report-patientcontactcell'), phones.slice(0, 1));
  if (bankDetail?.bank_detail_account_number) {
    controller('BankDetail').setView({ el: find(el, '#report-bankdetail'), bankDetail });
  } else hide(el.querySelector('#report-bankdetail-wrapper'));
}

/**
 * The callback of a paper's request. Nothing is printed once the user has gone on, nor from an answer
 * that lacks what `isWhole` asks for, which is told as a failure.
 */
export function paperAnswer<T>(isWhole: (answer: T) => unknown, onAnswer: (answer: T) => void): Callback<T> {
  return awaited((answer) => {
    if (answer && isWhole(answer)) onAnswer(answer);
    else reportProblem('%stringz_loading_failed%');
  });
}

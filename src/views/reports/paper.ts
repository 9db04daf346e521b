/** The blocks of the papers that a practice hands to its patients. A fact without a value is left out, with its label. */
import { captionedSwitch, facts } from '../core/parts';
import { whole } from './reportParts';

type Facts = Parameters<typeof facts>[0];

/** The sheet with its letterhead. `references` stand under the title, before the date of printing. */
export const sheet = (title: string, references: Facts = []) => `
  <article class="paper" data-running-foot="%tmp_bill_full_name% · %tmp_account_uuid% · ${title} · %tmp_generation_date%">
    <div class="paper-head">
      <div class="paper-practice">
        <h2>%employer_practice_name%</h2>
        ${facts([
          ['%stringz_employer_practicenumber%', '%employer_practice_number%'],
          ['%stringz_employer_practicehpcsanumber%', '%employer_practice_hpcsa_number%'],
        ])}
        <div id="report-addresslist"></div>
        <div class="paper-contacts"><div id="report-phonelist"></div><div id="report-emaillist"></div></div>
      </div>
      <div id="report-headder" class="paper-title">
        <div id="print-logo">%app-logo%</div>
        <h2>${title}</h2>
        ${facts([...references, ['%stringz_report_generated%', '%tmp_generation_date%']])}
      </div>
    </div>
    %report-content%
  </article>`;

/** For the references of a paper that can be narrowed. */
export const narrowedBy: Facts[number] = ['%stringz_claimslist_filteredby%', '%tmp_filtered%'];

export const block = (heading: string, content: string, className = '') =>
  `<section class="paper-block ${className}"><h3>${heading}</h3>${content}</section>`;

/** Binds what `describePatient` gives. */
export const patientBlock = `
  <div class="paper-parties">
    ${block(
      '%stringz_paper_patient%',
      `<p class="paper-name">%tmp_bill_full_name%</p>
      ${facts([
        ['%stringz_paper_idordob%', '%tmp_bill_id_or_dob%'],
        ['%stringz_bill_accountref%', '%tmp_account_uuid%'],
        ['%stringz_paper_phone%', '<div id="report-patientcontactcell"></div>'],
      ])}`,
    )}
    ${block(
      '%stringz_medicalscheme_medicalscheme%',
      `<p class="paper-name">%tmp_medical_scheme_admin%</p>
      ${facts([
        ['%stringz_medicalscheme_plan%', '%tmp_medical_scheme_plan%'],
        ['%stringz_medicalscheme_membershipnumber%', '%tmp_medical_scheme_dependent_membership_code%'],
        ['%stringz_paper_dependentcode%', '%tmp_medical_scheme_dependent_code%'],
      ])}`,
      '%tmp_show_medical_scheme%',
    )}
  </div>`;

/** The host of a list of lines. Its headings are repeated on every page. */
export const linesBlock = (id: string, className = '') =>
  `<div id="${id}" class="paper-lines fitted-table ${className}"></div>`;

/** Sums, one under the other. The last stands out. */
export const sums = (pairs: Facts) => `<div class="paper-sums">${facts(pairs)}</div>`;

/** The end of a paper about money: the banking details, and beside them the totals. */
export const foot = (totals = '<div id="report-totals"></div>') =>
  whole(`
  <div class="paper-foot">
    <section id="report-bankdetail-wrapper" class="paper-block">
      <h3>%stringz_practicebankdetail_title%</h3>
      <div id="report-bankdetail"></div>
    </section>
    ${totals}
  </div>`);

/** What a statement is to hold. `prefix` begins the ids of the switches. */
export function statementSwitches(prefix: string): string {
  const option = (name: string, caption: string, isOn = false) =>
    captionedSwitch(`${prefix}_${name}`, caption, undefined, isOn);
  return `
    ${option('detailed', '%stringz_report_detailed%')}
    ${option('include_payments', '%stringz_paper_includepayments%', true)}
    ${option('include_journals', '%stringz_paper_includejournals%', true)}
    ${option('outstanding', '%stringz_paper_outstandingonly%')}`;
}

/** Lines to write on by hand, side by side. */
export const blanks = (...labels: string[]) =>
  `<div class="paper-blanks">${labels.map((label) => `<p>${label}</p>`).join('')}</div>`;

export const signature = whole(
  `<div class="paper-signature">${blanks('%stringz_paper_signature%', '%stringz_paper_date%')}</div>`,
);

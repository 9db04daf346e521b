/*
 * Holds two separate things: the input fields for a patient's employer, and a read-only view of
 * the practice. In that view the content goes into the wrapper's %employer-content% slot, above
 * three cards for phones, addresses and e-mails.
 */
import { facts, textField } from '../core/parts';
import { Image } from '../shell/Image';

/**
 * The id belongs to an empty inner host, for example employer-phonelist. The text for no contacts
 * is a sibling outside that host, so filling the list doesn't overwrite it.
 */
const contactCard = (id: string, heading: string) => `
  <section class="card employer-contacts">
    <h3>${heading}</h3>
    <div id="${id}"></div>
    <p class="color-grey">%stringz_contact_none%</p>
  </section>`;

export const Employer = {
  /** A patient's employer. The other members show the practice. */
  form:
    textField('employer_employer_name', '%stringz_employer_employer%') +
    textField('employer_employee_number', '%stringz_employer_employeenumber%') +
    textField('employer_company_name', '%stringz_employer_companyname%') +
    textField('employer_company_reg_number', '%stringz_employer_companyregnumber%'),
  wrapper: `
    <div class="stack">
      <section id="employer-content" class="card stack">%employer-content%</section>
      <div class="employer-columns">
        ${contactCard('employer-phonelist', '%stringz_contact_phones%')}
        ${contactCard('employer-addresslist', '%stringz_contact_addresses%')}
        ${contactCard('employer-emaillist', '%stringz_contact_emails%')}
      </div>
    </div>`,
  content: `
    <header class="employer-name">
      ${Image.iconPracticePngOver}
      <div>
        <p class="field-label">%stringz_employer_practicename%</p>
        <h2>%practice_name%</h2>
      </div>
    </header>
    ${facts([
      ['%stringz_employer_practicenumber%', '%practice_number%'],
      ['%stringz_employer_practicediscipline%', '%practice_discipline_code%'],
      ['%stringz_employer_practicevatnumber%', '%practive_vat_number%'],
      ['%stringz_employer_practicehpcsanumber%', '%practice_hpcsa_number%'],
      ['%stringz_employer_practiceqtbid%', '%practice_qtb_id%'],
    ])}`,
};

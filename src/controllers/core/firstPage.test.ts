/*
 * Drives five searches through one shared check: a full page of ten rows is followed by the note
 * that there may be more, and a page of nine is not. Each table entry says how its search is
 * opened, what is typed, and which request's answer carries the rows. The test then opens, types,
 * answers and counts the notes.
 */
import { beforeEach, expect, test } from 'vitest';
import { click, enter, host, storeSession, texts } from '../../test/page';
import { answer } from '../../test/server';
import { controller, newController } from '../../utils';

const person = (person_id: number) => ({ account_dependent: [{ person_id }] });
/**
 * The id stands at both levels because the same row serves both the EdiSearch and the BillList
 * answer.
 */
const bill = (bill_id: number) => ({ bill_id, bill_bill: { bill_id } });

const searches = [
  {
    name: 'the dialog for patients',
    open: () => controller('PatientSearch').handleSetView({}, () => {}),
    typed: { patient_search_person_last_name: 'Lee' },
    answers: ['PatientSearch', 'patient_search_results', person],
  },
  {
    name: 'the patient picker',
    open: () => newController('PatientNew').handleSetViewInput({ el: host() }, () => {}),
    typed: { patient_search: 'Lee' },
    answers: ['PatientSearch', 'patient_search_results', person],
  },
  {
    name: 'the dialog for claims, by number',
    open: () => controller('EdiSearch').handleSetView({}, () => {}),
    typed: { edi_search_claim_number: '1' },
    answers: ['EdiSearch', 'edi_search_results', bill],
  },
  {
    name: 'the dialog for claims, by account',
    open: () => controller('EdiSearch').handleSetView({}, () => {}),
    typed: { edi_search_account_ref: '000101' },
    answers: ['BillList', 'bill_list_results', bill],
  },
  {
    name: 'the payment search',
    open: () => newController('PaymentSearch').handleSetView({ el: host() }, () => {}),
    typed: { payment_search_payment_ref: 'P1' },
    answers: ['PaymentSearch', 'payment_search_results', (pay_id: number) => ({ pay_id })],
  },
] as const;

beforeEach(() => storeSession());

test.each(searches)('$name says after a full page that there may be more', ({ open, typed, answers }) => {
  const [type, field, rowOf] = answers;
  // The two counts lie on either side of the limit in `noteMore`, which draws the note from
  // `config.MAX_DATA` rows upwards.
  for (const count of [10, 9]) {
    open();
    enter(typed);
    // The patient picker searches while it is typed into, so it has no button to press.
    if (!('patient_search' in typed)) click('Search');
    // A claim search by account takes two answers: one for EdiSearch first, and only then the
    // BillList rows.
    if (type === 'BillList') answer('EdiSearch', { edi_search_results: [bill(1)], edi_search_token: ['1'] });
    const rows = Array.from({ length: count }, (_, i) => rowOf(i + 1));
    answer(type, { [field]: rows, edi_search_token: ['1'], bill_list_token: 1, bill_list_account_uuid: '000101' });
    const told = texts('p.empty').filter((text) => text.startsWith('There May Be More'));
    // The count is part of the comparison so that a failure shows which of the two rounds went
    // wrong.
    expect([count, told.length]).toEqual([count, count === 10 ? 1 : 0]);
    // Without this clearing, the note from the round of ten would still be counted in the round of
    // nine.
    controller('Lightbox').removeViewFullscreen();
    document.querySelector('#app')?.replaceChildren();
  }
});

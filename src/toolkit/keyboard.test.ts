/*
 * Presses keys on drawn screens and checks where the focus lands and whether the browser's own
 * action survives. A test draws a view through its controller, gives it server answers or ready
 * rows where it needs them, focuses a box and then presses. The focus has to come first, since a
 * press goes to whatever element holds it at that moment.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, enter, grant, host, storeSession } from '../test/page';
import { answer } from '../test/server';
import { controller, newController } from '../utils';
import { find, findAll } from '.';

/** Presses a key where the focus is. Gives whether the browser still does with it what it always does. */
function press(key: string): boolean {
  // `dispatchEvent` gives false once a listener has called `preventDefault`, so true means that
  // the key was left to the browser. Without `cancelable` it would be true in every case.
  return !!document.activeElement?.dispatchEvent(
    new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }),
  );
}

const focused = () => document.activeElement;

beforeEach(() => storeSession());

test('a key press without a key, with which Chromium fills in a saved login, is passed over', () => {
  // An exception in a listener doesn't come out of `dispatchEvent`: it reaches the window as an
  // `error` event, so only a listener there can notice it.
  const onError = vi.fn((event: Event) => event.preventDefault());
  window.addEventListener('error', onError);
  controller('App').init('Login');
  // A plain `Event` has no `key` property, so handlers read undefined.
  find(document, '#login_password').dispatchEvent(new Event('keydown', { bubbles: true }));
  window.removeEventListener('error', onError);
  expect(onError).not.toHaveBeenCalled();
});

test("among an allocation's cells the arrow and page keys are the browser's", () => {
  grant('Payment', 'ADD');
  const payment = { pay_new_account: { account_uuid: '2@A5' }, pay_new_pay: { pay_total: 100 } };
  newController('PaymentAdd').handleSetView({ el: host(), paymentAdd: { payment_add_payment: payment } }, () => {});
  const open = { bill_item_scheme_liable: 0, bill_item_patient_liable: 60 };
  answer('BillItemList', { bill_item_list_results: [1, 2].map((bill_item_id) => ({ bill_item_id, ...open })) });
  const cells = findAll<HTMLInputElement>(document, '#pay_item_total_journal');
  for (const [i, key] of ['ArrowDown', 'PageDown', 'ArrowUp', 'PageUp'].entries()) {
    // Two items give two cells with the same id, and the four keys take them in turn: 0, 1, 0, 1.
    const cell = cells[i % 2];
    cell?.focus();
    expect([press(key), focused()]).toEqual([true, cell]);
  }
});

test('Down leads from a search form into its rows while it holds the text that they were found for', () => {
  const box = () => find<HTMLInputElement>(document, '#patient_search_person_last_name');
  controller('App').init('Patient');
  enter({ [box().id]: 'Lee' });
  click('Search', find(document, '#patient-search'));
  answer('PatientSearch', { patient_search_results: [{ account_account: { account_uuid: '4@100' } }] });
  // The order matters: "Lee" still matches the rows found, then "Botha" is typed and gets no
  // answer, so the old rows stay out of reach.
  for (const [text, leads] of Object.entries({ Lee: true, Botha: false })) {
    box().focus();
    enter({ [box().id]: text });
    expect(press('ArrowDown')).toBe(!leads);
    expect(focused()?.matches('#patient-result .row')).toBe(leads);
  }
});

test("Down leads from a list's own search box into the rows that it shows, and Up back", () => {
  const accountDependentListResults = ['Ann', 'Busi'].map((name) => ({ account_dependent_person_first_name: name }));
  newController('AccountDependentList').setViewButton({ el: host(), accountDependentListResults }, () => {});
  const box = find<HTMLInputElement>(document, '.list-box');
  const downAndUp = () => {
    box.focus();
    press('ArrowDown');
    const row = focused()?.textContent.trim();
    press('ArrowUp');
    return [row, focused() === box];
  };
  expect(downAndUp()).toEqual(['Ann', true]);
  box.value = 'bu';
  // Setting `value` from code fires no event, so the list hears of "bu" only through this one.
  box.dispatchEvent(new Event('input', { bubbles: true }));
  expect(downAndUp()).toEqual(['Busi', true]);
});

test('Down leads from a box that finds codes into its own rows, and not into those of the next box', () => {
  const [diagnoses, procedures] = [host(), host()];
  newController('DiagnosisNew').handleSetViewInput({ el: diagnoses }, () => {});
  newController('BillItemNew').handleSetViewInput({ el: procedures, bill: () => ({}) }, () => {});
  enter({ billitem_search: '019' });
  // Only the procedure search is answered, so the diagnosis box has no rows of its own to lead
  // into.
  answer('ProcedureSearch', { procedure_search_results: [{ procedure_id: 1, procedure_code: '0190' }] });
  for (const [id, found] of [
    ['diagnosis_search', false],
    ['billitem_search', true],
  ] as const) {
    find(document, `#${id}`).focus();
    press('ArrowDown');
    expect(!!focused()?.closest('#billitemnew-result')).toBe(found);
  }
});

/** The server may need its own members back: without them, a corrected claim could be booked as a second one. */
import { beforeEach, expect, test, vi } from 'vitest';
import type { TypeName } from '../../models';
import { click, enter, host, storeSession } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { handleScheduleInteraction } from '../calendar/appointmentActions';

/** What no declaration knows; and what a screen showed, before the record was saved with it. */
const own = { own: { ref: 'R' }, tmp_label: 'shown' };

/**
 * Carries the server's member into both `bill_new_account` and `bill_account`, and into the
 * payment's account.
 */
const header = { account_id: 5, account_uuid: '1@A', ...own };
const account = { account_account: { account_uuid: '1@A' }, account_dependent: [{ person_id: 1 }] };
/**
 * Holds the member twice: inside the modifier and on the line itself. Where a road posts both, the
 * test sees `bill_item_modifier` for the first and the line's index, 0, for the second.
 */
const line = { bill_item_name: 'Visit', bill_item_retail: '100', bill_item_modifier: own, ...own };
const bill = {
  bill_new_cache_uuid: 'd',
  bill_new_type: { bill_type_id: '1' },
  bill_new_account: header,
  bill_new_account_dependent: { person_id: '1' },
  bill_new_bill_meta: { bill_meta_dos: '2024-01-05', bill_meta_pos: 'Rooms' },
  bill_new_diagnosis: [{ diagnosis_id: '1' }],
  bill_new_procedure: [line],
  bill_new_bill_edit: { bill_edit_bill_id: '4', ...own },
};
/**
 * Here the member sits in the account, in `bill_bill` and in a response item, whose index 0 is
 * what the test reports as its holder.
 */
const storedBill = {
  bill_type: { bill_type_id: 1 },
  bill_account: header,
  bill_bill: { bill_uuid: 'b', bill_patient_liable: 60, ...own },
  bill_claim: { tmp_response_items: [{ Line_number: 1, ...own }] },
};
/**
 * The total of 60 equals the patient's share of the stored bill and of the line that
 * `answerOpenLine` gives.
 */
const payment = {
  pay_new_pay: { pay_total: '60' },
  pay_new_pay_meta: { pay_meta_pay_uuid: 'R1', pay_meta_dos: '2024-06-01', pay_meta_method: 'Cash' },
  pay_new_account: header,
  pay_new_bill: storedBill,
};
const script = {
  script_new_script_meta: { script_meta_is_acute: 'true', ...own },
  script_new_diagnosis: [{ diagnosis_id: '1' }],
  script_new_medicine: [{ script_item_name: 'Metformin' }],
};

/**
 * The draft goes through JSON text, as `readDraft` expects it, so the members have to survive
 * being parsed and revived as well.
 */
const answerDraft = (draft: object) => lastRequest('Cache').answer([{ cache_blob: JSON.stringify(draft) }]);
const answerPeople = () =>
  lastRequest('MedicalSchemeDependentList').answer({
    medical_scheme_dependent_list_result: [
      { medical_scheme_dependent_person_id: 1, medical_scheme_dependent_medical_scheme: { medical_scheme_plan_id: 2 } },
    ],
  });
const answerOpenLine = () =>
  answer('BillItemList', { bill_item_list_results: [{ bill_item_id: 1, bill_item_patient_liable: 60 }] });
const answerTemplates = () =>
  lastRequest('BillTemplateList').answer({
    bill_template_list_result: [{ bill_template_id: 3, bill_template_name: 'Flu', bill_template_procedure: [line] }],
  });

/**
 * The common end of the roads that lead through the capture screen. People, places and contact are
 * answered before the claim is submitted; several requests for places may be out, so each gets its
 * answer.
 */
function submitFromCapture(): void {
  answerPeople();
  for (const request of requestsFor('Pos')) request.answer({ pos_result: [{ pos_id: 1, pos_location: 'Rooms' }] });
  answer('PracticeContact', { practice_contact_result: [] });
  click('Submit Claim');
}

/**
 * Opens the stored bill's claim and answers with the given status: REJ for the road that edits the
 * claim, PRO for the one that pays it. The `Uniqueid` is the same in the bill and in the answer.
 */
function openClaim(cl_status: string): void {
  controller('App').init('Claim', { bill: { ...storedBill, bill_claim: { claim_uuid: 'a', Uniqueid: 'a' } } });
  lastRequest('Claims').answer([{ Uniqueid: 'a', cl_status, Claim_amount: 60, claims_item: [{ Pat_liable: 60 }] }]);
}

/**
 * Fetches the payment from the list of incomplete ones, then answers the draft and its open line.
 * Two roads share this: one processes the payment, the other saves it for later again.
 */
function resumePayment(): void {
  controller('App').init('Payment');
  controller('Payment').handleSetViewPaymentFilter();
  answer('PayList', { pay_list_results: [{ pay_new_cache_uuid: 'd' }] });
  click('Incomplete Payment');
  answerDraft(payment);
  answerOpenLine();
  enter({ pay_item_total: '60' });
}

/**
 * Each road plays the user's steps up to the action that sends the request named beside it in the
 * table below. The answers must come in the order in which the screens ask, since `lastRequest`
 * looks at the latest request of a type.
 */
const roads = {
  'a corrected claim': () => {
    openClaim('REJ');
    click('Edit');
    click('Edit Claim');
    answer('ClaimsEdit', { claim_edit_bill_new: JSON.stringify(bill) });
    submitFromCapture();
  },
  'a bill that was saved for later': () => {
    controller('AccountBill').handleResumeDraft('d');
    answerDraft(bill);
    submitFromCapture();
  },
  "an appointment's bill": () => {
    handleScheduleInteraction({}, 'claim', () => {});
    click('Medical');
    lastRequest('ScheduleClaimNew').answer({ schedule_claim_new_bill_new: bill });
    answer('PracticeContact', {});
    answer('AccountFull', { account_full_res: [account] });
    click('Submit Claim');
  },
  'a repeated bill': () => {
    controller('BillRepeat').hanldeRepeatBill({ bill_uuid: 'b' });
    lastRequest('Bill').answer([{ bill_blob: JSON.stringify(bill) }]);
    submitFromCapture();
  },
  'a copied quotation': () => {
    controller('App').init('Account', { account });
    answer('AccountFull', { account_full_res: [account] });
    controller('Account').handleSetViewAccountQuote();
    answer('QuoteList', { quote_list_result: [{ quote_uuid: 'Q1', quote_bill_blob: JSON.stringify(bill) }] });
    click('Q1');
    click('Copy Full Claim');
    answer('AccountFull', { account_full_res: [account] });
    submitFromCapture();
  },
  'a loaded template': () => {
    controller('App').init('AccountBill', { accountBill: { account_bill_account: account } });
    click('Templates');
    click('Load Template');
    answerTemplates();
    click('Flu');
    controller('BillTemplate').handleDoLoadBillTemplateUi();
  },
  'a changed template': () => {
    controller('App').init('Template');
    answerTemplates();
    click('Flu');
    click('Edit Template');
    answerTemplates();
    click('Update Template');
  },
  'a bill that is submitted in bulk': () => {
    // The round trip through JSON gives a plain copy typed as `any`, so members that no
    // declaration knows pass the type checker.
    const bulkSubmit = JSON.parse(JSON.stringify({ bulk_submit_bill: [bill] }));
    controller('BulkSubmit').handleBulkSubmitSync({ bulkSubmit }, () => {});
  },
  'a bill that is resubmitted in bulk': () => {
    const bulkResubmit = { bulk_resubmit_bill: [{ ...storedBill, ...own }] };
    // The member is also put on the bill itself. With the one in the response item, that makes the
    // two zeros at the end of the expected holders.
    controller('BulkResubmit').handleBulkResubmitSync({ bulkResubmit }, () => {});
  },
  'a payment that is submitted in bulk': () => {
    const bulkSubmit = JSON.parse(JSON.stringify({ bulk_submit_pay: [payment] }));
    controller('BulkSubmit').handleBulkSubmit({ bulkSubmit }, () => {});
  },
  'a claim that is paid': () => {
    openClaim('PRO');
    click('Pay');
    // Timers are faked, so what the click on Pay has scheduled runs only here, before the open
    // line can be answered.
    vi.runOnlyPendingTimers();
    answerOpenLine();
    click('Process Payment');
  },
  'a payment that was saved for later': () => {
    resumePayment();
    click('Process Payment');
  },
  'a payment that is saved for later again': () => {
    resumePayment();
    click('Save For Later');
    click('Save For Later');
  },
  'a copied prescription': () => {
    controller('App').init('AccountScript', { accountScript: { account_script_account: account } });
    answer('ScriptList', { script_list_result: [{ script_uuid: 'old', script_account_dependent: { person_id: 1 } }] });
    // The label is looked for within the history only, not in the whole page.
    click('Chronic', find(document, '#scripthistory'));
    click('Copy Full Script');
    lastRequest('Script').answer([{ script_blob: JSON.stringify(script) }]);
    answerPeople();
    click('Complete Script');
  },
};

beforeEach(() => {
  vi.useFakeTimers();
  storeSession();
  host();
  // With each right held, no road ends early at a privilege check.
  vi.spyOn(controller('UserPrivilege'), 'holds').mockReturnValue(true);
});

// The last column lists, in the order of the posted fields, the name or index directly in front of
// each `[own][ref]`. It differs by road: a corrected claim returns its `bill_new_bill_edit`, while
// a repeated bill must not, since it is a new claim.
test.each<[road: keyof typeof roads, post: TypeName, holders: string]>([
  ['a corrected claim', 'BillNew', 'bill_new_account bill_item_modifier bill_new_bill_edit'],
  ['a bill that was saved for later', 'BillNew', 'bill_new_account bill_item_modifier bill_new_bill_edit'],
  ["an appointment's bill", 'BillNew', 'bill_new_account bill_item_modifier bill_new_bill_edit'],
  ['a repeated bill', 'BillNew', 'bill_new_account bill_item_modifier'],
  ['a copied quotation', 'BillNew', 'bill_item_modifier'],
  ['a loaded template', 'BillTemplatePrice', 'bill_item_modifier 0'],
  ['a changed template', 'BillTemplateEdit', 'bill_item_modifier 0'],
  ['a bill that is submitted in bulk', 'BulkSubmit', 'bill_new_account bill_item_modifier 0 bill_new_bill_edit'],
  ['a bill that is resubmitted in bulk', 'BulkResubmit', 'bill_account bill_bill 0 0'],
  ['a payment that is submitted in bulk', 'BulkSubmit', 'pay_new_account bill_account bill_bill 0'],
  ['a claim that is paid', 'PayNew', 'bill_bill bill_account pay_new_account'],
  ['a payment that was saved for later', 'PayNew', 'bill_bill bill_account 0 pay_new_account'],
  ['a payment that is saved for later again', 'CacheNew', 'bill_bill bill_account 0 pay_new_account'],
  ['a copied prescription', 'ScriptNew', 'script_new_script_meta'],
])('%s comes back with what only the server knows of it', (road, post, holders) => {
  roads[road]();
  const names = Object.keys(lastRequest(post).fields).join(' ');
  // Takes the last key before the member: `bill_new_account[own][ref]` gives "bill_new_account",
  // and a name ending in `[0][own][ref]` gives "0". The closing bracket is optional because a
  // top-level field has none. Comparing the joined string catches a missing holder, an extra one
  // and a changed order.
  expect([...names.matchAll(/(\w+)\]?\[own\]\[ref\]/g)].map(([, holder]) => holder).join(' ')).toBe(holders);
  // `tmp_label` was only for the screen and may not be posted. `tmp_response_items` is taken out
  // first, as it does go back to the server.
  expect(names.replaceAll('tmp_response_items', '')).not.toContain('tmp_');
});

/** Every screen, tab and main dialog, also empty, loading and failed, and every paper. */

import { seededBill } from '../../server/bills/demoBooks';
import { day } from '../../server/frame/clock';
import { insert } from '../../server/frame/database';
import type { BillName } from '../../server/seed/bills';
import { demoUserId } from '../../server/shell/users';
import { openAccount, openPatients } from '../accounts/steps';
import * as bills from '../bills/steps';
import * as calendar from '../calendar/steps';
import { openBill, openEditionDashboard } from '../claims/steps';
import { demoLogins, demoPassword } from '../fixtures';
import { pickClaim, shown } from '../payments/captureSteps';
import { enterPeriod, generate, openReport } from '../reports/reportSteps';
import { choose, dialog, press as pressButton, type Scope, submitLogin } from '../steps';
import { answers, emails, prints, type Step, type Stop, walk } from './walk';

/** Makes a step of what other tests call with the page. */
const step =
  <Args extends unknown[]>(act: (page: Parameters<Step>[0], ...args: Args) => Promise<unknown>) =>
  (...args: Args): Step =>
  (page) =>
    act(page, ...args);

/**
 * Takes a path of one or more menu entries, as in `menu('Settings', 'Banking Details')`. Like the
 * other helpers made by `step`, it does nothing until the step is run with a page.
 */
const menu = step(choose);
const press = step(pressButton);
/**
 * The second argument, where given, is the tab to open, as in `account('Themba Ndlovu',
 * 'Clinical')`.
 */
const account = step(openAccount);
const report = step(openReport);
const period = step(enterPeriod);
const diagnosis = step(bills.addDiagnosis);
/**
 * Searches among procedures unless a second argument such as "Medicine" names another kind of
 * line.
 */
const line = step(bills.addLine);
const code = step(bills.addCode);
const appointment = step(calendar.act);
/**
 * Hidden matches are passed over and the first visible one is clicked, so a broad selector such as
 * `.bill-row` will do. Which one is hit depends on the order on the page.
 */
const click = step((page, selector: string) => page.locator(selector).filter({ visible: true }).first().click());
/**
 * Replaces what the field holds, so an empty text clears a search. Unlike `click`, it demands that
 * the selector match a single element.
 */
const fill = step((page, selector: string, text: string) => page.locator(selector).fill(text));
const type = step((page, label: string, text: string) => shown(page, label).fill(text));
/**
 * Chooses by the option's visible label, not by its value.
 */
const pick = step((page, selector: string, label: string) => page.locator(selector).selectOption({ label }));
/**
 * Clicks, and so turns the switch to its other state whatever that was. Where the end state
 * matters, `check()` is the one to use. The name may be a part of the full one, and the last match
 * is taken.
 */
const toggle = step((page, name: string) => page.getByRole('switch', { name }).last().click());
const key = step((page, name: string) => page.keyboard.press(name));
/**
 * Opens a screen by its name through the client's own `App`, without a menu. The function runs in
 * the browser and cannot see this file's variables, so the name is handed over as an argument.
 */
const screen = step((page, name: string) => page.evaluate((it) => (window as Scope).App.init(it), name));
const [enter, close] = [key('Enter'), key('Escape')];
/**
 * Counts anew after each key press, so dialogs that lie on top of one another all go. Every dialog
 * open here has to yield to Escape, or the loop would not end.
 */
const closeAll: Step = async (page) => {
  while (await page.locator('dialog').count()) await page.keyboard.press('Escape');
};
const home: Step = openEditionDashboard;
/**
 * Loads the page afresh, which drops open dialogs, unsaved input and whatever was changed on
 * `window`. Many stops begin with it instead of undoing the one before.
 */
const reload: Step = (page) => page.reload();
/**
 * Waits until the element is visible. It ends a stop whose last action brings its result only
 * after a request.
 */
const sees = step((page, selector: string) => page.locator(selector).waitFor());
/**
 * A null from `window.open` is what a page gets when the browser refuses a window. It lasts until
 * the next `reload`.
 */
const blockWindows: Step = (page) => page.evaluate('window.open = () => null');
/**
 * Writes straight into the test's database, so an open page knows nothing of it. The stop that
 * uses it has to reload afterwards. The announcement starts on the current day of the server's
 * clock.
 */
const announce: Step = async (_page, { db }) =>
  insert(db, 'announcements', {
    user_id: demoUserId(db, 'admin'),
    start_date: day(),
    title: 'Maintenance',
    message: 'Claims are held on Sunday morning.',
  });
/**
 * Names a seeded bill by its role, such as "rejected", so that no stop depends on an id or number.
 */
const stored =
  (name: BillName): Step =>
  (page, server) =>
    openBill(page, server, name);
/**
 * The claim picker wants a bill number. It is read from the database when the step runs, since the
 * walk is declared before there is a server.
 */
const claimToPay =
  (name: BillName): Step =>
  (page, { db }) =>
    pickClaim(page, seededBill(db, name).bill_number);

// No user is given, because the first stops show the login form itself. The refused attempt comes
// before the successful one, and "Log Out" has to be last. Each stop starts on the screen where
// the one before ended.
walk('the shell', null, [
  ['login'],
  ['login refused', (page) => submitLogin(page, demoLogins.top, 'wrong1')],
  ['top menu', (page) => submitLogin(page, demoLogins.top, demoPassword)],
  ['login log', menu('Login Log')],
  ['usage', menu('Home', 'Usage Report'), period(360, 330), click('[type="submit"]')],
  ['edition users', menu('Home', 'Edition Users')],
  ['response pending', menu('Home', 'Response Pending')],
  ['bureau', menu('Home', 'Bureau')],
  ['log out', menu('Home', 'Log Out')],
]);

// The screens without banking details and tariffs come before the steps that would add some. A
// stop that begins with `close` does away with the dialog of the stop before. The announcement is
// made last, so its notification is on none of the earlier screens.
walk('the settings', 'admin', [
  ['dashboard'],
  ['practice', menu('Settings')],
  ['password', menu('My Settings'), press('Update Password')],
  ['no banking details', menu('Banking Details')],
  ['banking details form', press('Add Banking Details')],
  ['no tariffs', menu('Tariffs')],
  ['tariff dialog', press('Add Tariff Adjustment'), pick('#medical_scheme_admin_id', 'Baobab Health')],
  ['tariffs', pick('#medical_scheme_plan_id', 'Baobab Family')],
  ['user', menu('Users'), click('#practiceuser-list >> text=van Wyk')],
  ['locations', menu('Locations')],
  ['location dialog', press('Add Location')],
  ['doctors', close, menu('Doctors')],
  ['doctor dialog', press('Add Attending Doctor')],
  ['script totals', close, menu('Script Totals')],
  ['billing', menu('Billing')],
  ['statuses', menu('Appointments')],
  ['status dialog', press('Add Appointment Status')],
  ['status removal', close, click('#practiceschedulestatus-list .icon-button')],
  ['notification', announce, reload, sees('#notification')],
]);

// The location is narrowed to "Brooklyn Rooms" for the new account and set back to "All Locations"
// before the employer is opened. The removal dialog is closed unconfirmed, as the later stops need
// that account. The two stops that hold back or fail `BillList` come at the end, where nothing
// needs the real list any more.
walk('the accounts', 'admin', [
  ['edition dashboard', home],
  ['search', openPatients],
  ['nobody found', type('Last Name', 'Nobody'), enter],
  ['found', type('Last Name', 'Sithole'), enter],
  ['new account', pick('#userbar-meta-location select', 'Brooklyn Rooms'), menu('Add')],
  ['details', account('Themba Ndlovu')],
  ['bills', press('23 Bills')],
  ['removal', press('Go Back'), press('Remove Account')],
  ['alert', close, press('Update Account'), sees('#alert-content')],
  ['dependants', menu('Dependants')],
  ['person options', press('Options For Ayanda Ndlovu')],
  ['history', close, menu('History')],
  ['family check', menu('Family Check')],
  ['statement', menu('Statement')],
  ['date picker', click('.date-picker')],
  ['documents', close, menu('Documents')],
  ['notes', menu('Notes'), fill('#note_note', 'Pays on the 25th.'), press('Add Note')],
  ['quotes', menu('Quotation')],
  ['messages', menu('SMS')],
  ['employer', pick('#userbar-meta-location select', 'All Locations'), account('Solomon Mahlaba', 'Employer')],
  ['history loading', answers('BillList', 'never'), menu('History')],
  ['history failed', answers('BillList', 'failure'), menu('History')],
]);

// "Submit Claim" is pressed while the form is still empty, to bring up the refusal. In the palette
// stop, the line break typed after "tab" presses Enter. The doctor search opens over the
// modifiers, hence `closeAll` rather than a single `close` afterwards. The template is saved
// before the template list is visited.
walk('capture', 'admin', [
  ['empty', step(bills.openCapture)('Themba Ndlovu')],
  ['refusal', press('Submit Claim')],
  ['earlier bill', press('Go Back'), click('.bill-row')],
  ['finding codes', close, diagnosis('J06.9'), fill('#billitem_search', 'consult')],
  ['filled', fill('#billitem_search', ''), line('0190'), line('0255'), line('amoxicillin 500', 'Medicine')],
  [
    'palette',
    click('#billitemnew-search button'),
    step((page) => page.keyboard.type('tab\n'))(),
    click('#search-result [data-click]'),
  ],
  ['modifiers', close, click('#billinfo-btn-modifier'), toggle('0009')],
  ['doctor search', press('Search For Doctor'), fill('#practice_search_criteria', 'Naidoo'), enter],
  ['template tab', closeAll, click('#billitemnew-tab >> text=Templates')],
  ['template dialog', press('Save Template'), type('Template Name', 'Winter cold')],
  ['leaving', press('Save Template'), close, prints('invoice', menu('Invoice')), menu('Go Back')],
  ['quotation', close, menu('Quotation'), prints('quotation', press('Proceed'))],
  ['quote dialog', click('#accountquote [data-click]')],
  ['templates', reload, home, menu('Templates'), click('#billtemplate-list [data-click]')],
  ['template editor', press('Edit Template')],
]);

// One bill per ending: the first goes through each search and ends with "Complete Bill", the
// second, for another patient, with "Submit Claim". "Save Items" opens each following stop because
// the chosen lines are still in their dialog. The reload between the two drops the first bill's
// screen.
walk('the wizard', 'admin', [
  ['empty', step(bills.openWizard)('Imraan Essop')],
  ['doctor dialog', press('Add Attending Doc')],
  ['repeat visit', press('Go Back'), press('Repeat Visit')],
  ['diagnosis search', press('Go Back'), press('Add Diagnosis'), fill('#diagnosisnew-search input', 'acute'), enter],
  [
    'medicine search',
    click('#diagnosisnew-result [data-click]'),
    press('Add Medicine'),
    fill('#medicinenew-search input', 'tab'),
    enter,
  ],
  ['medicine lines', click('#medicinenew-result [data-click]')],
  ['material search', press('Save Items'), press('Add Material'), fill('#materialnew-search input', 'syr'), enter],
  ['material lines', click('#materialnew-result [data-click]')],
  ['procedure search', press('Save Items'), press('Add Procedure'), fill('#procedurenew-search input', '0190'), enter],
  ['procedure lines', click('#procedurenew-result [data-click]')],
  ['filled', press('Save Items')],
  ['result', press('Complete Bill')],
  ['stored bill', press('Open Bill')],
  [
    'scheme page',
    reload,
    step(bills.openWizard)('Zodwa Sithole'),
    code('Diagnosis', 'J06.9'),
    code('Procedure', '0191'),
  ],
  ['claim result', press('Submit Claim'), sees('#billnew-result')],
]);

// "Proceed" is pressed in two stops running. Waiting for "Dependants Found" makes sure that the
// second press meets the answer and not the question.
walk('the family check', 'admin', [
  ['question', account('Themba Ndlovu', 'Family Check'), press('Submit Family Check')],
  ['answer', press('Proceed'), (page) => dialog(page).getByText('Dependants Found').waitFor()],
  ['comparison', press('Proceed'), toggle('Choose Sibusiso Ndlovu'), press('Import Dependant')],
]);

// Needs the login of another practice. The tooth is chosen in one stop and applied only in the
// next, so that the first ends with the choice still open.
walk('the dental practice', 'otherPractice', [
  [
    'teeth',
    step(bills.openCapture)('Luca Ferreira'),
    diagnosis('K02.1'),
    line('8341'),
    toggle('8341'),
    press('Tooth 26'),
  ],
  ['capture', press('Apply Changes'), press('Save Changes')],
  ['banking details', reload, menu('Settings', 'Banking Details')],
]);

// The bulk run uses `check()` because "Select All" was already toggled two stops earlier: a click
// could turn it off, while `check()` leaves it on in either case. After the blocked window a
// reload brings back the real `window.open`. The unanswered `BillList` is kept for the end.
walk('the claims', 'admin', [
  ['log', home, menu('EDI Log'), period(30), enter],
  ['log selection', toggle('Select All'), prints('EDI log', press('Print Report'))],
  [
    'bulk run',
    pick('#edifilter_filter_state', 'Send Later'),
    (page) => page.getByLabel('Select All').check(),
    press('Bulk Submit'),
  ],
  ['log search', reload, home, menu('EDI Log', 'Search')],
  ['claim', stored('partlyPaidClaim')],
  ['claim in detail', toggle('Detailed View')],
  ['line dialog', click('#claim .bill-item')],
  ['reversal', close, press('Reverse Claim')],
  ['statement dialog', press('Go Back'), prints('sick note', press('Sick Note')), press('Statement')],
  ['statement', prints('claim statement', press('Print'))],
  ['rejected', reload, stored('rejected')],
  ['print blocked', blockWindows, press('Sick Note'), sees('#print-blocked')],
  ['private bill', reload, stored('partlyPaidPrivate')],
  ['journal dialog', click('#bill_journal'), pick('role=combobox[name="Journal Type"]', 'Bad Debt')],
  ['journal', press('Proceed')],
  ['movement', reload, stored('processed'), click('#claims_movement')],
  [
    'claim by itself',
    reload,
    account('Themba Ndlovu'),
    click('#program-notification-block'),
    click('.bill-row'),
    sees('#claims-view'),
  ],
  ['log loading', reload, home, answers('BillList', 'never'), menu('EDI Log')],
]);

// The total dialog is closed unchanged before the payment is processed. The journal search is
// written out in place, as it has to read the bill's number from the database. `PayNew` goes
// unanswered only in the last stop, which holds the screen in its waiting state, and the earlier
// payment must already have gone through.
walk('the payments', 'admin', [
  ['form', home, menu('Payments')],
  ['claim picker', click('[data-click^="EdiNew."].icon-button')],
  ['patient picker', close, click('[data-click^="PatientNew."].icon-button')],
  ['form with a claim', close, claimToPay('openPrivate')],
  ['allocation', press('Auto Allocate')],
  ['total dialog', press('Change Total')],
  ['result', close, press('Process Payment')],
  ['log', press('Proceed')],
  ['search', menu('Search Payments'), type('Payment Ref', 'MARULA4471'), enter],
  ['stored', click('#paymentsearch-result .pay-row')],
  [
    'journal search',
    menu('Go Back', 'Search Journals'),
    (page, { db }) => page.getByLabel('Claim Number').fill(String(seededBill(db, 'writtenOff').bill_number)),
    enter,
  ],
  ['journal', click('#journalsearch-result .row[data-click]')],
  ['remittance', stored('twelveLines'), press('Pay')],
  ['under way', answers('PayNew', 'never'), press('Process Payment')],
]);

// The prescription is a copy of an earlier one, so that entry has to be opened before "Copy Full
// Script" can be pressed. The patient search is reached by screen name, after a reload has cleared
// the finished script.
walk('the clinical screens', 'admin', [
  ['entry', account('Themba Ndlovu', 'Clinical'), click('#electronichealthrecord-list [data-click]')],
  ['entry form', press('Edit Clinical Data')],
  ['charts', menu('History')],
  ['empty prescription', reload, account('Themba Ndlovu', 'Scripts')],
  ['earlier prescription', click('#scripthistory [data-click]')],
  ['prescription', press('Copy Full Script')],
  ['result', press('Complete Script'), prints('prescription', press('Print Script'))],
  ['patient search', reload, screen('ScriptNew'), fill('#search_criteria', 'Kabelo'), enter],
  ['prescription wizard', click('#app-controller [id$="result"] [data-click]')],
]);

// Signs in as reception, for whom "Practice Performance" is refused. The search is emptied before
// `pickPatient` makes its own. `PracticeCalendar` is set to fail only after the week and month
// have been shown, and pressing "Day" then sends the request that fails.
walk('the calendar', 'reception', [
  ['refused screen', menu('Practice Performance')],
  ['day', calendar.openCalendar],
  ['appointment', click('.calendar-grid .schedule-person')],
  ['status', press('Change Status')],
  ['bill', close, appointment('Zodwa', 'Bill')],
  [
    'patient picker',
    close,
    step(calendar.confirmTimes)('16:00', '16:19'),
    fill('#patient_search', '000101'),
    sees('#patientnew-result .list'),
  ],
  ['booking', fill('#patient_search', ''), step(calendar.pickPatient)('000101', 'Ayanda')],
  ['week', close, press('Week')],
  ['month', press('Month')],
  ['failed', answers('PracticeCalendar', 'failure'), press('Day')],
]);

/** A report's form, and its preview and paper after the steps. */
const reportStops = (title: string, ...steps: Step[]): Stop[] => [
  [`${title} form`, report(`${title} Report`)],
  [title, ...steps, prints(title, generate)],
];

// `reportStops` adds two stops for each title: "Age Analysis" opens the "Age Analysis Report" for
// the stop "Age Analysis form", then generates and prints it in the stop "Age Analysis". Steps
// given after the title run between the two, so the form is seen before they change it.
walk('the reports', 'admin', [
  ['chooser', home, menu('Reports')],
  ...reportStops('Day Summary', period(3), toggle('Detailed')),
  ...reportStops('Age Analysis'),
  ...reportStops('Transaction Age'),
  ...reportStops('Daily Audit Trail', period(3)),
  ...reportStops('Transactions', period(3)),
  ...reportStops('Monthly Transactions', period(3)),
  ...reportStops('Financial Status', period(30)),
  ...reportStops('User Logs', period(1)),
  ['account statement', account('Megan', 'Statement'), period(100), prints('account statement', generate)],
]);

// `emails` wraps the very press that sends, so the message is caught as it goes out. The star in
// "Report*" covers every request whose name begins so. That is why the failure comes last, after
// the charts that need real answers.
walk('the charts', 'admin', [
  ['tracker', click('.dashboard-tile-widget[data-arg="ClaimsTracker"]'), period(60), generate],
  ['e-mail dialog', press('Email Report')],
  ['e-mail sent', emails('tracker', press('Send Email')), sees('text=Email Has Been Sent')],
  ['claims list', press('Go Back'), period(10), generate, menu('Claims List')],
  ['income', reload, menu('Practice Performance'), period(155), generate],
  ['schemes', menu('Top Schemes Revenue')],
  ['statistics', menu('Billing Statistics')],
  ['comparison', menu('Monthly Comparison')],
  ['failed', answers('Report*', 'failure'), menu('Income Summary')],
]);

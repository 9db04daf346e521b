/*
 * Checks that words typed while a save is still unanswered survive the answer and go out with the
 * next save. Each entry of `forms` opens one screen, fills it with old values and posts it; the
 * shared test then types again, answers the post and submits a second time.
 */
import { beforeEach, expect, test } from 'vitest';
import type { TypeName } from '../../models';
import { click, enter, grant, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';

const account = { account_account: { account_uuid: '1@A' }, account_dependent: [{ person_id: 1 }] };

const employer = {
  employer_claim_number: 'C1',
  employer_claim_injury_date: '2024-03-08',
  employer_employer_name: 'Boss',
  employer_employee_number: 'E1',
  employer_company_name: 'Mill',
  employer_company_reg_number: 'R1',
};

const forms = {
  Notes() {
    controller('AccountNote').handleSetView({ el: host(), accountNote: { account_note_account: account } });
    enter({ note_note: 'Old' });
    click('Add Note');
  },
  SMS() {
    controller('AccountSms').handleSetView({ el: host(), accountSms: { account_sms_account: account } });
    // The numbers are answered before the message is sent, so that the form has a recipient to
    // offer.
    answer('PhoneList', { phone_list_result: [{ phone_description: 'Cell', phone_number: '0820000000' }] });
    enter({ sms_message: 'Old' });
    click('Send SMS');
  },
  Employer() {
    controller('PatientEmployer').handleSetView({
      el: host(),
      patientEmployer: { patient_employer_person: { person_id: 1 } },
    });
    enter(employer);
    click('Save');
  },
};

beforeEach(() => {
  storeSession();
  grant('Patient', 'EDIT');
});

test.each<[form: keyof typeof forms, post: TypeName, input: string, list?: TypeName]>([
  ['Notes', 'NoteNew', 'note_note', 'NoteList'],
  ['SMS', 'SmsNew', 'sms_message', 'SmsList'],
  ['Employer', 'PatientEmployerNew', 'employer_company_name', 'PatientEmployerList'],
])('%s: what is typed before the answer stays, and can be saved', (form, post, input, list) => {
  forms[form]();
  // Both are taken before the answer, which itself sets off one more read of the list. Counted
  // later, the comparison below would prove nothing.
  const [request, lists] = [lastRequest(post), list && requestsFor(list).length];
  controller('Loading').removeViewFullscreen();
  enter({ [input]: 'New' });
  request.answer({});
  expect(find<HTMLInputElement>(document, `#${input}`).value).toBe('New');
  if (list) expect(requestsFor(list)).toHaveLength(Number(lists) + 1);
  if (form !== 'SMS') expect(texts('#popup')).toEqual([expect.stringContaining('Has Been Carried Out')]);

  // The second post must carry the new text: a form still bound to what was first sent would post
  // 'Old' here.
  find(document, `#${input}`).closest('form')?.requestSubmit();
  expect(Object.values(lastRequest(post).fields)).toContain('New');
});

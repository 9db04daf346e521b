/*
 * Tests the calendar from booking to billing, mostly through the same requests that a client would
 * send. Each test starts its own server with books, and the helpers from the start function book
 * appointments and read the calendar back. The tests fix three things above all: the order in
 * which a day's surroundings are listed, when two appointments collide, and which bill or draft an
 * appointment points to. The last test also writes to the database directly, to move a link that
 * was seeded.
 */
import { expect, test } from 'vitest';
import type { Data, Id } from '../../src/models';
import type { Appointment } from '../../src/models/calendar/appointments';
import { demoPatient } from '../accounts/accounts';
import { day, daysAgo } from '../frame/clock';
import { startWithBooks } from '../test/ledger';

const DAY = '2019-05-01';

async function start() {
  const books = await startWithBooks();
  const { db, admin } = books;

  async function listed(practice_calendar_start_date = DAY, practice_calendar_location_id?: Id) {
    const rows: Appointment[] = [];
    // Reads on while the pages are full, taking ten rows as a page. After 10 rows the offset is 10
    // as well, so another page is fetched; after 7 rows the offset 10 no longer matches and the
    // loop ends. The first page is read in any case, so a refused query still throws.
    for (let offset = 0; rows.length === offset; offset += 10) {
      const query = {
        practice_calendar_start_date,
        practice_calendar_location_id,
        practice_calendar_current_ctx: offset,
      };
      rows.push(...((await admin.get('PracticeCalendar', query)).practice_calendar_results ?? []));
    }
    return rows;
  }

  // Takes the times as one text, such as '09:00-09:29'. What is passed in more is spread last and
  // so replaces the defaults, the date included.
  async function book(times: string, more: Data<'ScheduleNew'> = {}, patient = 'Zodwa') {
    const { account_id, person_id } = demoPatient(db, patient);
    const [schedule_new_start_time, schedule_new_end_time] = times.split('-');
    const answer = await admin.post('ScheduleNew', {
      schedule_new_account: { account_account: { account_id }, account_dependent: [{ person_id }] },
      schedule_new_date: DAY,
      schedule_new_start_time,
      schedule_new_end_time,
      ...more,
    });
    return answer.schedule_new_schedule?.schedule_id;
  }

  return { ...books, listed, book };
}

test("a date's answer is its day, the rest of its week, and the rest of its month", async () => {
  const { book, listed, admin } = await start();
  // The day is a Wednesday. Its week runs from 04-29 to 05-05 and its month to 05-31, so 04-28 and
  // 06-01 lie just outside and must be missing. The dates are booked out of order, so that the
  // sorting cannot come from the ids.
  for (const date of ['05-31', '06-01', '05-06', '05-05', '04-29', '04-28', '05-01']) {
    await book('09:00-09:09', { schedule_new_date: `2019-${date}` });
  }
  await book('08:00-08:09');
  const rows = await listed(`${DAY} 00:00:00`);
  expect(rows.map(({ schedule_schedule: it }) => `${it?.schedule_date?.slice(5)} ${it?.schedule_start_time}`)).toEqual([
    '05-01 08:00',
    '05-01 09:00',
    '04-29 09:00',
    '05-05 09:00',
    '05-06 09:00',
    '05-31 09:00',
  ]);
  const query = { practice_calendar_start_date: `${DAY} 00:00:00` };
  // The answer has to repeat the date just as it was sent, with its time part, although the search
  // uses only the day.
  expect(await admin.get('PracticeCalendar', query)).toMatchObject(query);
  await expect(listed('2019-02-30')).rejects.toThrow('422');
});

test('a booking is refused for impossible times, and where the same calendar lists an overlap', async () => {
  const { book, listed, admin } = await start();
  const at = (schedule_new_location_id: number) => ({ schedule_new_location_id });
  const first = await book('09:00-09:29', at(1));
  await expect(book('10:00-99:99')).rejects.toThrow('time required');
  // An end equal to the start is refused too, so an appointment cannot be of no length.
  await expect(book('10:00-10:00')).rejects.toThrow('before start time');
  // Both ends count as taken: a booking from 09:29 collides with one that ends at 09:29.
  await expect(book('09:29-09:45', at(1))).rejects.toThrow('Invalid input, Times overlap existing schedule item.');
  // Without a location the booking would stand in each location's calendar, so the appointment at
  // location 1 is enough to refuse it.
  await expect(book('08:00-11:00')).rejects.toThrow('409');
  await book('09:00-09:29', at(2));
  expect([(await listed(DAY, 1)).length, (await listed()).length]).toEqual([1, 2]);

  await admin.post('ScheduleEdit', { schedule_edit_id: first, schedule_edit_active: false });
  // The hour that was refused above is free again once the appointment in it is deleted.
  await book('09:00-09:29', at(1));
});

test('an appointment without a location takes its hour at each of them', async () => {
  const { book, listed } = await start();
  const schedule_id = await book('09:00-09:29');
  expect(await listed(DAY, 2)).toMatchObject([{ schedule_schedule: { schedule_id } }]);
  await expect(book('09:10-09:20', { schedule_new_location_id: 1 })).rejects.toThrow('409');
});

test('an appointment has no status once it is set to none, or its status is removed', async () => {
  const { book, listed, admin } = await start();
  const schedule_edit_id = await book('09:00-09:29', { schedule_new_schedule_status: 1 });
  await book('10:00-10:29', { schedule_new_schedule_status: 2 });
  const statuses = async () => (await listed()).map((entry) => entry.schedule_status?.schedule_status_name);
  expect(await statuses()).toEqual(['Confirmed', 'Arrived']);
  // This clears the status of one appointment only. The next request removes a status itself,
  // which the second appointment still refers to, and the calendar must show none in either case.
  await admin.post('ScheduleEdit', { schedule_edit_id, schedule_edit_status: 'false' });
  await admin.post('ScheduleStatus', { schedule_status_id: 2, schedule_status_active: false });
  expect(await statuses()).toEqual([undefined, undefined]);
});

test('a claim is begun only for a patient with cover', async () => {
  const { book, admin } = await start();
  const begin = async (schedule_claim_new_schedule_id: Id | undefined, bill_type_id: number) => {
    const request = { schedule_claim_new_schedule_id, schedule_claim_new_bill_type: { bill_type_id } };
    return (await admin.post('ScheduleClaimNew', request)).schedule_claim_new_bill_new;
  };
  // The child is booked at location 2, which must come back as the location of the bill that is
  // begun.
  const [child, uncovered] = [
    await book('09:00-09:29', { schedule_new_location_id: 2 }, 'Ayanda'),
    await book('10:00-10:29', {}, 'Dorah'),
  ];
  expect(await begin(child, 1)).toMatchObject({
    bill_new_schedule: child,
    bill_new_bill_meta: { bill_meta_pos_id: 2 },
    bill_new_account_dependent: { person_first_name: 'Ayanda' },
    bill_new_medical_scheme: { medical_scheme_dependent_code: '02' },
  });
  // With bill type 2 the same child gets a bill without a scheme, so cover depends on the type as
  // well as on the patient.
  expect(await begin(child, 2)).not.toHaveProperty('bill_new_medical_scheme');
  await expect(begin(uncovered, 1)).rejects.toThrow('No scheme covers');
});

test('the link follows a draft, its bill and a correction, but no repeat, copy or other patient', async () => {
  const { book, listed, admin, captured } = await start();
  // All the bills below are variations of this one. Fields given to submit replace its own, and
  // the appointment stays the same unless it is overridden.
  const bill = { ...captured('Zodwa'), bill_new_schedule: await book('09:00-09:29'), bill_new_duplicate: true };
  const link = async () => (await listed())[0]?.schedule_claim;
  const save = (cache_new_blob: Data<'BillNew'>) => admin.post('CacheNew', { cache_new_type: 'bill', cache_new_blob });
  const submit = (more: Data<'BillNew'> = {}) => admin.post('BillNew', { ...bill, ...more });
  const linkTo = (stored: Data<'BillNew'>) => ({ schedule_claim_bill_uuid: stored.bill_new_bill?.bill_uuid });

  // None of these three may set the link: the first is for another patient than the appointment's,
  // and the other two are marked as repeats, once as a bill and once as a draft.
  await submit(captured('Mandla'));
  await submit({ bill_new_bill_repeat: true });
  await save({ ...bill, bill_new_bill_repeat: true });
  expect(await link()).toBeUndefined();

  await save(bill);
  const cache_edit_uuid = (await link())?.schedule_claim_cache_uuid;
  expect(cache_edit_uuid).toBeTruthy();
  // Removing the draft leaves the appointment in place but without a link, so a new draft can take
  // it over below.
  await admin.post('CacheEdit', { cache_edit_uuid, cache_edit_active: false });
  expect(await link()).toBeUndefined();

  await save(bill);
  const first = await submit({ bill_new_diagnosis: [{ diagnosis_code: 'J06' }] });
  // The appointment now has an active bill, so neither a second bill nor a new claim can be
  // started from it.
  await expect(submit()).rejects.toThrow(`billed already, as claim ${first.bill_new_id}`);
  const begin = {
    schedule_claim_new_schedule_id: bill.bill_new_schedule,
    schedule_claim_new_bill_type: { bill_type_id: 1 },
  };
  await expect(admin.post('ScheduleClaimNew', begin)).rejects.toThrow('billed already');
  expect(await link()).toEqual(linkTo(first));

  // The correction does not name the appointment at all. The link has to follow by way of the bill
  // that it replaces.
  const correction = await submit({
    bill_new_schedule: undefined,
    bill_new_bill: { ...bill.bill_new_bill, bill_uuid: first.bill_new_bill?.bill_uuid },
    bill_new_bill_edit: { bill_edit_bill_id: first.bill_new_id },
  });
  expect(await link()).toEqual(linkTo(correction));
});

test('a deleted bill is no link', async () => {
  const { listed, admin, seeded, db } = await start();
  // Only the first entry of the day is looked at. An appointment without a link gives [undefined]
  // and a day without appointments gives [], so the last check also proves that the appointment is
  // still listed.
  const links = async (age: number) =>
    (await listed(day(daysAgo(age)))).slice(0, 1).map((entry) => entry.schedule_claim);
  expect(await links(0)).toEqual([{ schedule_claim_bill_uuid: seeded('paidToday').bill_uuid }]);
  expect(await links(2)).toEqual([{ schedule_claim_cache_uuid: expect.any(String) }]);

  const { bill_number, bill_uuid, person_id } = seeded('openPrivate');
  // The patient has to change along with the number, because a bill counts as linked only if both
  // agree with the appointment.
  db.prepare('UPDATE schedules SET bill_number = ?, person_id = ? WHERE bill_number').run(bill_number, person_id);
  expect(await links(0)).toEqual([{ schedule_claim_bill_uuid: bill_uuid }]);
  await admin.post('BillDelete', { bill_delete_bill_uuid: bill_uuid });
  expect(await links(0)).toEqual([undefined]);
});

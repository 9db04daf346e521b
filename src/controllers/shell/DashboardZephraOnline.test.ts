import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, consoleLines, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller, Store } from '../../utils';

beforeEach(() => {
  storeSession();
  controller('App').init('DashboardZephraOnline');
});

describe('the recently opened accounts', () => {
  const person = { person_first_name: '<b>Ann</b>', person_middle_names: 'May', person_last_name: 'Lee' };
  const opening = { ...person, account_view_name: 'B Lee', meta_timestamp: '2024-03-05T09:07:00' };
  const inactive = { ...opening, account_uuid: '000007', person_id: 4, account_active: false };
  const active = { ...opening, account_uuid: '12@000123', person_id: 5, account_active: true };

  test('show the reference without its location, and no patient of an inactive account', () => {
    answer('AccountViewList', { account_view_list_result: [inactive, active] });
    expect(texts('.row:not(.row-heading) .cell')).toEqual([
      ...['Inactive Account', 'B Lee', '000007', '2024-03-05 09:07'],
      ...['<b>Ann</b> May Lee', 'B Lee', '000123', '2024-03-05 09:07'],
    ]);
  });

  test("open for the row's person, unless inactive", () => {
    answer('AccountViewList', { account_view_list_result: [inactive, active] });
    click('000007');
    click('000123');
    expect(requestsFor('AccountFull').map(({ fields }) => fields)).toEqual([
      { account_full_account_uuid: '12@000123' },
    ]);
    const viewedFor = (person_id: number) => ({ account_account: active, account_dependent: [{ person_id }] });
    answer('AccountFull', { account_full_res: [viewedFor(4), viewedFor(5)] });
    expect(lastRequest('AccountViewNew').fields.account_view_new_person_id).toBe('5');
  });

  test('tell a failure from an empty list', () => {
    lastRequest('AccountViewList').refuse();
    expect([texts('#qov-accountviewlist'), consoleLines().length]).toEqual([
      ['Not everything could be loaded. Please try again.'],
      1,
    ]);
    controller('App').init('DashboardZephraOnline');
    answer('AccountViewList', {});
    expect(texts('#qov-accountviewlist')).toEqual(['Accounts Appear Here As They Are Opened.']);
  });
});

describe('the notification and the pop-up', () => {
  const shown = () => texts('#notification > :is(h2, p), #popup > *');
  const notification = { notification_id: 1, notification_title: '<i>News</i>', notification_message: 'Read me' };
  const popUp = { pop_up_title: '<i>Next</i>', pop_up_message: 'At ten' };

  test("are the user's own, and show as typed", () => {
    expect(lastRequest('Notification').fields).toEqual({ notification_user_id: '7' });
    expect(lastRequest('PopUp').fields).toEqual({ pop_up_user_id: '7', pop_up_type: 'schedule' });
    answer('Notification', notification);
    answer('PopUp', popUp);
    expect(shown()).toEqual(['<i>News</i>', 'Read me', '<i>Next</i>', 'At ten']);
  });

  test('show nothing without an id or a title, nor of a failure', () => {
    answer('Notification', { ...notification, notification_id: undefined });
    answer('PopUp', { ...popUp, pop_up_title: '' });
    controller('App').init('DashboardZephraOnline');
    lastRequest('Notification').refuse();
    lastRequest('PopUp').refuse();
    expect([shown(), consoleLines()]).toEqual([[], []]);
  });

  test('show nowhere once the user has logged out', () => {
    Store.killSession();
    controller('App').init('LogOut');
    answer('Notification', notification);
    answer('PopUp', popUp);
    expect(shown()).toEqual([]);
  });

  test('a late pop-up shows on the next screen, once the message there has gone, which a new save leaves alone', () => {
    vi.useFakeTimers();
    controller('App').init('LogOut');
    controller('PopUp').handleSetViewLocal('Saved', 'At nine');
    answer('PopUp', popUp);
    expect(shown()).toEqual(['Saved', 'At nine']);
    vi.advanceTimersByTime(4500);
    controller('PopUp').handleSetViewLocalRemove();
    expect(shown()).toEqual(['<i>Next</i>', 'At ten']);
    vi.advanceTimersByTime(4500);
    expect(shown()).toEqual([]);
  });

  test('a pop-up that says the same as one that waits is dropped, and comes again once that has shown', () => {
    vi.useFakeTimers();
    const other = { ...popUp, pop_up_message: 'At eleven' };
    controller('PopUp').handleSetViewLocal('Saved');
    for (const sent of [popUp, other, popUp, other, popUp]) {
      controller('App').init('DashboardZephraOnline');
      answer('PopUp', sent);
    }
    const messages = Array.from({ length: 4 }, () => {
      vi.advanceTimersByTime(4500);
      return shown().at(-1);
    });
    expect(messages).toEqual(['At ten', 'At eleven', undefined, undefined]);
    answer('PopUp', popUp);
    expect(shown()).toEqual(['<i>Next</i>', 'At ten']);
  });

  test.each<[string, Data<'Notification'> | null, string[]]>([
    ['sends it once', null, []],
    ['repeats it', notification, []],
    ['has more to tell', { ...notification, notification_id: 2, notification_title: 'More' }, ['More', 'Read me']],
  ])('a late notification opens on the next dashboard only, if the server %s', (_name, next, after) => {
    const visit = (screen: string) => {
      controller('Lightbox').removeViewFullscreen();
      controller('App').init(screen);
    };
    visit('LogOut');
    answer('Notification', notification);
    expect(shown()).toEqual([]);
    visit('Dashboard');
    answer('Notification', next);
    expect(shown()).toEqual(['<i>News</i>', 'Read me']);
    visit('DashboardZephraOnline');
    answer('Notification', null);
    expect(shown()).toEqual(after);
  });
});

/**
 * The date picker. The library only draws the calendar and never gets the input itself: given one, it takes over the
 * arrow keys, overwrites typed text and drops the focus. A pop-up calendar exists only while it is open.
 */
import AirDatepicker, { type AirDatepickerButton, type AirDatepickerLocale } from 'air-datepicker';

export interface DatePickerSettings {
  /** Always shown, inside the target (after it, when it is an input), instead of popping up. */
  inline?: boolean;
  /** Extra style classes for the calendar. */
  classes?: string;
  /** Where the calendar opens while the input holds no date. Today by default. */
  startDate?: Date;
  /** A press doesn't close the pop-up: one that puts it right at once would fall into what lies below. */
  staysOpen?: boolean;
}

interface Options extends DatePickerSettings {
  readDate(text: string): Date;
  /** Gets the chosen text, in place of the input's `change` event. */
  onSelect?(text: string): void;
}

const GAP = 4;

/** How far a key moves the cursor. One that moves it nowhere picks the day. */
const STEPS: Record<string, [months: number, days: number]> = {
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
  ArrowUp: [0, -7],
  ArrowDown: [0, 7],
  PageUp: [-1, 0],
  PageDown: [1, 0],
  Enter: [0, 0],
  ' ': [0, 0],
};

const locale: AirDatepickerLocale = {
  days: ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'],
  daysShort: ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'],
  daysMin: ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa'],
  months: 'January February March April May June July August September October November December'.split(' '),
  monthsShort: ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'],
  today: 'Today',
  clear: 'Clear',
  dateFormat: 'yyyy-MM-dd',
  timeFormat: 'hh:mm aa',
  firstDay: 0,
};

const buttons: AirDatepickerButton[] = [
  { content: locale.today, attrs: { type: 'button', tabindex: '-1' }, onClick: (it) => it.selectDate(new Date()) },
  { content: locale.clear, attrs: { type: 'button', tabindex: '-1' }, onClick: (it) => it.clear() },
];

const attached = new WeakMap<HTMLElement, { options: Options; detach(): void }>();
let closeOpenPopup: (() => void) | undefined;

/** Safe to repeat: the options are laid over those that the target already has. */
export function attachDatePicker(target: HTMLElement, given: Options): void {
  const earlier = attached.get(target);
  const hadFocus = document.activeElement?.parentElement === target;
  earlier?.detach();
  const options = { ...earlier?.options, ...given };
  const detach = popsUp(target, options) ? attachPopup(target, options) : attachInline(target, options);
  attached.set(target, { options, detach });
  if (hadFocus) target.querySelector<HTMLElement>('.date-picker-inline')?.focus({ preventScroll: true });
}

function popsUp(target: HTMLElement, { inline }: Options): target is HTMLInputElement {
  return target instanceof HTMLInputElement && !inline;
}

function attachInline(target: HTMLElement, options: Options): () => void {
  const host = document.createElement('div');
  if (target instanceof HTMLInputElement) target.after(host);
  else target.append(host);
  const calendar = drawCalendar(host, target, options);
  answerKeys(host, calendar);
  return () => {
    calendar.destroy();
    host.remove();
  };
}

/** Beside a pop-up the date is typed. An inline calendar is one Tab stop: keys move its cursor, and Enter picks. */
function answerKeys(host: HTMLElement, calendar: AirDatepicker<HTMLElement>): void {
  const cursor = () => calendar.focusDate || calendar.selectedDates[0] || new Date();
  const describe = () => host.setAttribute('aria-label', calendar.formatDate(cursor(), 'EEEE d MMMM yyyy'));
  const moveTo = (date: Date) => {
    if (calendar.currentView !== 'days') calendar.setCurrentView('days');
    calendar.setViewDate(date);
    calendar.setFocusDate(date);
    describe();
  };
  Object.assign(host, { className: 'date-picker-inline', tabIndex: 0, role: 'application' });
  describe();
  host.addEventListener('keydown', (event) => {
    const step = STEPS[event.key];
    if (!step || event.altKey || event.ctrlKey || event.metaKey) return;
    event.preventDefault();
    moveTo(stepped(cursor(), ...step));
    if (!step.some(Boolean)) host.querySelector<HTMLElement>('.-day-.-focus-')?.click();
  });
}

/** A month on from the 31st is that month's last day. */
function stepped(from: Date, months: number, days: number): Date {
  const [year, month] = [from.getFullYear(), from.getMonth() + months];
  return new Date(year, month, Math.min(from.getDate(), new Date(year, month + 1, 0).getDate()) + days);
}

function attachPopup(input: HTMLInputElement, options: Options): () => void {
  // A failed check moves the focus here, and the calendar would cover its message.
  const open = ({ type }: Event) => (type === 'focus' && input.ariaInvalid) || openPopup(input, options);
  const events = ['focus', 'click', 'input'];
  input.autocomplete = 'off';
  for (const name of events) input.addEventListener(name, open);
  return () => {
    for (const name of events) input.removeEventListener(name, open);
  };
}

function openPopup(input: HTMLInputElement, options: Options): void {
  closePopup();
  if (input.readOnly || input !== document.activeElement) return;

  const host = document.createElement('div');
  host.className = 'date-picker-popup';
  // The focus stays in the input, whatever is pressed in the calendar.
  host.addEventListener('mousedown', (event) => event.preventDefault());
  document.body.append(host);
  const calendar = drawCalendar(host, input, options);

  const follow = () => (input.isConnected ? place(host, input) : closePopup());
  const pageChanges = new MutationObserver(follow);
  pageChanges.observe(document.body, { childList: true, subtree: true });
  const listening = new AbortController();
  const { signal } = listening;
  window.addEventListener('scroll', follow, { signal, capture: true });
  window.addEventListener('resize', follow, { signal });
  input.addEventListener('blur', closePopup, { signal });
  input.addEventListener('keydown', closeOnKey, { signal });
  follow();

  closeOpenPopup = () => {
    listening.abort();
    pageChanges.disconnect();
    calendar.destroy();
    host.remove();
  };
}

function closePopup(): void {
  closeOpenPopup?.();
  closeOpenPopup = undefined;
}

/** Escape is the calendar's, and the dialog under it stays open. Enter goes on to the form around it. */
function closeOnKey(event: KeyboardEvent): void {
  if (event.key !== 'Escape' && event.key !== 'Enter') return;
  closePopup();
  if (event.key === 'Enter') return;
  event.preventDefault();
  event.stopPropagation();
}

/** Under the input, or over it when that has more of the room it needs. Where neither has enough, it scrolls. */
function place(popup: HTMLElement, input: HTMLElement): void {
  const { top, bottom, left } = input.getBoundingClientRect();
  const { clientWidth, clientHeight } = document.documentElement;
  const [roomAbove, roomBelow] = [top - 2 * GAP, clientHeight - bottom - 2 * GAP];
  const below = roomBelow >= Math.min(popup.scrollHeight, roomAbove);
  popup.style.maxHeight = `${below ? roomBelow : roomAbove}px`;
  popup.style.top = `${below ? bottom + GAP : top - GAP - popup.offsetHeight}px`;
  popup.style.left = `${Math.max(0, Math.min(left, clientWidth - GAP - popup.offsetWidth))}px`;
}

function drawCalendar(host: HTMLElement, target: HTMLElement, options: Options): AirDatepicker<HTMLElement> {
  const dates = datesOf(target, options);
  const calendar = new AirDatepicker(host, {
    locale,
    classes: options.classes ?? '',
    buttons: popsUp(target, options) && buttons,
    fixedHeight: true,
    navTitles: { days: 'MMMM <i>yyyy</i>' },
    startDate: dates[0] ?? options.startDate,
    selectedDates: dates,
    toggleSelected({ datepicker, date }) {
      datepicker.selectDate(date);
      return false;
    },
  });
  // Not the library's `onSelect`, which comes a moment later: the user may have left the input by then.
  host.addEventListener('click', ({ target: pressed }) => {
    if (!(pressed as Element).closest('.-day-, .air-datepicker-button')) return;
    const [date] = calendar.selectedDates;
    const text = date ? calendar.formatDate(date, locale.dateFormat) : '';
    if (popsUp(target, options) && !options.staysOpen) closePopup();
    choose(target, text, options);
  });
  return calendar;
}

function datesOf(target: HTMLElement, { readDate, startDate }: Options): Date[] {
  if (!(target instanceof HTMLInputElement)) return startDate ? [startDate] : [];
  const dates = target.value.split(',').map((text) => readDate(text));
  return dates.filter((date) => !Number.isNaN(date.getTime()));
}

function choose(target: HTMLElement, text: string, { onSelect }: Options): void {
  if (target instanceof HTMLInputElement) target.value = text;
  if (onSelect) onSelect(text);
  else target.dispatchEvent(new Event('change', { bubbles: true }));
  if (target instanceof HTMLInputElement) dropRepeatedChange(target, text);
}

/** After some typing, the browser reports a change of its own on leaving the input, though it was reported already. */
function dropRepeatedChange(input: HTMLInputElement, reported: string): void {
  const drop = (event: Event) => {
    if (event.isTrusted && input.value === reported) event.stopPropagation();
  };
  input.addEventListener('change', drop, { once: true });
  input.addEventListener('blur', () => input.removeEventListener('change', drop), { once: true });
}

/** What every report with a form of criteria has in common. */

import type { Callback, Id } from '../../models';
import { find, focusPlace, isFocusLost } from '../../toolkit';
import { awaited, Controller, controller, draw, utils } from '../../utils';
import { typedDate } from '../../utils/Datetime';
import type { Check } from '../../utils/forms/marks';
import { setPrintRegion } from '../../utils/Print';
import { main } from '../shell/main';
import type { SessionEmployer } from '../shell/Session';
import { type Patience, ReportRun } from './reportRun';

/** For whom a report is drawn up. Without a doctor that is the whole practice. */
export interface Subject {
  doctorId?: Id;
  /** Heads the page, with the line that says how the report was narrowed. It is never sent. */
  practice: SessionEmployer & { tmp_filtered: string };
}

/** The line of a report's head that says what narrowed it. It is empty for the whole practice. */
export function filteredBy(...names: (string | null | undefined)[]): string {
  const given = names.filter(Boolean).join(', ');
  return given && `${utils.stringz.get('%stringz_claimslist_filteredby%')} ${given}`;
}

/** What `reportPage` binds, but for the practice. */
export function headingOf(start?: string, end?: string) {
  return { tmp_span_date: `${start} / ${end}`, tmp_generation_date: utils.datetime.today() };
}

/** What a form starts with. Left open overnight, it has the new day's dates, unless the user has chosen any. */
type StartDates = () => Record<string, string>;

export function todayIn(fields: readonly string[]): StartDates {
  return () => Object.fromEntries(fields.map((field) => [field, utils.datetime.today()]));
}

/** A report takes "2024/3/1" too, which is too short for the date check. */
function spellOutDates(el: HTMLElement): void {
  for (const input of el.querySelectorAll<HTMLInputElement>('input.date-picker')) input.value = typedDate(input.value);
}

/** Each is made anew for its one form, which its run then replaces. */
export abstract class ReportScreen extends Controller {
  /** The name whose VIEW privilege opens the report. */
  readonly controller = this.constructor.name;
  private host?: HTMLElement;

  abstract handleSetView(args: { el: HTMLElement }, cb?: () => void): void;

  protected get el(): HTMLElement {
    if (!this.host) throw new Error(`${this.controller} has drawn no form`);
    return this.host;
  }

  /** Draws a template made with `reportForm`, with its date pickers and its doctor select. */
  protected setViewForm(el: HTMLElement, contentControls: string, startDates: StartDates, cb?: () => void): void {
    let dates = startDates();
    this.host = el;
    setPrintRegion();
    draw(el, contentControls, dates);
    cb?.();
    utils.datetime.initDatetime();
    const form = find(el, 'form');
    form.addEventListener('submit', () => spellOutDates(el));
    utils.datetime.onNewDay(form, () => {
      const inputs = Object.keys(dates).map((id) => find<HTMLInputElement>(form, `#${id}`));
      const isAsDrawn = inputs.every(({ id, value }) => value === dates[id]);
      dates = startDates();
      if (isAsDrawn) for (const input of inputs) input.value = dates[input.id] ?? '';
    });
    const elId = el.querySelector<HTMLElement>('.report-doctor');
    if (elId)
      controller('PracticeContact').handleSetViewSelect({ elId, val: '...', label: true, isFilter: true }, () => {});
  }

  protected switchOf(id: string): HTMLInputElement {
    return find<HTMLInputElement>(this.el, `#${id}`);
  }

  /** The states of the switches, under their ids. */
  protected readSwitches<F extends string>(ids: readonly F[]): { [id in F]?: boolean } {
    const states: { [id in F]?: boolean } = {};
    for (const id of ids) states[id] = this.switchOf(id).checked;
    return states;
  }

  /** The captions of those that are on, unless all are: then they narrow nothing. */
  protected readKinds(ids: readonly string[]): string[] {
    const switches = ids.map((id) => this.switchOf(id));
    const chosen = switches.filter(({ checked }) => checked);
    return chosen.length < switches.length ? chosen.map((control) => control.labels?.[0]?.textContent ?? '') : [];
  }

  /** `kinds` are what else narrows the report, in words. */
  protected readSubject(...kinds: string[]): Subject {
    const contacts = controller('PracticeContact');
    const headed = (practice: SessionEmployer | undefined, doctor?: string) => ({
      ...practice,
      tmp_filtered: filteredBy(doctor, main.locationName, ...kinds),
    });
    let subject: Subject = { practice: headed(controller('Session').getEmployer()) };
    contacts.handleGetSelectDoctor(find(this.el, '.report-doctor'), (_error, doctor) => {
      if (!doctor) return;
      const practice = contacts.convertPracticeToEmployerPractice(contacts.convertPracticeContactToPractice(doctor));
      subject = { doctorId: doctor.practice_contact_id, practice: headed(practice, doctor.tmp_practice_name) };
    });
    return subject;
  }

  protected passes(checks: readonly Check[]): boolean {
    return utils.validation.passesChecks(this.el, this.message, checks);
  }

  /** Leaves the form as it is, with the message and with marks on the fields. `narrowing` is a line of `filteredBy`. */
  protected refuse(key: string, fields: readonly string[] = [], narrowing = ''): void {
    utils.validation.setUiFailed(this.el, fields, this.message, key);
    this.message.append(narrowing && ` ${narrowing}.`);
  }

  /**
   * Sends the first request, under the overlay. If that fails or is answered with null, the form says so. `send` gets
   * the context field's value, so that one function can send the batches too.
   */
  protected open<Answer>(
    send: (context: true, cb: Callback<Answer>) => void,
    onAnswer: (answer: Answer) => void,
  ): void {
    const refuse = () => this.refuse('%stringz_loading_failed%');
    const answer = awaited<Answer>((first) => (first ? onAnswer(first) : refuse()), refuse);
    send(true, answer);
  }

  /** Puts the preview in the place of the form, and the focus there too if the form had it. */
  protected startRun(contentPreview: string, patience?: Patience): ReportRun {
    const run = new ReportRun(this.el, contentPreview, patience);
    if (isFocusLost()) focusPlace(find(this.el, '.report-run'));
    return run;
  }

  private get message(): HTMLElement {
    return find(this.el, '.report-form form > .message');
  }
}

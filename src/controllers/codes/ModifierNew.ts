/*
 * Runs a full-screen dialog over a bill's lines: it fetches the exclusions, parts the lines into
 * those offered and those set aside, and on Apply passes the resulting lines to the callback.
 * Switches and inputs end in `set`, which stores them in `choice.settings` and redraws the dialog
 * from there. A code that adds a line goes through `ask` and a lookup to `onLookup`, which keeps
 * the line by its kind in `added`. Apply goes through once each kind in `asked` has its line. The
 * handlers rely on `opened`, which is set when the exclusions have been answered.
 */
import type { Data } from '../../models';
import { SLOT_MINUTES, type TimedCode } from '../../models/codes/addedLines';
import type { ProcedureRow } from '../../models/codes/records';
import { find, findAll, hide, setSwitch, show, toggle } from '../../toolkit';
import {
  bound,
  Controller,
  controller,
  draw,
  newController,
  Store,
  underOverlay,
  unlessGoneOn,
  utils,
  wrapped,
} from '../../utils';
import { views } from '../../views';
import { LineSwitches } from '../bills/lineSwitches';
import { followCounted, type Line, withNewUuid } from '../bills/lines';
import { isClaim, type Tariff, tariffOf } from '../bills/payer';
import type { Doctor } from '../practice/doctors';
import { unreadTeller } from './askingCodes';
import {
  addedLine,
  appliedLines,
  applyChecks,
  type Choice,
  isBmiTooLow,
  isOwnRooms,
  leftAside,
  offerLines,
  ownRoomsLine,
  type Reading,
  readBmi,
  readPeriod,
  shownLines,
} from './modifierChoice';
import { DOCTOR_FIELDS } from './modifierGroups';
import type { Modifiers } from './modifierRules';

/** A bill gets at most one added line of each kind from one opening. */
type Added = 'rooms' | 'timed' | 'resuscitation';

/**
 * Opening and closing must name the same id, or the dialog would stay on the page.
 */
const DIALOG_ID = 'modifiernew-lightbox';
const NOT_APPLICABLE = '%stringz_modifier_notapplicabletocurrentcontext%';
/**
 * The length of a full time such as 09:00; 9:00 has four characters and counts as unfinished.
 */
const TIME_LENGTH = 5;

/** Changing one of these switches the other off. */
const RIVALS: Record<string, string> = { '0018': '0019', '0019': '0018', '0011': '0036', '0036': '0011' };

/** The dialog in which modifiers are put on a bill's procedures. The bill changes only at Apply. */
export class ModifierNew extends Controller {
  /**
   * Stays set after the dialog has closed, so a late answer has to check whether `dialog` is still
   * connected.
   */
  private opened?: { dialog: HTMLElement; billNew: Data<'BillNew'>; cb(error: null, lines: Line[]): void };
  /** Two picks of one code move together. */
  private readonly switches = new LineSwitches((line) => `${line.bill_item_id} ${line.bill_item_code}`);
  /**
   * Must stand below `switches`, because fields are initialised from top to bottom and this one
   * borrows its isOn.
   */
  private readonly choice: Choice = { offered: [], setAside: [], added: [], settings: {}, isOn: this.switches.isOn };
  /**
   * Holds answered lookups only. A kind that is in `asked` but not here is still awaited or has
   * failed, and it holds Apply back.
   */
  private readonly added = new Map<Added, Line>();
  /** What a line takes over from the one in whose place it comes, on the bill or here. By its uuid, 0004 counts it. */
  private readonly places: Record<Added, Line> = {
    rooms: withNewUuid({}),
    timed: withNewUuid({}),
    resuscitation: withNewUuid({}),
  };
  /** What looks up each line that a switch stands for, in the order in which they were asked for. */
  private readonly asked = new Map<Added, () => void>();
  /** The newest lookup of each kind, while it is unanswered. */
  private readonly awaited = new Map<Added, object>();
  /**
   * Apply was pressed while a lookup was open. A change of the settings or a lookup without a row
   * takes this back, so that the dialog does not close on a choice the user has since altered.
   */
  private isApplyWaiting = false;
  /** The picked doctor, by number and surname, if he is the practice's own. */
  private ownDoctor = '';

  /** `bill` is read once the dialog opens. `modifier` holds the switches that are on from the start. */
  handleSetView(
    { bill, modifier }: { bill(): Data<'BillNew'>; modifier?: Modifiers },
    cb: (error: null, lines: Line[]) => void,
  ): void {
    const tellUnread = unreadTeller();
    // An error is reported but does not stop the dialog; offerLines then works with whatever
    // exclusions came, if any.
    const open = (error: string | null, exclusions: Data<'ModifierExclusion'>[] | null) => {
      if (error) tellUnread(error);
      const markup = wrapped(views.ModifierNew);
      const dialog = controller('Lightbox').setViewFullscreen(bound(markup, Store.Modifier()), DIALOG_ID);
      const billNew = bill();
      // Has to come before the calls below, which search for their elements inside this dialog.
      this.opened = { dialog, billNew, cb };
      // Fills the existing object instead of replacing it, so that its isOn and settings stay.
      Object.assign(this.choice, offerLines(billNew.bill_new_procedure ?? [], exclusions));
      // An 0004 already on the bill lends its uuid and diagnosis to one made here, which thereby
      // replaces it and keeps what was entered on it.
      for (const line of this.choice.setAside) {
        const { bill_item_uuid, bill_item_diagnosis } = line;
        if (isOwnRooms(line) && bill_item_uuid) this.places.rooms = { bill_item_uuid, bill_item_diagnosis };
      }
      this.set(Store.sterilize('Modifier', modifier ?? {}));
      // Of the codes that add a line, only 0004 can be looked up right at the start, as the others
      // need a period first. It reads the settings, so it follows `set`.
      this.updateOwnRooms();
      this.setViewDoctorPicker();
      // Not its first switch: there, an Enter that was typed without a look at the dialog would apply it.
      dialog.focus();
    };
    controller('ModifierExclusion').getModifierExclusion(Store.ModifierExclusion(), underOverlay(unlessGoneOn(open)));
  }

  handleDoUpdateModifierSwitch({ id, checked }: HTMLInputElement): void {
    // The ids end in the code: modifier_0018 gives 0018.
    const code = id.slice(-4);
    hide(this.message);
    // The switch and its rival change in one call, so the dialog is never drawn from here with
    // both on.
    this.set({ [id]: checked, ...(RIVALS[code] && { [`modifier_${RIVALS[code]}`]: false }) });
    if (code === '0004') this.updateOwnRooms();
    else if (code === '1211') this.handleDoUpdateResTime();
    else if (code === '0011' || code === '0036') this.handleDoUpdateTime();
    else if (code === '0018' || code === '0019') this.handleDoUpdateBmi();
  }

  handleDoUpdateResTime(): void {
    const isOn = this.choice.settings.modifier_1211;
    const { start, end, minutes } = this.readPeriod(isOn && '1211', 'modifier_res_start_time', 'modifier_res_end_time');
    // Only full slots count: with slots of 30 minutes, 75 minutes give 2. A period of 29 minutes
    // gives 0, which is stored but not shown.
    const slots = minutes && Math.floor(minutes / SLOT_MINUTES);
    this.showFigure('modifier_res_qty', slots || undefined);
    const period = { modifier_res_start_time: start, modifier_res_end_time: end, modifier_res_mins: minutes };
    this.updateTimed('resuscitation', isOn && '1211', minutes, { ...period, modifier_res_qty: slots });
  }

  handleDoUpdateTime(): void {
    const { modifier_0011, modifier_0036 } = this.choice.settings;
    // With both codes off, `code` is falsy; the period is then not read, and updateTimed clears
    // its fields and line.
    const code = modifier_0011 ? '0011' : modifier_0036 && '0036';
    const { start, end, minutes } = this.readPeriod(code, 'modifier_start_time', 'modifier_end_time');
    this.showFigure('modifier_mins', minutes);
    const period = { modifier_start_time: start, modifier_end_time: end, modifier_mins: minutes };
    this.updateTimed('timed', code, minutes, period);
  }

  /** A time that was left unfinished is refused now. */
  handleDoLeaveTime({ id, value }: HTMLInputElement): void {
    // Leaves an empty input alone. A time of full length has already been judged by the update
    // handlers.
    if (!value || value.length >= TIME_LENGTH) return;
    // 0011 and 0036 share their inputs, so the message names whichever is on.
    const timed = this.choice.settings.modifier_0011 ? '0011' : '0036';
    this.tell(id.startsWith('modifier_res') ? '1211' : timed, '%stringz_validation_invalidtime%');
  }

  handleDoUpdateBmi(): void {
    const { modifier_0018, modifier_0019 } = this.choice.settings;
    const code = modifier_0018 ? '0018' : modifier_0019 && '0019';
    const [weight, height] = [this.typed('modifier_weight'), this.typed('modifier_height')];
    // With both codes off nothing is calculated, and the figure disappears.
    const bmi = code ? this.accept(code, readBmi(weight, height)) : undefined;
    this.showFigure('modifier_bmi', bmi);
    this.set({ modifier_weight: weight, modifier_height: height, modifier_bmi: bmi });
    // Comes after `set`, because it judges the stored index, and after `accept`, which would hide
    // this message again.
    if (isBmiTooLow(this.choice.settings)) this.tell('0018', '%stringz_bmi_bmimodifiertoolittlewontwork%');
  }

  /** A doctor who is typed in is an outside one, and takes the place of one who was picked. */
  handleDoUpdateAssDoc(): void {
    hide(this.message);
    // Must run first, as it decides afresh whether the typed doctor is still the practice's own.
    this.setDoctor();
    const isOwn = this.choice.settings.modifier_ass_doc_is_self;
    // Checking is-picked keeps the picker from being rebuilt at each further keystroke.
    if (!isOwn && this.part('#modifiernew-doctor').classList.contains('is-picked')) this.setViewDoctorPicker();
  }

  handleDoUpdateSelectAllUi({ checked }: HTMLInputElement): void {
    this.switches.set(this.choice.offered, checked);
    this.setViewModifierProcedureList();
  }

  /** A line that is still being priced is waited for, and one that did not come is looked up again. */
  handleDoApplyModifierNewUi(): void {
    if (!utils.validation.passesChecks(this.part('#modifiernew'), this.message, applyChecks(this.choice))) return;
    // Retries only the kinds that have neither a line nor an open lookup, so pressing Apply twice
    // sends nothing twice.
    for (const [kind, lookUp] of this.asked) if (!this.added.has(kind) && !this.awaited.has(kind)) lookUp();
    // Set after the loop, because a lookup can end at once, as for a period that is too short, and
    // then there is nothing to wait for.
    this.isApplyWaiting = this.awaited.size > 0;
    // `added` holds no kind that is not in `asked`, since `drop` clears both, so the sizes can be
    // compared: with 0004 and 0011 asked for and one answered, 1 < 2 keeps the dialog open.
    if (this.added.size < this.asked.size) return;
    this.handleGoBack();
    this.opened?.cb(null, appliedLines(this.choice));
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen(DIALOG_ID);
  }

  private set(fields: Modifiers): void {
    // A field given as undefined overwrites the old value, which is how callers clear a period or
    // an index.
    this.choice.settings = { ...this.choice.settings, ...fields };
    const isOn = (id: string) => !!Reflect.get(this.choice.settings, id);
    this.isApplyWaiting = false;
    const form = this.part('#modifiernew');
    for (const input of findAll<HTMLInputElement>(form, '.modifier-switches input')) setSwitch(input, isOn(input.id));
    for (const block of findAll(form, '[data-codes]')) {
      // A block can serve several codes, separated by spaces, and shows while at least one of them
      // is on.
      toggle(block, !!block.dataset.codes?.split(' ').some((code) => isOn(`modifier_${code}`)));
    }
    this.setViewModifierProcedureList();
  }

  private setViewModifierProcedureList(): void {
    const { choice, switches } = this;
    // Follows the order in which the lines were asked for, not the order of the answers.
    const added = [...this.asked.keys()].flatMap((kind) => this.added.get(kind) ?? []);
    const lines = [...choice.offered, ...leftAside(choice, added), ...added];
    // Done at each redraw, so 0004 is worth the right sum when a line it counts arrives late,
    // changes or goes.
    choice.added = added.map((line) => followCounted(line, lines));
    // `every` is true for an empty list, so without the length check a bill with no procedures
    // would show select-all as on.
    const isAllOn = choice.offered.length > 0 && choice.offered.every(switches.isOn);
    setSwitch(this.part<HTMLInputElement>('#modifiernew-selectall input'), isAllOn);
    const el = this.part('#modifiernew-procedure');
    const privateBill = !isClaim(this.opened?.billNew ?? {});
    controller('BillItemList').setViewListSelect(
      { el, lines: shownLines(choice), privateBill, isOn: switches.isOn },
      (_, line, checked) => {
        switches.set([line], checked);
        // The whole list is drawn again, because one tick can change the ranks and amounts of
        // other lines and the state of select-all.
        this.setViewModifierProcedureList();
      },
    );
  }

  private setViewDoctorPicker(): void {
    const el = this.part('#modifiernew-doctor');
    el.classList.remove('is-picked');
    el.replaceChildren();
    newController('PracticeSelect').handleSetView({ el }, (_, doctor) => doctor && this.takeDoctor(el, doctor));
  }

  private takeDoctor(el: HTMLElement, doctor: Doctor): void {
    const details = {
      modifier_ass_doc_mp_number: doctor.practice_hpcsa_number,
      modifier_ass_doc_practice_number: doctor.practice_number,
      modifier_ass_doc_first_name: doctor.practice_doctor_initials,
      modifier_ass_doc_surname: doctor.practice_doctor_last_name,
    };
    const own = controller('Session').getEmployer()?.employer_practice_number;
    draw(el, views.PracticeSelect.content, Store.Practice(doctor));
    el.classList.add('is-picked');
    // The inputs are filled before typedDoctor is read below, so the picked doctor is remembered
    // exactly as the inputs give him back.
    for (const name of DOCTOR_FIELDS) this.input(name).value = details[name] ?? '';
    // Compared as numbers, '0055' and '55' are the same practice. Without a session number, no
    // doctor counts as the own one.
    this.ownDoctor = own && Number(own) === Number(doctor.practice_number) ? this.typedDoctor : '';
    this.setDoctor();
    this.part('#modifiernew-selectall input').focus();
  }

  private setDoctor(): void {
    const typed = Object.fromEntries(DOCTOR_FIELDS.map((name) => [name, this.typed(name)]));
    // typedDoctor contains at least the space between its parts, so it never equals an empty
    // ownDoctor. Undefined rather than false clears the flag.
    this.set({ ...typed, modifier_ass_doc_is_self: this.typedDoctor === this.ownDoctor || undefined });
  }

  private get typedDoctor(): string {
    // Upper case lets 'self' and 'Self' pass as one doctor.
    return `${this.typed('modifier_ass_doc_practice_number')} ${this.typed('modifier_ass_doc_surname')}`.toUpperCase();
  }

  /** 0004 counts the lines that were asked for before it, also if they come later, and what it counted on the bill. */
  private updateOwnRooms(): void {
    this.drop('rooms');
    if (!this.choice.settings.modifier_0004) return;
    const { offered, setAside } = this.choice;
    // Takes the uuids reserved in `places`, not the lines, which may still be on their way.
    const asked = [...this.asked.keys()].map((kind) => this.places[kind]);
    const earlier = setAside.flatMap((line) => line.bill_item_modifier?.modifier_counted ?? []);
    const counted = [...offered, ...asked, ...earlier.map((bill_item_uuid) => ({ bill_item_uuid }))];
    this.ask('rooms', () => {
      // Nothing is marked as awaited here, but the kind stays in `asked`, so Apply is held back
      // until 0004 is off.
      if (!offered.length) return this.tell('0004', NOT_APPLICABLE);
      const onRow = this.onLookup('rooms', '0004', (row) => ownRoomsLine(row, counted));
      controller('Modifier').handleGetSomeModifier('0004', this.tariff, onRow);
    });
  }

  /** The line follows its inputs: without a code, there is neither a period nor a line. */
  private updateTimed(
    kind: Added,
    code: TimedCode | false | undefined,
    minutes: number | undefined,
    period: Modifiers,
  ) {
    // Any change of the inputs first removes the old line and outdates its open lookup, so no line
    // can remain for a period that has changed.
    this.drop(kind);
    this.set(code ? period : Object.fromEntries(Object.keys(period).map((name) => [name, undefined])));
    // With the code on but no valid period, nothing is asked for; the stored fields lack their
    // minutes.
    if (!code || minutes === undefined) return;
    // The lookup keeps this period, so a retry from Apply asks for the same one.
    this.ask(kind, () => {
      const onRow = this.onLookup(kind, code, (row) => addedLine(row, { ...period, [`modifier_${code}`]: true }));
      controller('Modifier').handleApplyTimedProc(period, code, this.tariff, onRow);
    });
  }

  private ask(kind: Added, lookUp: () => void): void {
    // Registered before the lookup runs, because it may end at once and the list shows only kinds
    // found in `asked`. After a `drop`, the kind goes to the end of the order.
    this.asked.set(kind, lookUp);
    lookUp();
  }

  private drop(kind: Added): void {
    this.asked.delete(kind);
    // An answer still on its way no longer finds its token and is ignored.
    this.awaited.delete(kind);
    if (this.added.delete(kind)) this.setViewModifierProcedureList();
  }

  /** The callback of a lookup. It counts only while no newer one of its kind has been made. */
  private onLookup(kind: Added, code: string, lineOf: (row: ProcedureRow) => Line) {
    // A fresh object equals only itself, so it tells this lookup from a later one for the same
    // kind and code.
    const lookup = {};
    this.awaited.set(kind, lookup);
    return (error: string | null, row: ProcedureRow | null) => {
      if (this.awaited.get(kind) !== lookup || !this.opened?.dialog.isConnected) return;
      this.awaited.delete(kind);
      if (!row) {
        this.isApplyWaiting = false;
        return this.tell(code, error ? '%stringz_search_failed%' : NOT_APPLICABLE);
      }
      // `places` is spread last, so its uuid and any diagnosis win over those of the new line.
      this.added.set(kind, { ...lineOf(row), ...this.places[kind] });
      this.setViewModifierProcedureList();
      // After the redraw, which has brought the sums in `choice.added` up to date. Apply runs its
      // checks again and may go on waiting for another kind.
      if (this.isApplyWaiting) this.handleDoApplyModifierNewUi();
    };
  }

  /** A time that is still being typed counts as none. */
  private readPeriod(code: string | false | undefined, startId: string, endId: string) {
    const [start, end] = [this.typed(startId), this.typed(endId)];
    const isBeingTyped = (id: string) =>
      this.input(id) === document.activeElement && this.typed(id).length < TIME_LENGTH;
    // An empty reading has neither figure nor refusal, so 09:3 under the cursor removes the line
    // without a complaint.
    const reading = [startId, endId].some(isBeingTyped) ? {} : readPeriod(start, end);
    return { start, end, minutes: code ? this.accept(code, reading) : undefined };
  }

  private accept(code: string, { figure, refusal }: Reading): number | undefined {
    // An accepted or unfinished reading also clears the message of the reading before.
    if (refusal) this.tell(code, refusal);
    else hide(this.message);
    return figure;
  }

  private tell(code: string, key: string): void {
    this.message.textContent = `${code} : ${utils.stringz.get(key)}`;
    show(this.message);
  }

  private showFigure(id: string, figure: number | undefined): void {
    const output = this.part(`#${id}`);
    output.textContent = String(figure ?? '');
    // The label goes with the figure, since the parent is toggled. Only undefined hides it; 0
    // would show.
    toggle(output.parentElement, figure !== undefined);
  }

  private get tariff(): Tariff {
    return tariffOf(this.opened?.billNew ?? {});
  }

  private get message(): HTMLElement {
    return this.part('#modifier-validation');
  }

  private input(id: string): HTMLInputElement {
    return this.part(`#${id}`);
  }

  private typed(id: string): string {
    return this.input(id).value.trim();
  }

  private part<E extends HTMLElement>(selector: string): E {
    // Searches inside the dialog, so equal ids elsewhere on the page do not get in the way.
    return find<E>(this.opened?.dialog ?? document, selector);
  }
}

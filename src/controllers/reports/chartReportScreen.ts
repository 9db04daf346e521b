import type { CriteriaFields } from '../../models/reports/performance';
import { find, findAll, hide, setSelect, show, toggle } from '../../toolkit';
import { Controller, controller, draw, getDataFromUi, isSameId, Store, utils, wording } from '../../utils';
import { contactOf, type Doctor } from '../practice/doctors';
import { main } from '../shell/main';

/** What figures are asked for. Start and end are the first and the last second of their days. */
export interface Criteria {
  start: string;
  end: string;
  /** Its name. */
  location?: string;
  doctor?: Doctor;
}

/** The criteria as the fields of a record whose fields begin with the prefix. */
export function queryOf<P extends string>(prefix: P, { start, end, location, doctor }: Criteria): CriteriaFields<P> {
  const values = { start_date: start, end_date: end, location, att_doc: doctor?.practice_number || undefined };
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [`${prefix}_${name}`, value]),
  ) as CriteriaFields<P>;
}

const { setFriendly, startOfMonth, today, wholeDays } = utils.datetime;

/** A select that has not been drawn is left alone. */
function showChoice(host: Element | null, value: string | null, notify = false): void {
  const select = host?.querySelector('select');
  if (select) setSelect(select, value ?? 'Default', { notify });
}

/**
 * A screen of figures for a period, a doctor and a location, which is printed and e-mailed as it stands.
 * Its templates are made by `chartReport`.
 */
export abstract class ChartReportScreen extends Controller {
  /** Begins the ids of the date inputs, as "claims_tracker", and without its underscores those of all else. */
  protected abstract readonly prefix: string;
  /** Whether a location that is chosen here becomes that of every screen. The user bar shows it in any case. */
  protected readonly setsCurrentLocation: boolean = true;
  /** As the selects stand, which may differ from the figures on show. */
  protected filters: Pick<Criteria, 'location' | 'doctor'> = {};

  private root: ParentNode = document;
  private awaited = new Set<'doctor' | 'location'>();
  private hasFigures = false;

  /** Draws the screen, by default for this month so far. `onReady` runs once both selects stand, or cannot be had. */
  protected setViewScreen(el: HTMLElement, markup: string, given: Partial<Criteria>, onReady: () => void): void {
    this.root = el;
    this.filters = {};
    this.awaited = new Set(['doctor', 'location']);
    this.hasFigures = false;
    draw(el, markup);
    new MutationObserver(() => this.offerIfWhole()).observe(this.part('wrapper'), { childList: true, subtree: true });
    controller('App').setViewHeading(null, this.practiceName());

    const [startId, endId] = this.dateFields();
    const [start, end] = [setFriendly(given.start ?? startOfMonth()), setFriendly(given.end ?? today())];
    controller('DateTime').setViewDateRange({
      el: this.part('form'),
      startDate: { date_val: start, date_id: startId },
      endDate: { date_val: end, date_id: endId },
    });

    const waiting = this.part('waiting');
    controller('Loading').setViewSynopsis(waiting);
    const settle = (select: 'doctor' | 'location') => {
      if (!this.awaited.delete(select) || this.awaited.size > 0) return;
      waiting.remove();
      onReady();
    };
    this.setViewDoctors(given.doctor, () => settle('doctor'));
    this.setViewLocations(() => settle('location'));
  }

  /** Nothing after a failed check, which is shown, and nothing before `onReady`. Without `isRange` any two dates pass. */
  protected readCriteria(isRange = true): Criteria | undefined {
    if (this.awaited.size > 0) return undefined;
    const [form, fields] = [this.part('form'), this.dateFields()];
    const days = getDataFromUi<Record<string, string>>(form, { [fields[0]]: '', [fields[1]]: '' });
    const checks = utils.validation.dateRangeChecks(days, fields, isRange ? undefined : {});
    if (!utils.validation.passesChecks(form, this.part('validation'), checks)) return undefined;
    return { ...wholeDays(days[fields[0]], days[fields[1]]), ...this.filters };
  }

  /** With each request: the headings take its criteria, and wait with the e-mail and print controls for its figures. */
  protected setViewRequested({ start, end, location, doctor }: Criteria): void {
    const { bindStringsToUi } = utils.stringz;
    this.setViewSubject({
      // Without a number nothing narrows the figures to the doctor.
      doctor: (doctor?.practice_number && doctor.practice_name) || this.practiceName(),
      location: location ?? '',
      datespan: bindStringsToUi(`%stringz_report_span% ${setFriendly(start)} / ${setFriendly(end)}`),
      generated: bindStringsToUi(`%stringz_report_generated% ${today()}`),
    });
    this.setViewFigures(false);
  }

  /** On the screen and in the report's heading, by the class of each text. */
  protected setViewSubject(texts: Record<string, string>): void {
    for (const [name, text] of Object.entries(texts)) {
      for (const host of [this.part('subject'), this.part('report-heading')]) find(host, `.${name}`).textContent = text;
    }
  }

  protected setViewHeadings(visible: boolean): void {
    for (const el of findAll(this.root, `.${this.id()}-heading`)) toggle(el, visible);
  }

  /** A failure needs no call: the block that failed tells it. */
  protected setViewOutcome(hasFigures: boolean): void {
    this.setViewFigures(hasFigures);
    if (hasFigures) return;
    const key = '%stringz_validation_nodatafoundfordaterange%';
    utils.validation.setUiError(this.part('form'), this.dateFields(), this.part('validation'), key);
  }

  protected askRecipient(cb: (recipient: string) => void): void {
    const address = controller('Session').getEmployer()?.employer_email?.[0]?.email_address;
    controller('EmailSend').setViewEmailConfirm(address, cb);
  }

  /** Subject and body are those of the string table's group `word`. */
  protected emailReport(recipient: string, word: string, landscape?: true): void {
    const [sender, wrapper] = [controller('EmailSend'), this.part('wrapper')];
    const charts = findAll(wrapper, '.chart-picture');
    const restore = this.setViewReport();
    sender.prepCanvasImage(charts);
    sender.prepImageImage([wrapper.querySelector<HTMLImageElement>('#print-logo img')]);
    const mail = Store.EmailSend({
      email_send_subject: `${utils.stringz.get(`%stringz_${word}_emailsubject%`)} ${today()}`,
      email_send_content: utils.stringz.get(`%stringz_${word}_emailbody%`),
      email_send_recipient: recipient,
      email_send_attachment_land: landscape,
    });
    const onEnd = () => {
      restore();
      sender.killCanvasImage(charts);
    };
    sender.handleDoEmailSendUi(mail, onEnd, wrapper);
  }

  protected printReport(): void {
    const zoom = controller('QovZoom');
    const restore = this.setViewReport();
    zoom.handleDoQovZoomUi('in');
    zoom.handleDoToggleQovZoomUi('hide');
    utils.print.handleDoPrintStatic(() => {
      zoom.handleDoQovZoomUi('out');
      zoom.handleDoToggleQovZoomUi('show');
      restore();
    });
  }

  /** The screen's element whose id ends in the name. */
  protected part(name: string): HTMLElement {
    return find(this.root, `#${this.id()}-${name}`);
  }

  private id(): string {
    return this.prefix.replaceAll('_', '');
  }

  private dateFields(): [start: string, end: string] {
    return [`${this.prefix}_start_date`, `${this.prefix}_end_date`];
  }

  private practiceName(): string {
    return controller('Session').getEmployer()?.employer_practice?.practice_name ?? '';
  }

  private setViewFigures(hasFigures: boolean): void {
    this.hasFigures = hasFigures;
    this.setViewHeadings(hasFigures);
    this.offerIfWhole();
  }

  /** Summaries, tips, ranks and charts load on their own. Nothing is sent or printed while one is missing. */
  private offerIfWhole(): void {
    const isWhole =
      this.hasFigures &&
      findAll(this.root, '.loading-line, .loading-failure').every((el) => el.closest('.screen-only'));
    toggle(this.root.querySelector(`.${this.id()}-btn-reports`), isWhole);
  }

  /** The heading in place of the controls. Answers how to undo that. */
  private setViewReport(): () => void {
    const heading = this.part('report-heading');
    const screenOnly = [...findAll(this.root, '.screen-only:not(.display-none)'), document.getElementById('app-title')];
    hide(...screenOnly);
    show(heading);
    return () => {
      show(...screenOnly);
      hide(heading);
    };
  }

  private setViewDoctors(given: Doctor | undefined, onSettled: () => void): void {
    const onDoctor = (_: null, doctor: Doctor) => {
      this.filters.doctor = doctor;
      onSettled();
    };
    const select = {
      elId: this.part('attdoctor'),
      val: given?.practice_id ? contactOf(given) : undefined,
      label: true,
      offersAll: true,
      immReturn: true,
    } as const;
    controller('PracticeContact').handleSetViewSelect(select, onDoctor, onSettled);
  }

  private setViewLocations(onSettled: () => void): void {
    const host = this.part('claimslocation');
    controller('PracticeLocation').handleSetViewSelect(
      host,
      main.location,
      true,
      (error, value, chosen, action) => {
        if (error) return;
        if (action !== 'all') {
          this.filters.location = chosen?.pos_location;
          return showChoice(document.getElementById('userbar-meta-location'), value, this.setsCurrentLocation);
        }
        find(host, 'option').textContent = wording('%stringz_pos_alllocations%');
        this.filters.location = chosen.find(({ pos_id }) => isSameId(pos_id, main.location))?.pos_location;
        controller('PosList').cache.cbSelectMenuHook = (_, menuValue, location) => {
          this.filters.location = location?.pos_location;
          showChoice(host, menuValue);
        };
        onSettled();
      },
      onSettled,
    );
  }
}

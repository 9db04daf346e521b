import { find, findAll, hide, setSwitch, toggle } from '../../toolkit';
import { Controller, controller, newController, Store, utils, wrapped } from '../../utils';
import { views } from '../../views';
import { LineSwitches } from './lineSwitches';
import { type Line, type LinedBill, priceLine } from './lines';
import { isClaim } from './payer';
import { type Entry, hasTeeth, surfacesOf, teethOf, withEntry } from './teeth';

const DIALOG_ID = 'dentalmetanew-lightbox';

/** The dialog that puts teeth and surfaces on newly picked procedures. Only Save hands the lines back. */
export class DentalMetaNew extends Controller {
  private opened?: { dialog: HTMLElement; cb(error: null, lines: Line[]): void };
  private privateBill = false;
  private lines: Line[] = [];
  /** Each line has its own: two fillings of one code are in two teeth. */
  private readonly switches = new LineSwitches((line) => line);
  /** The teeth and surfaces chosen since the last Apply, on either chart. */
  private pending: Entry = {};

  handleSetView({ lines, bill }: { lines: Line[]; bill: LinedBill }, cb: (error: null, lines: Line[]) => void): void {
    const markup = wrapped(views.DentalMetaNew);
    this.opened = { dialog: controller('Lightbox').setViewFullscreen(markup, DIALOG_ID), cb };
    this.privateBill = !isClaim(bill);
    this.startAfresh(lines);
  }

  handleDoUpdateChartSwitch({ checked }: HTMLInputElement): void {
    toggle(this.part('#dentalmetanew-primary'), checked);
    toggle(this.part('#dentalmetanew-permanent'), !checked);
  }

  handleDoUpdateLocationSwitch({ id, checked }: HTMLInputElement): void {
    this.choose(id, checked);
  }

  handleDoUpdateSelectAllUi({ checked }: HTMLInputElement): void {
    this.switchLines(this.lines, checked);
  }

  handleDoApplyDentalMetaNewUi(): void {
    const checks = [
      { fails: () => !this.hasLine, fields: [], key: '%stringz_validation_toothbutnoproc%' },
      { fails: () => !this.hasChoice, fields: [], key: '%stringz_validation_procbutnotoohmeta%' },
    ];
    const message = this.part('#dentalmetanew-validation');
    // It stands between the chart and the lines, far above the buttons of a phone.
    if (!utils.validation.passesChecks(null, message, checks)) return message.scrollIntoView?.({ block: 'nearest' });
    const entry = Store.sterilize('DentalMeta', this.pending);
    this.startAfresh(this.lines.map((line) => (this.isMeant(line) ? withEntry(line, entry) : line)));
    this.part('#dentalmetanew-controls-save button').focus();
  }

  /** The quantities that Apply has set stay. */
  handleDoRevertDentalMetaNewUi(): void {
    this.startAfresh(this.lines.map((line) => ({ ...line, bill_item_dental_meta: undefined })));
  }

  /** What is chosen is saved too, since the user sees it on the chart. If it cannot be applied, the dialog stays. */
  handleDoSaveDentalMetaNewUi(): void {
    if (this.hasChoice) this.handleDoApplyDentalMetaNewUi();
    if (this.hasChoice) return;
    this.handleGoBack();
    this.opened?.cb(
      null,
      this.lines.map((line) => priceLine(line, this.privateBill)),
    );
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen(DIALOG_ID);
  }

  /** A single line needs no switch to get its first teeth. */
  private readonly isMeant = (line: Line): boolean =>
    this.switches.isOn(line) || (this.lines.length === 1 && !hasTeeth(line));

  private get hasLine(): boolean {
    return this.lines.some(this.isMeant);
  }

  private get hasChoice(): boolean {
    return teethOf(this.pending).length + surfacesOf(this.pending).length > 0;
  }

  /** Shows the lines with nothing chosen and no line switched on. */
  private startAfresh(lines: Line[]): void {
    this.lines = lines;
    this.pending = {};
    const chart = newController('DentalChart');
    const onTooth = (tooth: number, selected: boolean) => this.choose(`dental_meta_tooth_${tooth}`, selected);
    chart.setViewPermanent({ el: this.part('#dentalmetanew-permanent') }, onTooth);
    chart.setViewPrimary({ el: this.part('#dentalmetanew-primary') }, onTooth);
    for (const surface of findAll<HTMLInputElement>(this.part('.dental-surfaces'), 'input')) setSwitch(surface, false);
    hide(this.part('#dentalmetanew-validation'));
    this.switchLines(lines, false);
  }

  private choose(field: string, isChosen: boolean): void {
    this.pending = { ...this.pending, [field]: isChosen || undefined };
    this.offerApply();
  }

  private switchLines(changed: Line[], isOn: boolean): void {
    const { lines, privateBill, switches } = this;
    switches.set(changed, isOn);
    setSwitch(this.part<HTMLInputElement>('#dentalmetanew-selectall input'), lines.every(switches.isOn));
    controller('BillItemList').setViewListSelect(
      { el: this.part('#dentalmetanew-procedure'), lines, privateBill, isOn: switches.isOn },
      (_, line, checked) => this.switchLines([line], checked),
    );
    this.offerApply();
  }

  private offerApply(): void {
    toggle(this.part('#dentalmetanew-controls-apply'), this.hasLine && this.hasChoice);
  }

  private part<E extends HTMLElement>(selector: string): E {
    return find<E>(this.opened?.dialog ?? document, selector);
  }
}

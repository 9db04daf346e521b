import type { Data } from '../../models';
import { find, setSelect } from '../../toolkit';
import { bound, Controller, controller, draw, fill } from '../../utils';
import { views } from '../../views';
import { billTypeMedical, billTypeNamed, billTypePrivate, billTypeWca, nameOfType } from './payer';

type Type = Data<'BillType'>;
type Answer = (error: null, type: Type) => void;

const DIALOG_ID = 'billtype-lightbox';

/** The two ways of choosing who is billed: a pair of buttons, and the capture screen's select. */
export class BillType extends Controller {
  readonly stringDescription = '%stringz_billtype_description%';
  readonly billTypeMedical = billTypeMedical;
  readonly billTypePrivate = billTypePrivate;
  readonly billTypeWca = billTypeWca;
  cache: { el?: HTMLElement; cb?: Answer } = {};

  /** Without `el`, the buttons stand in a dialog. */
  handleSetView({ el, patient = '' }: { el?: HTMLElement; patient?: string }, cb: Answer): void {
    this.cache = { el, cb };
    const content = bound(views.BillType.content, { tmp_patient: patient });
    if (el) draw(el, content);
    else controller('Lightbox').setViewFullscreen(content, DIALOG_ID);
  }

  handleDoSelectBillType(name: string): void {
    if (!this.cache.el) controller('Lightbox').removeViewFullscreen(DIALOG_ID);
    this.cache.cb?.(null, billTypeNamed(name));
  }

  /** Answers at once with the type shown, and at every change. `iod` offers the claim for an injury on duty. */
  setViewSwitch({ el, billType, iod }: { el: HTMLElement; billType?: Type; iod?: boolean }, cb: Answer): void {
    this.cache = { el, cb };
    const name = nameOfType(billType);
    const { contentSelect, contentWca } = views.BillType;
    draw(el, fill(contentSelect, { 'billtype-wca': iod || name === 'wca' ? contentWca : '' }));
    setSelect(find<HTMLSelectElement>(el, 'select'), name, { notify: true });
  }

  handleDoUpdateBillType(select: HTMLSelectElement): void {
    this.cache.cb?.(null, billTypeNamed(select.value));
  }
}

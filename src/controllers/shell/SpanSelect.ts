import type { Callback } from '../../models';
import { boundRows, Controller, draw, fill } from '../../utils';
import { views } from '../../views';

interface Span {
  label: string;
}

interface SpanArguments {
  el: HTMLElement;
  elId?: string;
  /** The key of the prompt. */
  elDes?: string;
}

const SPANS: readonly Span[] = ['10', '20', '30', '40', '50'].map((label) => ({ label }));

/** The select with which a ranking report chooses how far down to show. */
export class SpanSelect extends Controller {
  cache: { cb?: Callback<Span> } = {};

  /** Choosing the prompt calls back with nothing. */
  setViewTopFifty({ el, elId, elDes }: SpanArguments, cb: Callback<Span>): void {
    this.cache = { cb };
    const frame = fill(views.List.selectFunct, {
      'select-function': 'SpanSelect.handleDoSelectSpanSelect',
      'select-id': elId || 'spanselect',
      string_btn_select: elDes || '%stringz_spanselect_span%',
    });
    const options = SPANS.map(({ label }, position) => ({ tmp_label: label, tmp_value: position, tmp_class: '' }));
    draw(el, boundRows(options, views.List.selectItem, frame));
  }

  handleDoSelectSpanSelect(select: HTMLSelectElement): void {
    this.cache.cb?.(null, SPANS[Number.parseInt(select.value, 10)] ?? null);
  }
}

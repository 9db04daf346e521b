/*
 * Offers a set of locations in four forms, each with its own answer to the caller. The table opens
 * a row's option menu through Pos, the two single selects answer with the value and the location,
 * and the multiple select answers with the picks. The selects share their id, handler and wording
 * through options, while the functions from core/choices do the drawing.
 */
import type { Data } from '../../models';
import { Controller, controller, wording } from '../../utils';
import { views } from '../../views';
import { answerRow, answerSelect, drawMultiSelect, drawSelect, drawTable } from '../core/choices';
import type { RemovalCallback } from '../core/panes';
import type { LocationCallback } from '../shell/main';

type Location = Data<'Pos'>;

interface LocationList {
  el: HTMLElement;
  posListResults: Location[];
  chosen?: Location | null;
  label?: boolean;
}

const options = {
  id: 'pos-select',
  handler: 'PosList.handleDoSelectPosListSelect',
  // Only null or undefined brings the replacement wording; an empty pos_location stands as it is.
  textOf: (location: Location) => location.pos_location ?? wording('%stringz_app_nolongerlisted%'),
} as const;

/**
 * The callback's first argument is the error, which is null here since the choice is made among
 * rows already at hand.
 */
function drawSingle(template: string, { el, posListResults, chosen, label }: LocationList, cb: LocationCallback): void {
  const drawing = { ...options, template, rows: posListResults, chosen, showLabel: label };
  drawSelect(el, { ...drawing, idOf: (location) => location.pos_id }, (value, location) => cb(null, value, location));
}

/** The ways in which locations are listed: a table, a select, the user bar's menu and a select of several. */
export class PosList extends Controller {
  /** The hook lets the current screen's own select follow the menu. Every screen change clears it. */
  cache: { cbSelectMenuHook?: LocationCallback | null } = {};

  readonly handleDoSelectPosListAction = answerRow;
  readonly handleDoSelectPosListSelect = answerSelect;

  setViewTable({ el, posListResults: rows }: LocationList, cb: RemovalCallback<Location>): void {
    const { listItemTableRemove: item, listHeadingsTableRemove: headings } = views.PosList;
    const displayOf = (row: Location, i: number) => ({ tmp_pos_array_index: i, tmp_pos_location: row.pos_location });
    drawTable(el, { rows, item, headings, displayOf }, (row) => controller('Pos').setViewOptionMenu(row, cb));
  }

  setViewSelect(select: LocationList, cb: LocationCallback): void {
    drawSingle(views.PosList.selectFunct, select, cb);
  }

  setViewSelectMenu(select: LocationList, cb: LocationCallback): void {
    // The caller is answered before the hook, and the hook is looked up at each choice, so one set
    // after the menu was drawn is still called.
    drawSingle(views.PosList.selectFunctMenu, select, (...answer) => {
      cb(...answer);
      this.cache.cbSelectMenuHook?.(...answer);
    });
  }

  setViewSelectMulti(
    { el, posListResults: rows, chosen }: LocationList,
    cb: (error: null, picks: Location[]) => void,
  ): void {
    const drawing = { ...options, rows, chosen, label: '%stringz_bill_pos%', outputId: 'pos-output' };
    drawMultiSelect(el, drawing, (picks) => cb(null, picks));
  }
}

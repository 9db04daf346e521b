/*
 * Draws the plans with their switches and later finds the rows in which one was moved. Drawing
 * caches each row beside its list item, and the reading compares the two. Both use `isOn`, so a
 * row nobody touched does not count as changed, whether its flag came as a boolean, as text or not
 * at all.
 */
import type { schemeScriptZero } from '../../models/codes/settings';
import type { Values } from '../../models/fields';
import { find, findAll, setSwitch } from '../../toolkit';
import { Controller, drawList, fill, isFalse, shownIf } from '../../utils';
import { views } from '../../views';

type SchemeRow = Values<typeof schemeScriptZero>;

const FLAGS = ['script_zero_display', 'script_zero_calculate'] as const;

/** A scheme without a setting shows its prices, and a server may send a flag as a text. */
const isOn = (row: SchemeRow, flag: (typeof FLAGS)[number]) => !isFalse(row.medical_scheme_script_zero?.[flag]);

/**
 * The same ids recur in each row, so a switch is looked up inside its own item.
 */
const switchOf = (item: HTMLElement, flag: string) => find<HTMLInputElement>(item, `[id="${flag}"]`);

/** The plans under their administrators, each with its two switches. */
export class SchemeScriptZero extends Controller {
  cache: { drawn: { row: SchemeRow; item: HTMLElement }[] } = { drawn: [] };

  setViewList({ el, data }: { el: HTMLElement; data: readonly SchemeRow[] }): void {
    // Brings the plans of one administrator together. `toSorted` returns a new array, so the
    // caller's keeps its order.
    const rows = data.toSorted((a, b) => Number(a.medical_scheme_admin_id) - Number(b.medical_scheme_admin_id));
    // The administrator's name shows where it differs from the row before: for A, A, B on the
    // first and third rows.
    drawList(el, {
      rows: rows.map((row, i) => ({
        tmp_show_medical_scheme_admin_name: shownIf(row.medical_scheme_admin !== rows[i - 1]?.medical_scheme_admin),
        tmp_medical_scheme_admin_name: row.medical_scheme_admin,
        tmp_medical_scheme_name: row.medical_scheme_plan,
      })),
      item: fill(views.SchemeScriptZero.listItem, { tmp_medical_scheme_script_zero: views.ScriptZero.form }),
    });

    const items = findAll(el, '.scheme-script-zero');
    this.cache.drawn = rows.flatMap((row, i) => (items[i] ? { row, item: items[i] } : []));
    for (const { row, item } of this.cache.drawn) {
      for (const flag of FLAGS) setSwitch(switchOf(item, flag), isOn(row, flag));
    }
  }

  /** The rows of which a switch was moved, each with the positions of both. */
  getSchemeScriptZeroUi(): SchemeRow[] {
    // Both flags are written even if one moved. A plan without a setting starts with both switches
    // on, so turning one off yields one false and one true.
    return this.cache.drawn
      .filter(({ row, item }) => FLAGS.some((flag) => switchOf(item, flag).checked !== isOn(row, flag)))
      .map(({ row, item }) => ({
        ...row,
        medical_scheme_script_zero: {
          ...row.medical_scheme_script_zero,
          ...Object.fromEntries(FLAGS.map((flag) => [flag, switchOf(item, flag).checked])),
        },
      }));
  }
}

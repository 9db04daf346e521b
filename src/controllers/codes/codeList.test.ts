/*
 * Draws the code lists into elements of the page and checks what they show and what a click hands
 * over. A bill opened with `openBill` supplies the settings that the layouts read while they draw,
 * so it has to be open before the drawing call. Full searches and palette tables answer through a
 * callback given with the rows. Live results instead call a named operation, for which a small
 * controller is registered here.
 */
import { describe, expect, test, vi } from 'vitest';
import type { MaterialRow, MedicineRow } from '../../models/codes/records';
import { click, host, texts } from '../../test/page';
import { type Action, Controller, controller, defineControllers } from '../../utils';
import { openBill } from '../bills/billInProgress';

class Host extends Controller {
  handleDoPick = vi.fn();
}

defineControllers({ Host });

/**
 * Has the same form as the `click` of a drawing, the controller's name and then its method, so it
 * must follow any renaming of either.
 */
const cb = 'Host.handleDoPick' as Action;

/**
 * A new object on each call, so a row that has been drawn can be compared with an untouched one.
 * An explicit undefined in `more` also replaces the default.
 */
const medicine = (more?: MedicineRow): MedicineRow => ({
  medicine_name: 'Amoxicillin',
  medicine_volume: 30,
  medicine_cost: 2,
  medicine_retail: 2.5,
  ...more,
});
/**
 * The tag in the name shows whether names are drawn as text: as markup it would vanish from the
 * cell.
 */
const material = (): MaterialRow => ({ material_code: '555', material_name: '<b>Gauze', material_cost: 4 });

const prices = (el: Element) => texts('[data-click] > .cell-number', el);

describe('prices', () => {
  test('a procedure or medicine without a retail price shows its cost; a material shows both, under its code', () => {
    const [procedures, medicines, materials] = [host(), host(), host()];
    // A price, none, and a zero given as text: the last two both fall back to the cost of 2.00.
    const retail = [2.5, undefined, '0.00'];
    const procedureListResults = retail.map((procedure_retail) => ({ procedure_cost: '2.00', procedure_retail }));
    const medicineListResults = retail.map((medicine_retail) => medicine({ medicine_retail }));
    controller('ProcedureList').setViewTable({ el: procedures, procedureListResults }, vi.fn());
    controller('MedicineList').setViewTable({ el: medicines, medicineListResults }, vi.fn());
    controller('MaterialList').setViewTable({ el: materials, materialListResults: [material()] }, vi.fn());
    expect(prices(procedures)).toEqual(['R2.50', 'R2.00', 'R2.00']);
    expect(prices(medicines)).toEqual(['R2.50', 'R2.00', 'R2.00']);
    expect(texts('[data-click] .cell', materials)).toEqual(['', '0201 - 555', '<b>Gauze', 'R4.00', 'R0.00']);
  });

  test('skipPricing hides the prices of medicines, and their heading, in every layout', () => {
    openBill({}).showsSep = true;
    const list = controller('MedicineList');
    // Tables and full searches read `medicineListResults`, live results read `data`, so both are
    // given. Each call makes its own host, which leaves all four drawings on the page for the one
    // check at the end.
    const options = () => ({ el: host(), medicineListResults: [medicine()], data: [medicine()], skipPricing: true });
    list.setViewTable(options(), vi.fn());
    list.setViewTable({ ...options(), remove: true }, vi.fn());
    list.setViewButton(options(), vi.fn());
    list.setViewResult({ ...options(), cb });
    expect(texts('.cell').join()).not.toMatch(/Price|R\d/);
  });
});

test('what a code lacks shows as nothing', () => {
  const el = host();
  // With only a code in the row, every other field must come from the blank record, or its
  // placeholder would remain with its percent signs.
  controller('DiagnosisList').setViewListDisabled(el, [{ diagnosis_code: 'I10' }]);
  expect(el.innerHTML).not.toContain('%');
});

describe('the settings of the bill being captured', () => {
  test.each([
    [true, 'R0.00'],
    [false, 'R2.50'],
    [undefined, 'R2.50'],
  ])(
    'script zero %j shows %s, except in full searches, and leaves the rows as they are',
    (bill_new_script_zero, shown) => {
      openBill({ bill_new_script_zero });
      const [table, live, full, row] = [host(), host(), host(), medicine()];
      const list = controller('MedicineList');
      list.setViewTable({ el: table, medicineListResults: [row] }, vi.fn());
      list.setViewResult({ el: live, data: [row], cb });
      // This layout passes no script zero on, so the retail price of 2.50 stays even when the bill
      // has it set.
      list.setViewButton({ el: full, medicineListResults: [row] }, vi.fn());
      expect([table, live, full].flatMap(prices)).toEqual([shown, shown, 'R2.50']);
      expect(row).toEqual(medicine());
    },
  );

  test.each([true, false])('single exit prices %j concerns materials and medicines only', (applies) => {
    openBill({ bill_new_script_zero: true }).showsSep = applies;
    const els = [host(), host(), host()] as const;
    controller('MedicineList').setViewResult({ el: els[0], data: [medicine()], cb });
    controller('MaterialList').setViewResult({ el: els[1], data: [material()], cb });
    controller('ProcedureList').setViewResult({ el: els[2], data: [{ procedure_cost: 7 }], cb });
    expect(els.map((el) => !!el.querySelector('[data-label="SEP"]'))).toEqual([applies, applies, false]);
    expect([prices(els[1]), prices(els[2])]).toEqual([['R0.00', 'R0.00'], ['R7.00']]);
  });
});

test('a live result calls the named operation with its index', () => {
  const { handleDoPick } = new Host();
  controller('MedicineList').setViewResult({ el: host(), data: [medicine(), medicine({ medicine_name: 'Zinc' })], cb });
  click('Zinc');
  // The index is counted from zero and arrives as text, so the second row gives '1'.
  expect(handleDoPick).toHaveBeenCalledExactlyOnceWith('1', expect.any(HTMLElement));
});

test('rows that were there before others were appended still hand over their own code', () => {
  const [el, onPick, first, second] = [host(), vi.fn(), medicine(), medicine({ medicine_name: 'Zinc' })];
  controller('MedicineList').setViewButton({ el, medicineListResults: [first] }, onPick);
  // Both drawings count from zero, so both rows have index 0. Only the link from each element to
  // its row and callback tells them apart.
  controller('MedicineList').setViewButton({ el, medicineListResults: [second], append: true }, onPick);
  click('Amoxicillin');
  click('Zinc');
  expect(onPick.mock.calls).toEqual([
    [null, first],
    [null, second],
  ]);
});

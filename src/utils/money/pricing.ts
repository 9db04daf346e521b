/** Prices a code or a bill item in place: its value, quantity and total, and who pays. */
import { controller } from '../registry';
import { type Prefixed, readField, writeFields } from './prefixed';
import { type Amount, sortOutRounding, toNumber } from './rounding';

export type PricedLine<P extends string> = Partial<
  Prefixed<P, 'cost' | 'retail' | 'value' | 'qty' | 'total' | 'scheme_liable' | 'patient_liable'>
>;

/** The field that the user has just edited, if any. */
type Edited = 'qty' | 'value' | '' | null | undefined;

/** The text "0.00" is not empty: a line that was priced at nothing keeps that price. */
function isEmpty(amount: Amount): boolean {
  return typeof amount === 'string' ? amount.trim() === '' : !amount;
}

/** Gives the line a retail price and a quantity where it has none, or one of 0, and answers what pricing starts from. */
function prepare(prefix: string, edited: Edited, line: object): { retail: Amount; value: Amount; qty: number } {
  const field = (name: string) => readField(line, prefix, name);
  if (!toNumber(field('retail'))) writeFields(line, prefix, { retail: field('cost') });
  if (!toNumber(field('qty'))) writeFields(line, prefix, { qty: 1 });
  return {
    retail: field('retail'),
    value: !edited && isEmpty(field('value')) ? field('retail') : field('value'),
    qty: toNumber(field('qty')),
  };
}

/** Whether the value is the tariff price cut off after two decimals, as 100.45 is of 100.4523. */
function isCutTariff(value: Amount, retail: Amount): boolean {
  const cut = (amount: Amount) => /^[^.]*\.\d\d?/.exec(String(amount).trim())?.[0];
  return cut(retail) !== undefined && cut(retail) === cut(value);
}

function writeAsTexts(line: object, prefix: string): void {
  for (const name of ['value', 'scheme_liable', 'patient_liable']) {
    writeFields(line, prefix, { [name]: sortOutRounding(readField(line, prefix, name)) });
  }
}

/** The scheme pays up to the tariff, the patient whatever lies above it. */
export function calculateBilling<P extends string, L extends PricedLine<P>>(
  prefix: P,
  edited: Edited,
  line: L,
): L & PricedLine<P> {
  const { retail, value, qty } = prepare(prefix, edited, line);
  const total = toNumber(value) * qty;
  const scheme = Math.min(total, toNumber(retail) * qty);
  writeFields(line, prefix, { value, total, scheme_liable: scheme, patient_liable: total - scheme });
  writeAsTexts(line, prefix);
  return line;
}

/**
 * The whole amount goes to the patient of a private bill, else to the scheme. When the line holds modifiers under
 * `modifierField` they are applied: in full, or as a row of the item list shows them (`display`).
 */
export function calculateBillingSkipPatLiab<P extends string, L extends PricedLine<P>>(
  prefix: P,
  edited: Edited,
  line: L,
  isPrivate?: boolean | null,
  modifierField?: string | null,
  display = false,
): L & PricedLine<P> {
  const { retail, value: billed, qty } = prepare(prefix, edited, line);
  const value = isCutTariff(billed, retail) ? retail : billed;
  const total = toNumber(value) * qty;
  writeFields(line, prefix, {
    value,
    total,
    scheme_liable: isPrivate ? 0 : total,
    patient_liable: isPrivate ? total : 0,
  });
  if (modifierField && Reflect.get(line, modifierField)) {
    controller('Modifier').handleApplyModifier(line as object, isPrivate, display);
  }
  writeAsTexts(line, prefix);
  return line;
}

/*
 * Pins how a payment and a journal are set against the open shares of a scheme and a patient. The
 * first two tests call `allocate` directly, with chosen rows and then with a grid of amounts whose
 * cents must add up. The others go through `calculatePaying`, which reads a line's prefixed
 * fields, has `allocate` split them and writes the results back to the same line.
 */
import { expect, it } from 'vitest';
import { allocate } from '../../models/money/allocation';
import { calculatePaying } from './allocation';

// A scheme that pays 80 of its 100 leaves the missing 20 to the patient, who then owes 70, while a
// scheme payment of 0.5 moves nothing across. What exceeds both shares is cut: 200 against 150
// becomes 150.00.
it.each([
  // payer, open scheme and patient shares, paid, journal → remaining shares, paid, journal
  ['scheme', 100, 50, 80, 0, ['0.00', '70.00', 80, 0]],
  ['scheme', 100, 50, 1, 0, ['0.00', '149.00', 1, 0]],
  ['scheme', 100, 50, 0.5, 0, ['99.50', 50, 0.5, 0]],
  ['scheme', 100, 50, 130, 0, ['0.00', '20.00', 130, 0]],
  ['scheme', 100, 50, 200, 0, ['0.00', '0.00', '150.00', 0]],
  ['scheme', 0.6, 0.2, 200, 0, [0, 0, '0.80', 0]],
  ['patient', 100, 50, 200, 0, [0, 0, '150.00', 0]],
  ['patient', 100, 50, 30, 0, [100, '20.00', 30, 0]],
  ['patient', 100, 50, 50, 0, ['100.00', 0, 50, 0]],
  ['scheme', 100, 50, 80, 30, ['0.00', '40.00', 80, 30]],
  ['scheme', 100, 50, 0, 30, ['70.00', 50, 0, 30]],
  ['scheme', 100, 50, '0.00', 30, ['100.00', '20.00', '0.00', 30]],
  ['scheme', 100, 50, undefined, 120, [0, '30.00', undefined, 120]],
  ['patient', 100, 50, undefined, 50, [100, '0.00', undefined, 50]],
  ['patient', 100, 50, 30, 500, [0, 0, 30, '120.00']],
  ['patient', 100, 50, 150, 25, [0, 0, '150.00', 25]],
  ['patient', 100, 50, 30, -5, [100, '20.00', 30, -5]],
  ['scheme', 153.8474, 223.8055, 377.65, 0, ['0.00', '0.00', '377.65', 0]],
  ['scheme', 153.8474, 223.8055, undefined, 377.65, [0, 0, undefined, '377.65']],
  ['scheme', 9.999, 5, undefined, 10, ['0.00', 5, undefined, 10]],
  // Residues of binary fractions are not money.
  ['patient', 0.2, 0.1, 0.3, 0, [0, 0, '0.30', 0]],
  ['patient', 5, 0.1 + 0.2, 0.3, 0, ['5.00', 0, 0.3, 0]],
  ['patient', 5, 0.3, undefined, 0.1 + 0.2, [5, '0.00', undefined, 0.1 + 0.2]],
  ['patient', 0, 0.1 + 0.2 - 0.3, undefined, 9, [0, 0, undefined, 9]],
] as const)('%s, owing %j and %j, pays %j with a journal of %j', (payer, scheme, patient, paid, journal, expected) => {
  // Freezing makes a write to the argument throw, so each row also shows that the input is left
  // alone.
  const rest = allocate(Object.freeze({ scheme, patient, paid, journal }), payer);
  // `toEqual` tells 0 from '0.00', so a row also fixes whether an amount comes back as a number or
  // a text.
  expect([rest.scheme, rest.patient, rest.paid, rest.journal]).toEqual(expected);
});

it('never makes or loses a cent', () => {
  const amounts = [0, 0.01, 0.1, 0.2, 0.3, 0.99, 1, 1.1, 4.35, 8.2, 19.99, 33.33, 1234.56];
  const pairs = amounts.flatMap((a) => amounts.map((b) => [a, b] as const));
  // Rounds because 4.35 * 100 falls just short of 435.
  const cents = (amount: unknown) => Math.round(Number(amount) * 100);
  const faults = (['scheme', 'patient'] as const).flatMap((payer) =>
    pairs.flatMap(([scheme, patient]) =>
      pairs.flatMap(([paid, journal]) => {
        const rest = allocate({ scheme, patient, paid, journal }, payer);
        const open = cents(scheme) + cents(patient);
        const afterPayment = Math.max(0, open - cents(paid));
        // A journal is cut to what the payment leaves open, but stays as entered when nothing is
        // left.
        const written = afterPayment ? Math.min(cents(journal), afterPayment) : cents(journal);
        // The sum of the shares would miss a negative one beside one too large by as much, hence
        // the search for a minus sign.
        const sound =
          cents(rest.paid) === open - afterPayment &&
          cents(rest.journal) === written &&
          cents(rest.scheme) + cents(rest.patient) === Math.max(0, afterPayment - written) &&
          !`${rest.scheme}${rest.patient}`.includes('-');
        return sound ? [] : { payer, scheme, patient, paid, journal, rest };
      }),
    ),
  );
  expect(faults.slice(0, 3)).toEqual([]);
});

const owing = { pay_item_scheme_liable: 100, pay_item_patient_liable: 50 };

it('starts a fresh line at its own shares and allocates nothing unasked', () => {
  const line = { ...owing, pay_item_total: 80, pay_item_total_journal: 5 };
  expect(calculatePaying('pay_item', '', { ...line }, false)).toEqual({
    ...line,
    tmp_pay_item_scheme_liable: 100,
    tmp_pay_item_patient_liable: 50,
  });
});

it('starts afresh after each edit, and writes cut amounts back', () => {
  const line = { ...owing, pay_item_total: 200, pay_item_total_journal: 0 };
  expect(calculatePaying('pay_item', 'total', line, false, 'total_journal').pay_item_total).toBe('150.00');
  Object.assign(line, { pay_item_total: 80, pay_item_total_journal: 99 });
  // The 80 leaves 70 of the full 150, and the journal of 99 is cut to that. Going on from the
  // first call's result would have left nothing open.
  expect(calculatePaying('pay_item', 'total', line, false, 'total_journal')).toEqual({
    ...owing,
    pay_item_total: 80,
    pay_item_total_journal: '70.00',
    tmp_pay_item_scheme_liable: 0,
    tmp_pay_item_patient_liable: 0,
  });
});

it('takes a payment as private unless told otherwise', () => {
  const line = calculatePaying('pay_item', 'total', { ...owing, pay_item_total: 30 });
  expect([line.tmp_pay_item_scheme_liable, line.tmp_pay_item_patient_liable]).toEqual([100, '20.00']);
});

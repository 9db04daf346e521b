const DENTAL = ['054', '54', '062', '62', '087', '87', '095', '95'];

/** Whether a `practice_discipline_code` is one that bills from the dental tariff. */
export function isDentalDiscipline(code: string | undefined): boolean {
  return code !== undefined && DENTAL.includes(code);
}

const AUXILIARY = [
  8, 9, 37, 39, 66, 67, 68, 69, 72, 74, 75, 80, 81, 82, 83, 84, 85, 86, 88, 89, 90, 91, 101, 102, 103, 105, 107, 108,
  109,
];
const SOMETIMES_AUXILIARY = [8, 81, 88];

/** Whether the code, written with two or three digits, is that of an auxiliary profession. */
export function isAuxiliaryDiscipline(code: string | undefined, excludeSome: boolean): boolean {
  if (!/^\d{2,3}$/.test(code ?? '')) return false;
  return AUXILIARY.includes(Number(code)) && !(excludeSome && SOMETIMES_AUXILIARY.includes(Number(code)));
}

const DENTAL = ['054', '54', '062', '62', '087', '87', '095', '95'];

/** Whether a `practice_discipline_code` is one that bills from the dental tariff. */
export function isDentalDiscipline(code: string | undefined): boolean {
  return code !== undefined && DENTAL.includes(code);
}

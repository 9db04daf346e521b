/** The rules of dependant codes and the main member, and the controls that show the two. */
import type { Data } from '../../models';
import { setSelectKeeping, setSwitch } from '../../toolkit';

export type Cover = Pick<
  Data<'MedicalSchemeDependent'>,
  'medical_scheme_dependent_code' | 'medical_scheme_dependent_main'
>;

export const CODE = 'medical_scheme_dependent_code';
export const MAIN = 'medical_scheme_dependent_main';

export const isMain = (person: Cover): boolean => person[MAIN] === true;

/** The flag as it was stored, which may also be 1. */
export const isStoredMain = (person: Cover): boolean => Number(person[MAIN]) === 1;

const codeOf = (person: Cover) => (person[CODE] === 'Default' ? '' : (person[CODE]?.trim() ?? ''));

export const isCodeMissing = (people: readonly Cover[]): boolean => !people.every(codeOf);

/** Codes are texts: "1" and "01" differ. */
export function isCodeRepeated(people: readonly Cover[]): boolean {
  const codes = people.map(codeOf).filter(Boolean);
  return new Set(codes).size < codes.length;
}

/** Sets those of the two controls that `el` holds. */
export function setViewCover(el: Element, person: Cover): void {
  const select = el.querySelector<HTMLSelectElement>(`[id="${CODE}"]`);
  if (select) setSelectKeeping(select, codeOf(person));
  const mainSwitch = el.querySelector<HTMLInputElement>(`[id="${MAIN}"]`);
  if (mainSwitch) setSwitch(mainSwitch, !!person[MAIN]);
}

/** Turns off the other switches of the same id in `root`, if this one is on. */
export function keepExclusive(root: ParentNode, control: HTMLInputElement): void {
  if (!control.checked) return;
  for (const other of root.querySelectorAll<HTMLInputElement>(`[id="${control.id}"]`)) {
    if (other !== control) setSwitch(other, false);
  }
}

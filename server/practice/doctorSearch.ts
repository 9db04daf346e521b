import { type Feature, onGet } from '../frame/feature';
import { doctorRegister } from '../seed/doctorRegister';

/** Longer than other pages, because the search dialog shows only the first. */
const MOST_SHOWN = 50;

/** In lower case and without accents, so that "renee" finds Renée. */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();

function holdsEveryWord(text: string | undefined, words = ''): boolean {
  return plain(words)
    .split(/[\s.,]+/)
    .every((word) => plain(text ?? '').includes(word));
}

export const doctorSearch: Feature = {
  handlers: [
    onGet('PracticeSearch', 'dashboard', (search) => {
      const found = doctorRegister.filter(
        ({ practice_name: name, practice_number: number, practice_hpcsa_number: mpNumber }) =>
          holdsEveryWord(`${name} ${number} ${mpNumber}`, search.practice_search_criteria) &&
          holdsEveryWord(name, search.practice_search_doctor_name) &&
          holdsEveryWord(number, search.practice_search_practice_number),
      );
      const offset = Math.max(0, search.practice_search_current_ctx ?? 0);
      return { practice_search_results: found.slice(offset, offset + MOST_SHOWN) };
    }),
  ],
};

import type { DependantPerson } from '../../src/models/membership/records';

/** How a pretended scheme differs from one that answers at once. */
export type SchemeHabit = 'slow' | 'unreachable' | 'remits';

interface DemoScheme {
  name: string;
  habit?: SchemeHabit;
  /** Pricing numbers by the plan's name. The last digit sets the tariff. */
  plans: Record<string, string>;
}

export const demoSchemes: DemoScheme[] = [
  {
    name: 'Baobab Health',
    habit: 'remits',
    plans: { 'Baobab Core': '1102', 'Baobab Family': '1105', 'Baobab Executive': '1109' },
  },
  { name: 'Fynbos Medical Fund', plans: { 'Fynbos Essential': '1201', 'Fynbos Complete': '1207' } },
  { name: 'Highveld Mutual', habit: 'slow', plans: { 'Highveld Hospital': '1303', 'Highveld Senior': '1306' } },
  { name: 'Karoo Care', habit: 'unreachable', plans: { 'Karoo Saver': '1404', 'Karoo Plus': '1408' } },
  { name: 'Marula Medical Aid', plans: { 'Marula Start': '1500', 'Marula Classic': '1504' } },
  { name: 'Tugela Workers Scheme', plans: { 'Tugela Basic': '1601', 'Tugela Standard': '1603' } },
];

interface DemoMembership {
  plan: string;
  number: string;
  /** The first names of the account's people whom the scheme does not cover. */
  uncovered?: string[];
}

const NDLOVUS = '902114736';
const MABENAS = '7300419';

/** By the first name of the account's holder, who is the main member. Dependant codes follow the account's order. */
export const demoMemberships: Record<string, DemoMembership> = {
  Themba: { plan: 'Baobab Family', number: NDLOVUS },
  Annelie: { plan: 'Highveld Senior', number: '55018822' },
  Lerato: { plan: 'Marula Classic', number: MABENAS, uncovered: ['Dorah'] },
  Solomon: { plan: 'Marula Start', number: 'TW448120' },
  Kavitha: { plan: 'Karoo Plus', number: '61207754' },
  Mandla: { plan: 'Baobab Core', number: '902377015' },
  Vusi: { plan: 'Fynbos Complete', number: '4410962' },
  Shireen: { plan: 'Fynbos Complete', number: '4402871' },
  Ruan: { plan: 'Baobab Executive', number: '902560248' },
};

/** By membership number: where a family check's answer is not simply the people whom the account says are covered. */
export const familyAnswers: Record<string, { newcomer?: DependantPerson; rejection?: string }> = {
  [NDLOVUS]: {
    newcomer: {
      person_title: 'MR',
      person_first_name: 'Sibusiso',
      person_last_name: 'Ndlovu',
      person_id_number: '2206035729087',
      person_dob: '2022-06-03',
      medical_scheme_dependent_code: '03',
    },
  },
  [MABENAS]: { rejection: 'The membership is suspended: contributions are in arrears.' },
};

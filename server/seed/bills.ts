/** Five months of both practices' books. Every date is a number of days before the first start. */

/** What became of a bill, so many days after its capture. */
export type Sequel = { after: number } & (
  | {
      /** In rand, set against the lines in their order; all that is open unless given. */
      amount?: number;
      paidBy: 'Cash' | 'Debit Card' | 'EFT' | 'scheme';
    }
  | { amount?: number; journal: 'Bad Debt' | 'Discount' }
  | { correctedTo: string }
  | { act: 'move to patient' | 'resubmit' | 'reverse' | 'delete' | 'archive' | 'never answer' }
);

export interface DemoBill {
  /** A first name of the demonstration accounts. A patient with cover is claimed for, unless the type says otherwise. */
  patient: string;
  age: number;
  type?: 'account' | 'wca';
  /** Of the service, when it is not the day of capture. */
  serviceAge?: number;
  diagnosis: string;
  /** Codes of any catalogue. A medicine comes as its pack. */
  codes: string[];
  /** The surname of a colleague; else the practice's own doctor attends. */
  doctor?: string;
  sequels?: Sequel[];
}

const AMOXICILLIN = '9423541';
const PARACETAMOL = '9599452';
const IBUPROFEN = '9554932';
const LORATADINE = '9783119';
const AMLODIPINE = '9282043';
const METFORMIN = '9185065';
const BANDAGE = '910034001';

const cold = { diagnosis: 'J06.9', codes: ['0190', AMOXICILLIN, PARACETAMOL] };
const pressure = { diagnosis: 'I10', codes: ['0190', '1232', AMLODIPINE] };
const diabetes = { diagnosis: 'E11.9', codes: ['0191', '4050', METFORMIN] };
const backache = { diagnosis: 'M54.5', codes: ['0190', IBUPROFEN] };
const bladder = { diagnosis: 'N39.0', codes: ['0190', '4188', AMOXICILLIN] };
const wound = { diagnosis: 'S61.0', codes: ['0190', '0300', BANDAGE] };
const consultation = { diagnosis: 'Z00.0', codes: ['0190'] };
const checkUp = { diagnosis: 'Z01.2', codes: ['8101', '8109', '8159'] };
const filling = { diagnosis: 'K02.1', codes: ['8107', '8145', '8367'] };
const crown = { diagnosis: 'K02.1', codes: ['8145', '8409', '9303', '9319'] };

/**
 * The bills that tests name, by what is special about each: `seededBill(db, 'twelveLines')` of `bills/demoBooks.ts`.
 * The Ndlovus have 23 bills, and Imraan Essop more than ten open lines. No Sithole has a bill.
 */
// biome-ignore format: one bill to a line
export const namedBills = {
  /** Settled by the scheme's remittance. */
  remitted: { patient: 'Themba', age: 41, ...pressure },
  /** Remitted but for its material, which the patient owes. */
  partlyRejected: { patient: 'Nokuthula', age: 12, ...wound },
  notYetRemitted: { patient: 'Ayanda', age: 2, ...cold },

  /** Processed and wholly unpaid, as is `twelveLines` on another account of the same scheme. */
  processed: { patient: 'Solomon', age: 6, ...diabetes },
  twelveLines: {
    patient: 'Lerato', age: 15, diagnosis: 'L02.9',
    codes: ['0191', '0202', '0206', '0255', '0300', '0301', '4050', '4188', AMOXICILLIN, PARACETAMOL, IBUPROFEN, LORATADINE],
  },
  /** These two share `sharedSchemePayment`, which left the patient a rest of the first. */
  partlyPaidClaim: { patient: 'Kabelo', age: 50, ...bladder, sequels: [{ after: 22, paidBy: 'Cash', amount: 50 }] },
  paidByScheme: { patient: 'Solomon', age: 52, ...backache },
  injuryOnDuty: { patient: 'Solomon', age: 58, type: 'wca', diagnosis: 'S61.0', codes: ['0191', '0300', PARACETAMOL] },
  rejected: { patient: 'Lerato', age: 8, ...cold, diagnosis: 'J06' },
  rejectedLongAgo: { patient: 'Jacobus', age: 67, ...diabetes, diagnosis: 'E11' },
  corrected: { patient: 'Kabelo', age: 95, ...cold, diagnosis: 'J06', sequels: [{ after: 1, correctedTo: 'J06.9' }] },
  reversed: { patient: 'Lerato', age: 80, ...backache, sequels: [{ after: 2, act: 'reverse' }] },

  /** Of the slow scheme. */
  unanswered: { patient: 'Annelie', age: 1, ...bladder, sequels: [{ after: 0, act: 'never answer' }] },
  processedSlowly: { patient: 'Jacobus', age: 17, ...pressure },
  moved: { patient: 'Annelie', age: 26, ...backache, sequels: [{ after: 9, act: 'move to patient' }] },

  /** Without a claim: the scheme was out of reach. */
  responsePending: { patient: 'Kavitha', age: 3, ...bladder },
  responsePendingLongAgo: { patient: 'Kavitha', age: 45, ...backache },
  responsePendingToday: { patient: 'Kavitha', age: 0, ...diabetes },

  /** One line of R540.00. */
  openPrivate: { patient: 'Imraan', age: 1, ...consultation },
  /** R200.00 on the first of its three lines. */
  partlyPaidPrivate: { patient: 'Megan', age: 20, ...bladder, sequels: [{ after: 0, paidBy: 'Cash', amount: 200 }] },
  paidToday: { patient: 'Megan', age: 0, ...pressure, sequels: [{ after: 0, paidBy: 'Debit Card' }] },
  backDated: { patient: 'Imraan', age: 10, serviceAge: 14, ...cold },
  writtenOff: { patient: 'Megan', age: 135, ...cold, sequels: [{ after: 100, journal: 'Bad Debt' }] },
  discounted: {
    patient: 'Megan', age: 48, ...wound,
    sequels: [{ after: 0, journal: 'Discount', amount: 100 }, { after: 3, paidBy: 'EFT' }],
  },
  deleted: { patient: 'Megan', age: 75, ...consultation, sequels: [{ after: 1, act: 'delete' }] },
  archived: { patient: 'Megan', age: 110, ...backache, sequels: [{ after: 0, paidBy: 'Debit Card' }, { after: 30, act: 'archive' }] },
  /** Open private bills, each with a payment among `namedPaymentDrafts`. Dorah has no cover. */
  uncovered: { patient: 'Dorah', age: 9, ...pressure },
  privateOfMember: { patient: 'Jacobus', age: 11, type: 'account', ...consultation },
  recentPrivate: { patient: 'Megan', age: 5, ...backache },

  dentalClaim: { patient: 'Shireen', age: 19, ...filling },
  dentalPrivate: { patient: 'Luca', age: 4, ...checkUp },
} satisfies Record<string, DemoBill>;

export type BillName = keyof typeof namedBills;

/** One payment of a scheme over two accounts: rand by bill, or all that is open. */
export const sharedSchemePayment = {
  age: 35,
  reference: 'MARULA4471',
  pays: [{ bill: 'partlyPaidClaim', amount: 350 }, { bill: 'paidByScheme' }],
} satisfies { age: number; reference: string; pays: { bill: BillName; amount?: number }[] };

/** So many visits, evenly from the oldest on, going round the patients, their complaints and the doctors. */
function visits(
  { count, oldest, every }: { count: number; oldest: number; every: number },
  patients: string[],
  complaints: Pick<DemoBill, 'diagnosis' | 'codes'>[],
  { doctors = [], sequels }: { doctors?: string[]; sequels?: Sequel[] } = {},
): DemoBill[] {
  return Array.from({ length: count }, (_, visit) => ({
    patient: patients[visit % patients.length] ?? '',
    age: oldest - visit * every,
    ...(complaints[visit % complaints.length] ?? consultation),
    doctor: doctors[visit % (doctors.length + 2)],
    sequels,
  }));
}

const doctors = ['van der Merwe', 'Moosa'];
const schemePays: Sequel = { after: 21, paidBy: 'scheme' };

// biome-ignore format: one series to a line
export const routineBills: DemoBill[] = [
  ...visits({ count: 20, oldest: 148, every: 7 }, ['Themba', 'Nokuthula', 'Ayanda'], [backache, bladder, cold, consultation, wound], { doctors }),
  ...visits({ count: 8, oldest: 150, every: 16 }, ['Annelie', 'Jacobus'], [pressure, diabetes], { doctors, sequels: [schemePays] }),
  ...visits({ count: 4, oldest: 140, every: 27 }, ['Lerato', 'Solomon'], [backache, diabetes], { sequels: [schemePays] }),
  ...visits({ count: 2, oldest: 125, every: 40 }, ['Kavitha'], [pressure], { sequels: [{ after: 1, act: 'resubmit' }] }),
  ...visits({ count: 4, oldest: 132, every: 31 }, ['Imraan'], [pressure, bladder, cold], { doctors }),
  ...visits({ count: 5, oldest: 146, every: 28 }, ['Shireen'], [checkUp, filling], { sequels: [schemePays] }),
  ...visits({ count: 8, oldest: 143, every: 18 }, ['Ruan', 'Mia'], [checkUp, filling, checkUp], { doctors: ['Maseko'] }),
  ...visits({ count: 4, oldest: 128, every: 30 }, ['Luca'], [filling, checkUp, crown], { sequels: [{ after: 0, paidBy: 'Debit Card', amount: 700 }] }),
];

/** Bills saved for later. */
export const namedBillDrafts = {
  /** Of a parent, on the account with 23 bills. */
  sendLater: { patient: 'Themba', age: 2, ...backache },
  /** Complete too, but a duplicate of the bill `processed`. */
  duplicate: namedBills.processed,
  incomplete: { patient: 'Megan', age: 0, diagnosis: 'J06.9', codes: [] },
} satisfies Record<string, DemoBill>;

/** Private payments of today, saved for later. Each is for all that its bill owes, and this share of it is allocated. */
export const namedPaymentDrafts = {
  fullyAllocated: { bill: 'uncovered', reference: 'DRAFT101', allocated: 1 },
  alsoFullyAllocated: { bill: 'recentPrivate', reference: 'DRAFT102', allocated: 1 },
  halfAllocated: { bill: 'privateOfMember', reference: 'DRAFT103', allocated: 0.5 },
} satisfies Record<string, { bill: BillName; reference: string; allocated: number }>;

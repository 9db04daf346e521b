interface DemoBill {
  /** A first name of the demonstration accounts. */
  patient: string;
  /** In days. */
  age: number;
  type?: 'medical' | 'account';
  /** None for a private bill, or for one that has not reached the switch. */
  claim?: { cl_status?: string; Claim_result?: string };
}

const processed = { cl_status: 'PRO', Claim_result: 'Processed' };
const partlyRejected = { cl_status: 'PRJ', Claim_result: 'Partially Rejected' };
const rejected = { cl_status: 'REJ', Claim_result: 'Rejected' };
const unanswered = {};

export const demoBills: DemoBill[] = [
  { patient: 'Themba', age: 41, claim: processed },
  { patient: 'Annelie', age: 26, claim: processed },
  { patient: 'Shireen', age: 19, claim: processed },
  { patient: 'Nokuthula', age: 12, claim: partlyRejected },
  { patient: 'Lerato', age: 8, claim: rejected },
  { patient: 'Luca', age: 4, type: 'account' },
  { patient: 'Kavitha', age: 3, claim: rejected },
  { patient: 'Solomon', age: 2, claim: unanswered },
  { patient: 'Imraan', age: 1, type: 'account' },
  { patient: 'Jacobus', age: 1 },
  { patient: 'Kabelo', age: 0.08 },
  { patient: 'Ayanda', age: 0 },
];

const diagnosed = (diagnosis_code: string) => ({ bill_new_diagnosis: [{ diagnosis_code }] });
const consulted = { bill_new_procedure: [{ bill_item_type: 'procedure', bill_item_code: '0190', bill_item_qty: 1 }] };

export const demoDrafts = [
  { patient: 'Annelie', age: 2, bill: { ...diagnosed('I10'), ...consulted } },
  { patient: 'Solomon', age: 1, bill: { ...diagnosed('E11.9'), ...consulted } },
  { patient: 'Megan', age: 0.03, bill: diagnosed('J06.9') },
];

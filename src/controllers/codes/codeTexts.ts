/** What bills, prescriptions and lists read from codes. Data in, data out. */

const MATERIAL_CODE_LENGTH = 8;

/** Every material is billed under one tariff code. */
export const materialCode = (code = ''): string => `0201 - ${code}`;

/** The family that a line without one belongs to, to judge by its instruction and its code. */
export function likelyFamily(instruction?: string, code?: string): string {
  if (instruction?.trim()) return 'medicine';
  return (code?.trim().length ?? 0) >= MATERIAL_CODE_LENGTH ? 'material' : 'procedure';
}

export const diagnosisCodes = (diagnoses?: readonly { diagnosis_code?: string }[]): string =>
  diagnoses?.map(({ diagnosis_code }) => diagnosis_code).join(', ') ?? '';

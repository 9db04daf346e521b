/** What searching and listing codes needs to know of the bill being captured. Without one, nothing applies. */
import { controller, findOperation, isControllerName } from '../../utils';

interface Scheme {
  medical_scheme_med_number?: string;
}

interface CaptureState {
  practiceScriptZero?: { script_zero_display?: boolean | string };
  practiceScriptSep?: { script_sep_display?: boolean | string };
}

const CAPTURE_SCREEN: string = 'BillInfo';

function captureState(): CaptureState | undefined {
  return isControllerName(CAPTURE_SCREEN) ? Reflect.get(controller(CAPTURE_SCREEN), 'cache') : undefined;
}

/** The bill's scheme has materials and medicines shown at no price. */
export function scriptZeroApplies(): boolean {
  return String(captureState()?.practiceScriptZero?.script_zero_display) === 'false';
}

/** The practice wants single exit prices in its live-search results. */
export function sepLayoutApplies(): boolean {
  return String(captureState()?.practiceScriptSep?.script_sep_display) === 'true';
}

/** The bill in progress lies in the tab's storage, so reading it answers at once. */
export function schemeOfBillInProgress(): Scheme | undefined {
  let scheme: Scheme | undefined;
  const read = findOperation('BillNew', 'getBillNewSession');
  read?.((_error: string | null, bill: { bill_new_medical_scheme?: Scheme } | null) => {
    scheme = bill?.bill_new_medical_scheme;
  });
  return scheme;
}

import { Controller } from '../../utils';

/** The procedure codes that need tooth details. */
export class DentalInclusion extends Controller {}

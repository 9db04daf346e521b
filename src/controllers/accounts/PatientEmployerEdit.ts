import { Controller } from '../../utils';

export class PatientEmployerEdit extends Controller {}

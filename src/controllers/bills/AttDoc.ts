/*
 * Reads a doctor typed into a form, handing `readTypedDoctor` the practice number and the surname
 * as the field names.
 */
import type { Rec } from '../../models';
import { Controller, Store } from '../../utils';
import { readTypedDoctor } from './typedDoctor';

export class AttDoc extends Controller {
  getDataFromUi(form: Element, message: Element | null): Rec<'AttDoc'> | undefined {
    return readTypedDoctor(form, message, Store.AttDoc(), ['att_doc_practice_number', 'att_doc_surname']);
  }
}

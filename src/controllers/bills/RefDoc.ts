/*
 * Reads a typed doctor from a form into a fresh RefDoc record; callers must be ready for
 * undefined.
 */
import type { Rec } from '../../models';
import { Controller, Store } from '../../utils';
import { readTypedDoctor } from './typedDoctor';

export class RefDoc extends Controller {
  getDataFromUi(form: Element, message: Element | null): Rec<'RefDoc'> | undefined {
    return readTypedDoctor(form, message, Store.RefDoc(), ['ref_doc_practice_number', 'ref_doc_surname']);
  }
}

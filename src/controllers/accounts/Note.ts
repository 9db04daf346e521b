import type { Rec } from '../../models';
import { Controller, getDataFromUi, Store, utils } from '../../utils';

export class Note extends Controller {
  getDataFromUi(container: Element, message: Element | null): Rec<'Note'> | undefined {
    const { passesChecks, requiredCheck } = utils.validation;
    const note = getDataFromUi(container, Store.Note());
    return passesChecks(container, message, [requiredCheck(note, ['note_note'])]) ? note : undefined;
  }
}

import type { Callback, Rec } from '../../models';
import { find, toggle } from '../../toolkit';
import { Controller, controller, fill, getDataFromUi, Store, utils } from '../../utils';
import { views } from '../../views';

const OTHER = 'Other';

/** The dialog that asks what kind of journal is to be written. */
export class JournalType extends Controller {
  cache: { cb?: Callback<Rec<'JournalType'>> } = {};

  /** `cb` is not called when the user goes back. */
  setViewTypeInput(cb: Callback<Rec<'JournalType'>>): void {
    this.cache = { cb };
    const markup = fill(views.JournalType.content, { 'journaltype-form': views.JournalType.form });
    find(controller('Lightbox').setViewFullscreen(markup, null, true), 'select').focus();
  }

  /** A text that is out of sight must not end up in the journal's type. */
  handleDoSelectTypeUi(select: HTMLSelectElement): void {
    const other = find(select.form ?? document, '#journaltype-other');
    toggle(other, select.value === OTHER);
    find<HTMLInputElement>(other, 'input').value = '';
  }

  handleDoJournalTypeUi(form: HTMLElement): void {
    const type = this.getDataFromUi(find(form, '#journaltype-form'), find(form, '#journaltype-validation'));
    if (!type) return;
    this.handleGoBack();
    this.cache.cb?.(null, type);
  }

  getDataFromUi(form: HTMLElement, message: HTMLElement): Rec<'JournalType'> | undefined {
    const { passesChecks, requiredCheck } = utils.validation;
    const type = getDataFromUi(form, Store.JournalType());
    const other = requiredCheck(type, ['journal_type_other_description']);
    const checks = [
      requiredCheck(type, ['journal_type_description']),
      { ...other, fails: () => type.journal_type_description === OTHER && other.fails() },
    ];
    return passesChecks(form, message, checks) ? type : undefined;
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
  }
}

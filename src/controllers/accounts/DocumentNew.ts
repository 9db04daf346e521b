import type { Data, Id } from '../../models';
import { find, hide, toggle } from '../../toolkit';
import { Controller, controller, draw, utils, wrapped, written } from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';
import { referenceOf } from './composite';

interface DocumentNewArguments {
  el: HTMLElement;
  documentNew: Data<'DocumentNew'>;
  /** Hears of each choice that the user makes in the person select. */
  onOwner?(firstName: string | undefined): void;
}

/** Gets the file server's answer while the account is shown, and the person who was chosen when the upload began. */
type OnUploaded = (answer: Data<'Document'> | null, personId?: Id) => void;

const fileInput = (el: Element) => find<HTMLInputElement>(el, '#documentnew-select-file');

function isOnScreen(reference?: string): boolean {
  const isAccountScreen = main.navigation.cache.currentController === 'Account';
  return isAccountScreen && referenceOf(controller('Account').getOpenAccount()) === reference;
}

const typeOf = ({ name }: File) => name.slice(name.lastIndexOf('.') + 1).toLowerCase();

/** The block that uploads one choice of files. */
export class DocumentNew extends Controller {
  private cache?: { el: HTMLElement; reference?: string; cb: OnUploaded; personId?: Id };

  handleSetView({ el, documentNew, onOwner }: DocumentNewArguments, cb: OnUploaded): void {
    const reference = referenceOf(documentNew.document_new_account);
    const cache: typeof this.cache = { el, reference, cb };
    this.cache = cache;
    draw(el, wrapped(views.DocumentNew));
    const medicalSchemeDependentEdit = {
      medical_scheme_dependent_edit_account_uuid: reference,
      medical_scheme_dependent_edit_person_id: documentNew.document_new_person,
    };
    controller('MedicalSchemeDependentEdit').handleSetViewSelect(
      { el: find(el, '#documentnew-file-patient'), showLabel: true, medicalSchemeDependentEdit },
      (_, row, people) => {
        cache.personId = row?.medical_scheme_dependent_person_id;
        if (!people) onOwner?.(row?.medical_scheme_dependent_person_first_name);
      },
    );
  }

  handleDoAddDocumentNewUi(): void {
    if (this.cache) fileInput(this.cache.el).click();
  }

  /** A choice replaces the one before, and cancelling the chooser may leave none. */
  fileSelected(input: HTMLInputElement): void {
    if (!this.cache) return;
    const { el } = this.cache;
    const names = Array.from(input.files ?? [], (file) => file.name);
    find(el, '#documentnew-file-output').textContent = names.join('\n');
    toggle(find(el, '#documentnew-submit'), names.length > 0);
    utils.validation.setUiPassed(null, null, find(el, '#documentnew-validation'));
  }

  handleSubmitDocumentNewUi(form: HTMLElement): void {
    const files = Array.from(fileInput(form).files ?? []);
    const typeCheck = {
      fails: () => files.some((file) => !utils.file.allowedFileTypes.includes(typeOf(file))),
      fields: [],
      key: '%stringz_validation_invalidfiletype%',
    };
    if (!files.length || !utils.validation.passesChecks(form, find(form, '#documentnew-validation'), [typeCheck]))
      return;
    const upload = new FormData();
    for (const [position, file] of files.entries()) upload.append(String(position), file);
    this.handleDoDocumentNewUi(upload);
  }

  handleDoDocumentNewUi(upload: FormData): void {
    if (!this.cache) return;
    const { el, reference, cb, personId } = this.cache;
    hide(find(el, '#documentnew-select'), find(el, '#documentnew-submit'));
    const message = find(el, '#documentnew-validation');
    const ends = written<Data<'Document'>>({
      always: (error, answer) => !error && isOnScreen(reference) && cb(answer, personId),
      onEnd: (error) =>
        error && utils.validation.setUiFailed(null, null, message, '%stringz_documentnew_uploadfailed%'),
      refusalIn: () => (isOnScreen(reference) ? undefined : '%stringz_documentnew_notadded%'),
    });
    utils.file.handleSet(upload, 'Document', ends);
  }
}

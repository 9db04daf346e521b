/*
 * Builds the upload form: a patient field, a file picker and an area that announces the chosen
 * files.
 */
import { allowedFileTypes } from '../../models/core/fileTypes';
import { button, form, message } from '../core/parts';

/**
 * Each type gets a dot and join() adds commas, so pdf and png would give ".pdf,.png", the form
 * that accept expects.
 */
const accepted = allowedFileTypes.map((type) => `.${type}`).join();

/**
 * The file input is hidden and a button stands in for it. The upload button also starts hidden and
 * names no click handler, since the form carries the submit handler.
 */
export const DocumentNew = {
  wrapper: '<div id="documentnew-wrapper">%documentnew-content%</div>',
  content: form(
    'DocumentNew.handleSubmitDocumentNewUi',
    `<div class="filters">
      <div id="documentnew-file-patient" class="field-place"></div>
      <div class="controls below-lines">
        <div id="documentnew-select">
          <input id="documentnew-select-file" class="display-none" type="file" multiple accept="${accepted}"
            data-change="DocumentNew.fileSelected">
          ${button('%stringz_documentnew_selectdocuments%', { kind: 'secondary', click: 'DocumentNew.handleDoAddDocumentNewUi' })}
        </div>
        ${button('%stringz_documentnew_uploaddocuments%', { id: 'documentnew-submit', hidden: true })}
      </div>
    </div>
    <div id="documentnew-file-output" class="as-typed" aria-live="polite"></div>
    ${message('documentnew-validation')}`,
    'documentnew',
  ),
};

import { listHost } from '../core/parts';

/**
 * Places the upload card above the document list, which brings its own text for when it is empty.
 */
export const Document = {
  wrapper: '<div id="document-wrapper"><div id="document-content">%document-content%</div></div>',
  content: `
    <div id="document" class="stack">
      <div id="document-new" class="card"></div>
      ${listHost('document-list', '%stringz_document_none%')}
    </div>`,
};

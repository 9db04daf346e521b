/*
 * Shows a full-screen menu for one diagnosis and tells whoever opened it when the user chooses to
 * delete. The row and the callback wait in `cache` between the opening and the click; the removal
 * itself is left to the callback.
 */
import type { DiagnosisRow } from '../../models/codes/records';
import { bound, Controller, controller, Store } from '../../utils';
import { views } from '../../views';
import { describeDiagnosis } from './DiagnosisList';

type OptionCallback = (error: null, diagnosis: DiagnosisRow, action: 'delete') => void;

const DIALOG_ID = 'diagnosis-lightbox';

/** The option menu of one chosen diagnosis. */
export class Diagnosis extends Controller {
  cache?: { diagnosis: DiagnosisRow; cb: OptionCallback };

  setViewOptionMenu(diagnosis: DiagnosisRow, cb: OptionCallback): void {
    // Keeps the caller's own row, not the copy with display fields made below, so the callback can
    // compare by identity.
    this.cache = { diagnosis, cb };
    const shown = { ...Store.Diagnosis(diagnosis), ...describeDiagnosis(diagnosis) };
    controller('Lightbox').setViewFullscreen(bound(views.Diagnosis.contentOptions, shown), DIALOG_ID);
  }

  handleDoRemoveItemUi(): void {
    this.cache?.cb(null, this.cache.diagnosis, 'delete');
    this.handleDoGoBackUi();
  }

  handleDoGoBackUi(): void {
    // The id limits the closing to this menu; a lightbox beneath it stays.
    controller('Lightbox').removeViewFullscreen(DIALOG_ID);
  }
}

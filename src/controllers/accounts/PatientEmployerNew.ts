/*
 * Draws a form for one employer and one claim, and reports through the callback that
 * `handleSetView` puts in the cache with the element and the entry. Saving reads both blocks and
 * hands the merged entry to that callback; it sends nothing itself. Deleting goes through a
 * confirmation, then sends an inactive edit and reports from its answer handler. Both need the
 * view to have been set first, and end quietly otherwise.
 */
import type { Data } from '../../models';
import { find, toggle } from '../../toolkit';
import { Controller, controller, draw, fill, Store, utils, wrapped, written } from '../../utils';
import { views } from '../../views';
import { EMPLOYER_INPUTS } from './Employer';

type Entry = Data<'PatientEmployerNew'>;

/** What the form holds, without ids, once it has passed its checks; or the entry that has been removed. */
type OnReport = (error: null, entry: Entry, action?: 'delete') => void;

/** Only an entry with both ids can be updated or removed. */
export const isStored = (entry: Entry): boolean =>
  Boolean(
    entry.patient_employer_new_employer?.employer_id && entry.patient_employer_new_employer_claim?.employer_claim_id,
  );

/** The form of one employer with one claim. */
export class PatientEmployerNew extends Controller {
  private cache?: { el: HTMLElement; entry: Entry; cb: OnReport };

  handleSetView({ el, patientEmployerNew: entry }: { el: HTMLElement; patientEmployerNew: Entry }, cb: OnReport): void {
    this.cache = { el, entry, cb };
    const claim = Store.EmployerClaim(entry.patient_employer_new_employer_claim);
    // A claim without an injury date keeps its empty value, as `&&=` converts only a date that is
    // there.
    claim.employer_claim_injury_date &&= utils.datetime.setFriendly(claim.employer_claim_injury_date);
    const content = fill(views.PatientEmployerNew.content, {
      'patientemployernew-employerclaim': views.EmployerClaim.form,
      'patientemployernew-employer': views.Employer.form,
    });
    const template = wrapped(views.PatientEmployerNew, content);
    draw(el, template, { ...Store.Employer(entry.patient_employer_new_employer), ...claim });
    // Runs after `draw`, because the date input does not exist before.
    utils.datetime.initDatetime(null, null, find(el, '#employer_claim_injury_date'));
    toggle(find(el, '#patientemployernew-delete'), isStored(entry));
    utils.validation.setUiRequired(el, ['employer_claim_number', 'employer_claim_injury_date', ...EMPLOYER_INPUTS]);
  }

  handleDoSavePatientEmployerNewUi(form: HTMLElement): void {
    const message = find(form, '#patientemployernew-validation');
    const claim = controller('EmployerClaim').getDataFromUi(find(form, '#patientemployernew-employerclaim'), message);
    // The employer is read only once the claim has passed, so a refused claim keeps its own text
    // in the shared message element.
    const employer = claim && controller('Employer').getDataFromUi(find(form, '#patientemployernew-employer'), message);
    if (!employer || !this.cache) return;
    const { entry, cb } = this.cache;
    cb(null, { ...entry, patient_employer_new_employer: employer, patient_employer_new_employer_claim: claim });
  }

  handleDoDeletePatientEmployerNewUi(): void {
    // The confirmation gets the next step as a string, which must change along with the method's
    // name.
    utils.validation.setUiSureLightbox(
      '%stringz_patientemployernew_youwanttoremove%',
      'PatientEmployerNew.handleDoDeletePatientEmployerNew',
    );
  }

  handleDoDeletePatientEmployerNew(): void {
    controller('Lightbox').removeViewFullscreen();
    if (!this.cache) return;
    const { el, entry, cb } = this.cache;
    const removal = Store.PatientEmployerEdit({
      patient_employer_edit_active: 'false',
      patient_employer_edit_employer: entry.patient_employer_new_employer,
      patient_employer_edit_employer_claim: entry.patient_employer_new_employer_claim,
    });
    // The callback gets the entry as it was drawn; whatever has been typed since plays no part in
    // a removal.
    controller('PatientEmployerEdit').setPatientEmployerEdit(
      removal,
      written({ el, onAnswer: () => cb(null, entry, 'delete') }),
    );
  }
}

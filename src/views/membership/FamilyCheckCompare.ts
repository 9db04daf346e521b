/*
 * Lays out a comparison of existing dependants with those that a family check found. The buttons
 * stand between the two lists, and each calls its own operation of the `FamilyCheckCompare`
 * controller.
 */
import type { Action } from '../../utils/registry';
import { type Button, button, formFoot } from '../core/parts';

/**
 * The default kind is `secondary`, where `button` itself would take `primary`, so only publishing,
 * which passes its kind, stands out.
 */
const control = (label: string, tip: string, click: Action<'FamilyCheckCompare'>, kind: Button['kind'] = 'secondary') =>
  button(label, { tip, kind, click });

/**
 * No form surrounds these buttons, and none is needed: each has a `click`, so `button` gives it
 * the type `button` and not `submit`.
 */
export const FamilyCheckCompare = {
  wrapper: '<section id="familycheckcompare" class="card stack">%familycheckcompare-content%</section>',
  content: `
    <h2>%stringz_familycheck_existingqovdependents%</h2>
    <div id="familycheckcompare-existingdeps"></div>
    <div id="familycheckcompare-controls" class="stack">
      ${formFoot(
        'familycheckcompare-validation',
        control(
          '%stringz_familycheck_publishchanges%',
          '%stringz_btn_publish%',
          'FamilyCheckCompare.handleDoPublishChangesUi',
          'primary',
        ),
        control(
          '%stringz_familycheck_updatedependent%',
          '%stringz_btn_update%',
          'FamilyCheckCompare.handleDoUpdatePatientUi',
        ),
        control(
          '%stringz_familycheck_importdependent%',
          '%stringz_btn_import%',
          'FamilyCheckCompare.handleDoImportPatientUi',
        ),
        control(
          '%stringz_familycheck_revertallchanges%',
          '%stringz_btn_revert%',
          'FamilyCheckCompare.handleDoRevertChangesUi',
        ),
      )}
    </div>
    <h2>%stringz_familycheck_familycheckfounddependents%</h2>
    <p class="color-grey">%tmp_hint%</p>
    <div id="familycheckcompare-newdeps"></div>`,
};

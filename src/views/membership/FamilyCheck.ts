/*
 * Gives the markup of the family check page: a card with the main member and a slot for a new
 * check, a card with the list of checks, and a block for dependants. The main member is shown
 * either as four facts or as a warning.
 */
import { facts, note } from '../core/parts';
import { CODE_LABEL } from './dependantControls';

/**
 * The empty-list sentence and the dependants' block start with `display-none`, so they stay unseen
 * until that class is taken off.
 */
export const FamilyCheck = {
  wrapper: '<div id="familycheck" class="stack">%familycheck-content%</div>',
  content: `
    <section id="familycheck-overview" class="card stack">
      <h2>%stringz_familycheck_title%</h2>
      <div id="familycheck-mainmember"></div>
      <div id="familycheck-new"></div>
    </section>
    <section id="familycheck-listwrapper" class="card stack">
      <h2>%stringz_familycheck_history%</h2>
      <div id="familycheck-list"></div>
      <p class="empty display-none">%stringz_familycheck_nochecks%</p>
    </section>
    <div id="familycheck-deps" class="display-none"></div>`,
  contentMainMember: facts([
    ['%stringz_medical_scheme_dependent_ismainmember%', '%tmp_main_dependent_name%'],
    ['%stringz_report_admin%', '%tmp_main_dependent_admin%'],
    ['%stringz_medicalscheme_membershipnumber%', '%tmp_main_dependent_membership%'],
    [CODE_LABEL, '%tmp_main_dependent_dep%'],
  ]),
  contentNoMainMember: note('%tmp_notice%', 'warning'),
};

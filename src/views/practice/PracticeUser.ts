/*
 * Builds the screen on which a practice's users are listed and one user's privileges are edited.
 * The editor form is nested in `content` at load time, so its pieces must be defined first. List
 * and editor both start hidden, and a script has to reveal the one that is needed.
 */
import { actionBar, button, form, formFoot } from '../core/parts';

const update = button('%stringz_practiceuser_updatepracticeuser%', { tip: '%stringz_btn_update%' });

/**
 * The update button carries no click handler of its own; the handler name goes to the form. The
 * tabindex of -1 lets a script focus the user's name without adding it to the tab order.
 */
const editor = form(
  'PracticeUser.handleDoUpdatePracticeUserUi',
  `<div id="practiceuser-user-name" tabindex="-1"></div>
  <div id="practiceuser-user-person"></div>
  <div id="practiceuser-user-privilege"></div>
  ${actionBar(formFoot('practiceuser-validation', update))}`,
);

export const PracticeUser = {
  wrapper: '<div id="practiceuser-wrapper"><div id="practiceuser-content">%practiceuser-content%</div></div>',
  content: `
    <div id="practiceuser" class="stack">
      <div id="practiceuser-list" class="display-none"></div>
      <section id="practiceuser-user" class="card display-none">${editor}</section>
    </div>`,
  name: '<h2>%tmp_name%</h2><p class="color-grey">%stringz_login_username% %tmp_user_name%</p>',
};

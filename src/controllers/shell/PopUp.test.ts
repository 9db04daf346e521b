/*
 * Checks that taking back a pop-up removes the success message of `handleSetViewLocal`, but not an
 * alert that was raised directly.
 */
import { expect, test } from 'vitest';
import { texts } from '../../test/page';
import { controller } from '../../utils';

test("a screen's own pop-up can be taken back, which leaves any other alert", () => {
  const popUp = controller('PopUp');
  popUp.handleSetViewLocal('%stringz_popup_accountupdated%', '');
  expect(texts('#alert-content')).toEqual(['Account Updated']);
  popUp.handleSetViewLocalRemove();
  expect(texts('.alert-fullscreen')).toEqual([]);

  // Raised without the success tone, by which the removal finds its target.
  controller('Alert').setViewAlert('Other');
  popUp.handleSetViewLocalRemove();
  expect(texts('#alert-content')).toEqual(['Other']);
});

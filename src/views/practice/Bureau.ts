/*
 * An information page for bureau clients, ending in a button that opens the camera app.
 */
import { button } from '../core/parts';

/**
 * The two paragraphs are fixed English text, unlike the button, whose words come from text keys.
 * The %bureau-info% slot sits between them and the button.
 */
export const Bureau = {
  content: `
    <div id="bureau" class="card stack pane">
      <p>As a bureau client, you send us the billing information of your medical-aid patients by photographing the
        patient file or billing sheet with the camera app. The app works with all Vorla programs.</p>
      <p>Your pictures are uploaded safely and automatically to the Vorla server. There your bureau account manager
        captures the claims, so that they reach the medical schemes sooner.</p>
      %bureau-info%
      <div class="controls">${button('%stringz_bureau_openbureaucameraapp%', {
        tip: '%stringz_btn_open%',
        click: 'Bureau.handleDoOpenBureauCameraAppUi',
      })}</div>
    </div>`,
};

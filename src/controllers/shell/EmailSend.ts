import type { Callback, Rec } from '../../models';
import { find, findAll, hide, show } from '../../toolkit';
import {
  bound,
  Controller,
  controller,
  drawMore,
  getDataFromUi,
  keepsTyped,
  noteOpenForms,
  Store,
  utils,
  written,
} from '../../utils';
import { standAlone } from '../../utils/standAlone';
import { views } from '../../views';

type Mail = Rec<'EmailSend'>;
/** A report's regions or pictures. One that the report does not show at the moment is skipped. */
type Found<E> = readonly (E | null | undefined)[];

const FIELDS = ['email_send_recipient'] as const;

const textOf = (failure?: string) => (failure === 'noemail' ? '%stringz_email_noemail%' : failure);

/** What shows a region's charts. The region itself must stay in sight, because their picture goes into it. */
function canvasHolders(region: Element): (Element | null)[] {
  return findAll(region, 'canvas').map((canvas) => (canvas.parentElement === region ? canvas : canvas.parentElement));
}

function appendPicture(el: Element, img_src: string): void {
  drawMore(el, views.Email.canvasImg, { img_src });
}

/** Has the server e-mail a report: asks for the recipient, embeds the report's pictures, and tells the outcome. */
export class EmailSend extends Controller {
  cache: { cb?: (address: string) => void; keepRecipient?(): void } = {};

  setViewEmailConfirm(address: string | undefined, cb: (address: string) => void): void {
    this.cache = { cb };
    const proposal = Store.EmailSend({ email_send_recipient: address });
    const dialog = controller('Lightbox').setViewFullscreen(bound(views.EmailSend.contentInput, proposal));
    keepsTyped(dialog, `EmailSend ${address}`);
  }

  setViewEmailConfirmUi(form: HTMLElement): void {
    const { isAnythingNotEmail, passesChecks } = utils.validation;
    const mail = getDataFromUi(form, Store.EmailSend());
    const passes = passesChecks(form, find(form, '#emailsend-validation'), [
      utils.validation.requiredCheck(mail, FIELDS),
      {
        fails: () => isAnythingNotEmail(mail, FIELDS),
        fields: FIELDS,
        key: '%stringz_validation_invalidinputemailrequired%',
      },
    ]);
    if (!passes) return;
    this.cache.keepRecipient = noteOpenForms();
    controller('Lightbox').removeViewFullscreen();
    this.cache.cb?.(mail.email_send_recipient ?? '');
  }

  /**
   * Calls back whatever the outcome, so that the caller can restore its screen. What `report` shows at the moment of
   * the call becomes the attachment.
   */
  handleDoEmailSendUi(mail: Mail, cb: Callback<Mail>, report?: Element): void {
    const { keepRecipient } = this.cache;
    this.cache = {};
    const done: Callback<Mail> = (error, answer) => {
      if (error) keepRecipient?.();
      cb(error, answer);
    };
    const ends = written<Mail>({
      onAnswer: (answer) => this.setViewOutcome(answer, done),
      onEnd: (error) => error && done(error, null),
      refusalIn: (answer) => textOf(answer?.email_send_error),
    });
    if (!report) return this.setEmailSend(mail, ends);
    standAlone(report, mail.email_send_attachment_land).then(
      (email_send_attachment) => this.setEmailSend(Store.EmailSend({ ...mail, email_send_attachment }), ends),
      (error: Error) => ends(error.message, null),
    );
  }

  handleDoGoBackUi(): void {
    this.handleGoBack();
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  /** A canvas's drawing is not part of its markup, so a picture of each region's first chart takes its place. */
  prepCanvasImage(regions: Found<Element>): void {
    for (const region of regions) {
      const canvas = region?.querySelector('canvas');
      if (!region || !canvas) continue;
      appendPicture(region, canvas.toDataURL('image/png'));
      hide(...canvasHolders(region));
    }
  }

  prepImageImage(images: Found<HTMLImageElement>): void {
    for (const image of images) {
      // One that has not loaded would give an empty copy.
      if (image?.parentElement && image.naturalWidth) {
        appendPicture(image.parentElement, utils.file.convertImageToBase64(image));
      }
    }
  }

  /** Undoes both preparations. */
  killCanvasImage(regions: Found<Element>): void {
    for (const region of regions) if (region) show(...canvasHolders(region));
    for (const picture of findAll(document, '.tmp_canvas_image')) picture.remove();
  }

  private setViewOutcome(answer: Mail | null, cb: Callback<Mail>): void {
    const failure = answer?.email_send_error;
    const { contentError, contentSuccess } = views.EmailSend;
    const markup = failure ? bound(contentError, { error: textOf(failure) }) : contentSuccess;
    controller('Lightbox').setViewFullscreen(markup, null, true);
    if (failure) cb(failure, null);
    else cb(null, answer);
  }
}

import { Validation as view } from '../views/core/Validation';
import { fill } from './Draw';
import { type Action, controller } from './registry';
import { escapeText } from './Viewmodel';

export * from './forms/checks';
export * from './forms/commonChecks';
export * from './forms/marks';

function showDialog(template: string, text: string, actions: Record<string, string> = {}): void {
  controller('Lightbox').setViewFullscreen(fill(template, { tmp_validation_error: escapeText(text), ...actions }));
}

/** The problem dialog, with a string-table key or a plain text. */
export function setUiFailedLightbox(text: string): void {
  showDialog(view.content, text);
}

/** Asks before `action` is run. Go Back closes the dialog, or runs `negativeAction`; an action closes it itself. */
export function setUiSureLightbox(text: string, action: Action, negativeAction?: Action): void {
  if (negativeAction) showDialog(view.contentSureNeg, text, { function: action, 'function-neg': negativeAction });
  else showDialog(view.contentSure, text, { function: action });
}

export function handleDoRemoveFailedLightbox(): void {
  controller('Lightbox').removeViewFullscreen();
}

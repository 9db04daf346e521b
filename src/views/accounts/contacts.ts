/** What the templates of phone numbers, e-mail addresses and addresses share. */
import type { ControllerWith } from '../../utils/registry';
import { button, field, iconButton, option, row, select } from '../core/parts';
import { Image } from '../shell/Image';

/** The choice is stored as the text that it shows. */
export function choiceField(name: string, label: string, texts: string[]): string {
  return field(label, select(name, texts.map((text) => option(text)).join(''), { class: name }));
}

/** The frame of a kind's input blocks, and what stands in their place when they could not be loaded. */
export function inputFrame(controller: ControllerWith<'handleDoAddMoreUi' | 'handleDoReloadUi'>, addTip: string) {
  const add = iconButton(Image.iconAddPng, addTip, { click: `${controller}.handleDoAddMoreUi` });
  return {
    contentInput: `<div class="contact-blocks stack"></div><div class="contact-add controls">${add}</div>`,
    contentFailed: `
      <div class="message toolbar" role="alert">
        <p class="color-dark-red">%tmp_reason%</p>
        ${button('%stringz_contact_retry%', { kind: 'secondary', click: `${controller}.handleDoReloadUi` })}
      </div>`,
  };
}

/** A read-only row. A line without a value takes no room. */
export function contactRow(description: string, lines: string[]): string {
  const value = `<div class="field-label">${description}</div>${lines.map((line) => `<div>${line}</div>`).join('')}`;
  return row(
    [
      { kind: 'icon', value: '%tmp_svg_location%' },
      { kind: 'main', value },
    ],
    { class: 'contact-row' },
  );
}

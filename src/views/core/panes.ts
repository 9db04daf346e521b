/** The templates that locations, doctors and appointment statuses have in common. Arguments are keys, never data. */
import type { ControllerWith } from '../../utils/registry';
import { notice } from './dialogs';
import {
  button,
  type Column,
  field,
  form,
  formFoot,
  goBackButton,
  iconButton,
  type Operation,
  option,
  plainSelect,
} from './parts';

interface Pane {
  /** Begins the ids of its elements. */
  name: string;
  title: string;
  /** Shown in place of the table while there are no rows. */
  empty: string;
  add: { label: string; click: Operation };
}

export function pane({ name, title, empty, add }: Pane) {
  return {
    wrapper: `<section id="${name}-wrapper" class="card stack pane">%${name}-content%</section>`,
    content: `
      <div class="toolbar"><h2>${title}</h2>${button(add.label, { click: add.click })}</div>
      <div id="${name}-list" class="pane-list"></div>
      <p class="empty display-none">${empty}</p>`,
  };
}

/** The last column of a pane's table. `name` and `position` are the placeholders of the row's own. */
export function removeColumn(icon: string, click: Operation, name: string, position: string): Column {
  return { kind: 'action', value: iconButton(icon, `%stringz_btn_remove% ${name}`, { click, args: [position] }) };
}

export function addDialog(
  controller: ControllerWith<'handleDoGoBackUi'>,
  title: string,
  save: { label: string; submit: Operation },
) {
  const name = controller.toLowerCase();
  return {
    wrapper: `<div id="${name}-wrapper" class="stack"><h2>${title}</h2>%${name}-content%</div>`,
    content: form(
      save.submit,
      `%${name}-form%
      ${formFoot(`${name}-validation`, button(save.label), goBackButton(`${controller}.handleDoGoBackUi`))}`,
    ),
  };
}

export function removalDialog(
  controller: ControllerWith<'handleDoRemoveItemUi' | 'handleDoGoBackUi'>,
  heading: string,
  detail?: string,
): string {
  return notice(heading, detail ? `<p>${detail}</p>` : '', [
    button('%stringz_app_deleteitem%', { kind: 'danger', click: `${controller}.handleDoRemoveItemUi` }),
    goBackButton(`${controller}.handleDoGoBackUi`),
  ]);
}

export function picker(
  name: string,
  title: string,
  apply: { label: string; click: Operation },
  otherButtons = '',
): string {
  return `
    <div class="picker stack">
      <h3>${title}</h3>
      <div id="${name}-select" class="picker-select"></div>
      <div id="${name}-preview" class="picker-preview display-none"></div>
      <div class="controls">
        ${button(apply.label, { id: `${name}-controls-apply`, click: apply.click, hidden: true })}${otherButtons}
      </div>
    </div>`;
}

/** A select for `drawSelect`, whose label may be hidden. Without a prompt it has no "Default" option. */
export function labelledSelect(label: string, prompt: string | null = '%string_btn_select%'): string {
  const options = `${prompt ? option('Default', prompt) : ''}%list-items%`;
  const control = plainSelect('%select-id%', options, { 'data-change': '%select-function%', 'aria-label': label });
  return field(label, control, '%show-label%');
}

/*
 * Builds the form in which billing modifiers are switched on and their details entered. A row of
 * switches, one for each code, stands above blocks of inputs that start hidden and name the codes
 * they belong to. Inputs report to handlers of the ModifierNew controller as they change, and
 * results such as minutes or the body mass index appear in output elements. The chosen lines
 * follow, and submitting the form applies the modifier.
 */
import type { Action } from '../../utils/registry';
import { switchedLines } from '../bills/lineSwitches';
import {
  type Attributes,
  button,
  captionedSwitch,
  field,
  form,
  formFoot,
  goBackButton,
  note,
  textField,
} from '../core/parts';

/**
 * The codes are strings because the leading zeros belong to them. Their order here is the order of
 * the switches. Each code also needs a string named after it, such as stringz_modifier_code0004,
 * and a place in one of the blocks below.
 */
const CODES = ['0004', '0005', '0008', '0009', '0011', '0036', '0018', '0019', '1211'];

const switches = CODES.map((code) =>
  captionedSwitch(
    `modifier_${code}`,
    `<b>${code}</b> %stringz_modifier_code${code}%`,
    'ModifierNew.handleDoUpdateModifierSwitch',
  ),
);

/** Shows while one of the codes is switched on. */
const block = (codes: string[], content: string) => `
  <section id="${codes[0]}-output" class="modifier-block stack display-none" data-codes="${codes.join(' ')}">
    <h3>${codes.join(' / ')}</h3>
    ${content}
  </section>`;

/**
 * The figure starts hidden by rewriting the class in the markup that `field` returns. This depends
 * on the exact text "field" in quotes, of which only the first occurrence is replaced; if that
 * markup changed, the figure would silently be visible from the start.
 */
const figure = (id: string, label: string) =>
  field(label, `<output id="${id}"></output>`).replace('"field"', '"field display-none"');

/**
 * The type admits only actions of ModifierNew, so a misspelt handler name fails at compile time.
 */
const on = (input: Action<'ModifierNew'>): Attributes => ({ 'data-input': input });

/**
 * Both periods are in the same form, so the prefix keeps their names apart: 'modifier' gives
 * modifier_start_time and 'modifier_res' gives modifier_res_start_time.
 */
function period(prefix: string, input: Action<'ModifierNew'>, result: string): string {
  // The caller chooses the handler that runs during typing, while leaving a changed time runs the
  // same one for both periods.
  const time: Attributes = { ...on(input), 'data-change': 'ModifierNew.handleDoLeaveTime', placeholder: 'hh:mm' };
  return `
    <div class="fields">
      ${textField(`${prefix}_start_time`, '%stringz_time_starttime%', time)}
      ${textField(`${prefix}_end_time`, '%stringz_time_endtime%', time)}
      ${result}
    </div>`;
}

/**
 * All four fields report to one handler. The empty host above them is filled by id.
 */
const doctor = `
  <div id="modifiernew-doctor"></div>
  <div class="fields">
    ${textField('modifier_ass_doc_mp_number', '%stringz_assdoc_mp_number%', on('ModifierNew.handleDoUpdateAssDoc'))}
    ${textField('modifier_ass_doc_practice_number', '%stringz_assdoc_practice_number%', on('ModifierNew.handleDoUpdateAssDoc'))}
    ${textField('modifier_ass_doc_first_name', '%stringz_assdoc_firstname%', on('ModifierNew.handleDoUpdateAssDoc'))}
    ${textField('modifier_ass_doc_surname', '%stringz_assdoc_surname%', on('ModifierNew.handleDoUpdateAssDoc'))}
  </div>`;

/**
 * Weight and height share a handler because the index depends on both.
 */
const body = `
  <div class="fields">
    ${textField('modifier_weight', '%stringz_bmi_weight%', { ...on('ModifierNew.handleDoUpdateBmi'), inputmode: 'decimal' })}
    ${textField('modifier_height', '%stringz_bmi_height%', { ...on('ModifierNew.handleDoUpdateBmi'), inputmode: 'decimal' })}
    ${figure('modifier_bmi', '%stringz_bmi_bmi%')}
  </div>`;

/**
 * Each block takes its id from its first code: the one for 0008 and 0009 has the id 0008-output
 * and lists both codes in data-codes. The apply button names no click of its own, as its operation
 * is the one given to the form.
 */
export const ModifierNew = {
  wrapper:
    '<div id="modifiernew-wrapper" class="stack wide"><h2>%stringz_modifier_modifierdetails%</h2>%modifiernew-content%</div>',
  content: form(
    'ModifierNew.handleDoApplyModifierNewUi',
    `<div class="modifier-switches" role="group" aria-label="%stringz_modifier_modifieractive%">${switches.join('')}</div>
    ${block(['0004'], note('%stringz_modifier_about0004%'))}
    ${block(['0005'], note('%stringz_modifier_about0005%'))}
    ${block(['0008', '0009'], doctor)}
    ${block(['0011', '0036'], period('modifier', 'ModifierNew.handleDoUpdateTime', figure('modifier_mins', '%stringz_modifier_minutes%')))}
    ${block(['0018', '0019'], body)}
    ${block(['1211'], period('modifier_res', 'ModifierNew.handleDoUpdateResTime', figure('modifier_res_qty', '%stringz_modifier_halfhours%')))}
    ${switchedLines('modifiernew', 'ModifierNew.handleDoUpdateSelectAllUi')}
    ${formFoot(
      'modifier-validation',
      button('%stringz_modifier_applymodifier%', { tip: '%stringz_btn_apply%' }),
      goBackButton('ModifierNew.handleGoBack'),
    )}`,
    'modifiernew',
  ),
};

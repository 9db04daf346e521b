/** Every vital sign has a widget that draws its inputs, `BmiNew`, and a reader that checks them, `Bmi`. */
import { type Reading, VITALS, type VitalType } from '../../models/clinical/vitals';
import { find, setSwitch } from '../../toolkit';
import { Controller, draw, fill, getDataFromUi, Store, utils, wrapped } from '../../utils';
import { views } from '../../views';
import { isOn } from './readings';

export interface InputOptions {
  el: HTMLElement;
  /** Without one, the inputs are blank. */
  reading?: Reading;
  disabled?: boolean;
}

const blank = (type: VitalType): Reading => Store[type]();

export abstract class VitalInput extends Controller {
  protected abstract readonly type: VitalType;

  handleSetView({ el, reading = {}, disabled }: InputOptions): void {
    const form = fill(this.getViewForm(reading), { tmp_disabled: disabled ? 'disabled' : '' });
    const markup = wrapped(views[`${this.type}New`], form);
    draw(el, markup, { ...blank(this.type), ...reading });
    for (const flag of VITALS[this.type].flags) setSwitch(find(el, `#${flag}`), isOn(reading[flag]));
  }

  protected getViewForm(_reading: Reading): string {
    return views[this.type].formInput;
  }
}

export abstract class VitalReader extends Controller {
  protected abstract readonly type: VitalType;

  /** The values as they were typed; nothing once a failed check is on show. */
  getDataFromUi(el: HTMLElement, message: Element | null): Reading | undefined {
    const { measured: fields, flags } = VITALS[this.type];
    const reading = getDataFromUi(el, blank(this.type));
    for (const flag of flags) reading[flag] = find<HTMLInputElement>(el, `#${flag}`).checked;
    if (!fields.length) return reading;

    const { passesChecks, requiredCheck, numberCheck } = utils.validation;
    const passes = passesChecks(el, message, [requiredCheck(reading, fields), numberCheck(reading, fields)]);
    return passes ? reading : undefined;
  }
}

/*
 * Lays out the form for a clinical entry, with one empty host element for each vital sign, to be
 * filled by id later.
 */
import type { VitalType } from '../../models/clinical/vitals';
import { actionBar, form, type Operation } from '../core/parts';

/**
 * Typing this by `VitalType` makes the compiler reject a vital sign that has no host. The order of
 * the keys is also the order on the page.
 */
export const vitalHosts: Record<VitalType, string> = {
  BloodPressure: 'electronichealthrecord-bp',
  Bmi: 'electronichealthrecord-bmi',
  Temperature: 'electronichealthrecord-temp',
  BloodGlucose: 'electronichealthrecord-bg',
  UrineLevel: 'electronichealthrecord-ul',
  SmokerStatus: 'electronichealthrecord-smoke',
  PregnancyStatus: 'electronichealthrecord-pregnant',
};

/**
 * The meta host comes first, then the vital signs: Temperature, for instance, becomes a div with
 * the id electronichealthrecord-temp.
 */
const hosts = ['electronichealthrecord-meta', ...Object.values(vitalHosts)].map((id) => `<div id="${id}"></div>`);

/** The diagnosis picker is a form of its own, so it stands before this one. */
export const entryForm = (heading: string, submit: Operation, foot: string) => `
  <section class="card stack">
    <h2>${heading}</h2>
    <div class="field">
      <h3>%stringz_bill_diagnoses%</h3>
      <div id="electronichealthrecord-icd"></div>
    </div>
    ${form(submit, `<div class="vital-signs">${hosts.join('')}</div>${actionBar(foot)}`)}
  </section>`;

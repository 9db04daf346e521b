/**
 * Stacks a narrow patient field above the employer host, ready for the wrapper's
 * %accountemployer-content% slot.
 */
export const AccountEmployer = {
  wrapper: '<div id="accountemployer-wrapper">%accountemployer-content%</div>',
  content: `
    <div id="accountemployer" class="stack">
      <div id="accountemployer-patient" class="narrow field-place"></div>
      <div id="accountemployer-patientemployer"></div>
    </div>`,
};

/**
 * Frames a patient's health record: the patient in a narrow part, then slots for the record and
 * the dashboard.
 */
export const AccountElectronicHealthRecord = {
  content: `
    <div id="accountelectronichealthrecord" class="stack">
      <div id="accountelectronichealthrecord-patient" class="narrow"></div>
      <div>
        <div id="accountelectronichealthrecord-ehr"></div>
        <div id="accountelectronichealthrecord-dashboard"></div>
      </div>
    </div>`,
};

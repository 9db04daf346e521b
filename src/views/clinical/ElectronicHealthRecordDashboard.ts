/**
 * Lays out four chart slots, for blood pressure, body mass, blood glucose and urine level. The
 * text for having no records is in the markup from the start, below them.
 */
export const ElectronicHealthRecordDashboard = {
  content: `
    <div id="electronichealthrecorddashboard" class="stack">
      <h2>%stringz_accountelectronichealthrecord_charttitle%</h2>
      <div class="columns">
        <div id="electronichealthrecorddashboard-bloodpressure"></div>
        <div id="electronichealthrecorddashboard-bmi"></div>
        <div id="electronichealthrecorddashboard-bloodglucose"></div>
        <div id="electronichealthrecorddashboard-urinelevel"></div>
      </div>
      <p class="empty">%stringz_electronichealthrecord_none%</p>
    </div>`,
};

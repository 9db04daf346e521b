/**
 * Holds the card for a practice's bank details, with an empty inner element as the place for them.
 */
export const PracticeBankDetail = {
  wrapper: `
    <section id="practicebankdetails-wrapper" class="card stack pane">
      <h2>%stringz_practicebankdetail_title%</h2>
      <div id="practicebankdetail-bankdetail"></div>
    </section>`,
};

/*
 * Templates for one payment. The wrapper holds a summary of who paid, when and how much, followed
 * by a hidden step area; contentRef adds the payment reference and the slot for its lines.
 */
import { facts } from '../core/parts';

/**
 * The third entry of a fact is a placeholder that governs whether the row shows; the received date
 * has none. Both pay and pay-info start with display-none, so both must lose it before the step
 * can be seen.
 */
export const Pay = {
  wrapper: '<div id="pay-wrapper" class="stack">%pay-content%</div>',
  content: `
    <section class="card stack">
      <div class="toolbar">
        <h2>%tmp_pay_status_type_description%</h2>
        <strong class="pay-sum">%stringz_pay_totalpaid% %tmp_pay_total%</strong>
      </div>
      ${facts([
        ['%stringz_patient_patient%', '%tmp_pay_full_name%', '%tmp_pay_show_person%'],
        ['%stringz_pay_idordob%', '%tmp_pay_id_or_dob%', '%tmp_pay_show_person%'],
        ['%stringz_paylist_paidby%', '%tmp_medical_scheme_admin_name%', '%tmp_pay_show_scheme%'],
        ['%stringz_report_received%', '%tmp_pay_timestamp%'],
        ['%stringz_pay_totalmedicalaidpay%', '%tmp_pay_scheme_liable%', '%tmp_show_pay_scheme_liable%'],
        ['%stringz_pay_totalpatientpay%', '%tmp_pay_patient_liable%', '%tmp_show_pay_patient_liable%'],
      ])}
    </section>
    <div id="pay" class="display-none"><div id="pay-info" class="pay-form-step display-none"></div></div>`,
  contentRef: `
    <section class="card stack">
      <h3>%stringz_pay_payref% <span>%tmp_pay_uuid%</span></h3>
      <div id="payinfo-reference"></div>
    </section>
    <div id="payinfo-payitemlist" class="fitted-table"></div>`,
};

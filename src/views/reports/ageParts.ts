/** The page of the age analysis and of the transaction age. */
import { figures, legend, reportPage } from './reportParts';

const debtorList = (id: string, title: string, shown: string) =>
  `<section class="report-section ${shown}"><h3>${title}</h3><div id="${id}" class="age-rows fitted-table"></div></section>`;

/** `prefix` is what the names of the report's fields begin with, and `counted` says what its count counts. */
export function agePage(title: string, prefix: string, counted: string): string {
  const total = (name: string) => `%tmp_${prefix}_total_${name}%`;
  const content = `
    <section class="report-section">
      ${figures([
        [counted, total('amount')],
        ['%stringz_report_owedbypatient%', total('patient_liable'), '%tmp_show_account%'],
        ['%stringz_report_owedbyscheme%', total('scheme_liable'), '%tmp_show_scheme%'],
        ['%stringz_report_owedtotal%', total('liable'), '%tmp_show_account% %tmp_show_scheme%'],
      ])}
      ${legend('%stringz_reportageanalysis_basis%')}
    </section>
    ${debtorList('report-billlist', '%stringz_reportageanalysis_patientdebt%', '%tmp_show_account%')}
    ${debtorList('report-claimlist', '%stringz_reportageanalysis_schemedebt%', '%tmp_show_scheme%')}`;
  return reportPage(title, content, { withoutSpan: true });
}

/**
 * Renders a scheme as two list items: an administrator heading, whose class placeholder lets it be
 * hidden when not wanted, and the line with the scheme's switches.
 */
export const SchemeScriptZero = {
  listItem: `
    <li class="scheme-line scheme-line-heading %tmp_show_medical_scheme_admin_name%">
      <b>%tmp_medical_scheme_admin_name%</b>
      <span>%stringz_scriptzero_scripting%</span>
      <span>%stringz_scriptzero_financials%</span>
    </li>
    <li class="scheme-line scheme-script-zero"><span>%tmp_medical_scheme_name%</span>%tmp_medical_scheme_script_zero%</li>`,
};

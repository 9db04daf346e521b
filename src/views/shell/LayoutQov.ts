/**
 * Builds the frame of the page: a header with menu, patient and user, then a backdrop, the main
 * content and the bottom bar. The containers start empty and are told apart by id. Both wrappers
 * use the same ids, so the page can hold one of them at a time.
 */
const layout = (backdrop: string, contentClass: string) => `
  <div id="layout-qov-wrapper">
    <header class="layout-qov-top">
      <nav id="layout-qov-menu"></nav>
      <div id="app-patient"></div>
      <div id="layout-qov-user"></div>
    </header>
    ${backdrop}
    <main id="layout-qov-content" class="${contentClass}"></main>
    <footer id="layout-qov-bottombar"></footer>
  </div>`;

/**
 * The plain wrapper keeps an empty div in the backdrop's place, so the frame has the same four
 * children either way.
 */
export const LayoutQov = {
  wrapper: layout('<div id="layout-qov-backdrop" aria-hidden="true">%layout-qov-backdrop%</div>', ''),
  wrapperPlain: layout('<div></div>', '%tmp_margin_top%'),
  contentPatient: `
    <p id="app-patient-name">%tmp_patient_name%</p>
    <p id="app-patient-reference">%tmp_account_reference%</p>`,
  contentTitle: `
    <li id="app-title">
      <h1 id="controller-title">%controller-title%</h1>
      <p id="controller-description"></p>
    </li>`,
};

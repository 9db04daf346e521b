import { controller, newController, orReport, Store, underOverlay, utils } from '../../utils';
import type { CustomTab } from './BillItemNew';
import type { BillData, BillInProgress } from './billInProgress';
import { codesOf, type TemplateData } from './templates';

/** The capture screen's tab for templates. `onLoad` gets a template's codes, priced for the bill's scheme. */
export function templatesTab(inProgress: BillInProgress, onLoad: (codes: BillData) => void): CustomTab {
  const done: string[] = [];

  function handleLoadTemplate(template: TemplateData, area: HTMLElement): void {
    const request = Store.BillTemplatePrice({
      bill_template_price_template: template,
      bill_template_price_med_number: inProgress.bill.bill_new_medical_scheme?.medical_scheme_med_number || undefined,
    });
    const apply = (priced?: TemplateData) => {
      if (!priced) utils.error.setViewError('%stringz_loading_failed%');
      else if (area.isConnected) onLoad(codesOf(priced));
    };
    controller('BillTemplatePrice').setBillTemplatePrice(
      request,
      underOverlay(orReport((answer) => apply(answer?.bill_template_price_template))),
    );
  }

  return {
    menu_tab_item: '%stringz_billtemplate_templates%',
    menu_tab_type: 'BillTemplate',
    menu_tab_cb: (_error, _tab, el) =>
      newController('BillTemplate').handleSetViewInput({ el, done }, (_error, template, type, action) => {
        if (action === 'load') handleLoadTemplate(template, el);
        else done.push(type);
      }),
  };
}

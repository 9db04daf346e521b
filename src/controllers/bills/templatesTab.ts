import type { Data } from '../../models';
import { controller, newController, reportProblem, Store } from '../../utils';
import type { CustomTab } from './BillItemNew';
import { type BillData, type BillInProgress, CODES } from './billInProgress';
import { tariffOf } from './payer';
import { codesOf, type TemplateData } from './templates';

/**
 * The tab for templates of the capture in `screen`. `onLoad` gets a template's codes, priced for the bill's scheme, once
 * the host knows which codes are special.
 */
export function templatesTab(
  screen: Element,
  inProgress: BillInProgress,
  whenKnown: (cb: () => void) => void,
  onLoad: (codes: BillData) => void,
): CustomTab {
  const done: string[] = [];

  const schemeNumber = () => tariffOf(inProgress.bill).medicalSchemeMedNumber;

  /** The overlay can be closed: by the time of the answer the bill may be another scheme's. */
  function handleLoadTemplate(template: TemplateData): void {
    const request = Store.BillTemplatePrice({
      bill_template_price_template: template,
      bill_template_price_med_number: schemeNumber(),
    });
    const apply = (answer: Data<'BillTemplatePrice'> | null) => {
      const priced = answer?.bill_template_price_template;
      if (!priced) reportProblem('%stringz_loading_failed%');
      else if (schemeNumber() !== request.bill_template_price_med_number) handleLoadTemplate(template);
      else onLoad(codesOf(priced));
    };
    const answer = inProgress.unlessChanged(screen, CODES, apply);
    controller('BillTemplatePrice').setBillTemplatePrice(request, (...priced) => whenKnown(() => answer(...priced)));
  }

  return {
    menu_tab_item: '%stringz_billtemplate_templates%',
    menu_tab_type: 'BillTemplate',
    menu_tab_cb: (_error, _tab, el) =>
      newController('BillTemplate').handleSetViewInput({ el, done }, (_error, template, type, action) => {
        if (action === 'load') handleLoadTemplate(template);
        else done.push(type);
      }),
  };
}

/*
 * Lists, previews, creates, edits and removes bill templates, and lets the capture screen save its
 * bill as one or load one into it. The list's pick is kept in `cache.billTemplateData`, on which
 * loading, editing and removing act. An editor puts the template's codes into the bill in progress
 * through `BillInfo`, and saving reads them back from there, so the form itself only adds the
 * name. Whether `cache.cb` is set tells the capture screen's tab from the manager.
 */
import { find, hide, show, showOnly, toggle } from '../../toolkit';
import {
  bound,
  Controller,
  controller,
  draw,
  fill,
  getDataFromUi,
  keepsTyped,
  newController,
  Store,
  utils,
  wrapped,
  written,
} from '../../utils';
import { changeTypeBasic } from '../../utils/Obj';
import { views } from '../../views';
import { openFresh } from '../core/freshEdit';
import { billInProgress } from './billInProgress';
import { linesOf } from './lines';
import { codesOf, linesOfTemplate, type TemplateData, templateOf } from './templates';

/**
 * With `load` the template is the one picked from the list; with `save` it is the one just stored.
 */
type TabCallback = (error: null, template: TemplateData, type: 'BillTemplate', action: 'save' | 'load') => void;

const allows = (action: 'ADD' | 'EDIT' | 'DELETE') => controller('UserPrivilege').allows('BillTemplate', action);

/** Of the bill, a template only needs its lines. */
function passesLineChecks(): boolean {
  // A failure here ends the check, so the message about missing lines does not come on top of it.
  if (!controller('BillInfo').passesInputChecks()) return false;
  const hasLines = linesOf(billInProgress().bill).length > 0;
  if (!hasLines) utils.validation.setUiFailedLightbox('%stringz_validation_billitemsrequired%');
  return hasLines;
}

/** The template manager, or the capture screen's tab. Both make their template of the bill in progress. */
export class BillTemplate extends Controller {
  cache: {
    el?: HTMLElement;
    /** Only the capture screen's tab has one. */
    cb?: TabCallback;
    /** The template that was picked last. */
    billTemplateData?: TemplateData;
  } = {};

  /** The manager. */
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    // Replaces the whole cache, because a `cb` left over from the tab would keep
    // `handleDoGoBackUi` from returning to the list.
    this.cache = { el };
    draw(el, wrapped(views.BillTemplate));
    cb?.();
    this.setViewManager();
  }

  handleDoAddBillTemplateUi(): void {
    if (allows('ADD')) this.setViewEditor(views.BillTemplate.contentNew, {});
  }

  /**
   * The picked row may be out of date, so the template is looked up again and the editor opens
   * with what is found.
   */
  handleDoEditBillTemplateUi(): void {
    const picked = this.cache.billTemplateData;
    if (!picked || !allows('EDIT')) return;
    const open = (template: TemplateData) => this.setViewEditor(views.BillTemplate.contentEdit, template);
    controller('BillTemplateList').findBillTemplate(picked, openFresh(open));
  }

  /**
   * The question refers to the next method by its name in a string, so the two must be renamed
   * together.
   */
  handleDoRemoveBillTemplateUi(): void {
    if (!allows('DELETE')) return;
    const question = '%stringz_billtemplate_youwanttodiscardthisthing%';
    utils.validation.setUiSureLightbox(question, 'BillTemplate.handleDoRemoveBillTemplate');
  }

  /**
   * A removal is an edit that sets the template inactive, and it carries nothing but the id
   * besides.
   */
  handleDoRemoveBillTemplate(): void {
    controller('Lightbox').removeViewFullscreen();
    const removal = Store.BillTemplateEdit({
      bill_template_edit_id: this.cache.billTemplateData?.bill_template_id,
      bill_template_edit_active: false,
    });
    const reload = () => this.setViewManager();
    controller('BillTemplateEdit').setBillTemplateEdit(removal, written({ onEnd: reload }));
  }

  /** The capture screen's tab. `done` holds the type once a template has been saved from this bill. */
  handleSetViewInput({ el, done }: { el: HTMLElement; done: readonly string[] }, cb: TabCallback): void {
    this.cache = { el, cb };
    draw(el, views.BillTemplate.contentInput);
    toggle(this.part('save'), !done.includes('BillTemplate'));
  }

  /**
   * The privilege and the lines are checked before the dialog opens, and `checkedTemplate` checks
   * the lines again on saving.
   */
  handleDoAddUi(): void {
    if (!allows('ADD') || !passesLineChecks()) return;
    const dialog = controller('Lightbox').setViewFullscreen(bound(views.BillTemplate.contentAdd, Store.BillTemplate()));
    this.setViewSummary(find(dialog, '#billtemplate-summary'), templateOf(billInProgress().bill));
    keepsTyped(dialog, 'BillTemplateNew');
  }

  handleDoLoadUi(): void {
    if (!controller('UserPrivilege').allows('Template', 'VIEW')) return;
    const dialog = controller('Lightbox').setViewFullscreen(views.BillTemplate.contentLoad);
    this.setViewList(dialog, 'billtemplateload', views.BillTemplate.contentControlsLoad);
  }

  /**
   * If nothing was picked, this just closes the dialog.
   */
  handleDoLoadBillTemplateUi(): void {
    const { cb, billTemplateData } = this.cache;
    controller('Lightbox').removeViewFullscreen();
    if (billTemplateData) cb?.(null, billTemplateData, 'BillTemplate', 'load');
  }

  handleDoSaveBillTemplateUi(form: HTMLElement): void {
    const template = this.checkedTemplate(form);
    if (template) this.handleDoSaveBillTemplate(template);
  }

  /**
   * The id comes from the pick, which stays in the cache while the editor is open. Its presence
   * makes the save an edit rather than a new template.
   */
  handleDoUpdateBillTemplateUi(form: HTMLElement): void {
    const template = this.checkedTemplate(form);
    const bill_template_id = this.cache.billTemplateData?.bill_template_id;
    if (template) this.handleDoSaveBillTemplate({ ...template, bill_template_id });
  }

  /** Leaves the dialogs and, in the manager, the editor. */
  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
    if (!this.cache.cb) this.setViewManager();
  }

  /**
   * The name is checked first, and the lines only if it passes. The result takes its content from
   * the bill and its name from the form; undefined means that a check failed.
   */
  private checkedTemplate(form: HTMLElement): TemplateData | undefined {
    const named = getDataFromUi(form, Store.BillTemplate());
    const { passesChecks, requiredCheck } = utils.validation;
    const passes =
      passesChecks(form, find(form, '#billtemplate-validation'), [requiredCheck(named, ['bill_template_name'])]) &&
      passesLineChecks();
    const { bill_template_name } = named;
    return passes ? { ...templateOf(controller('BillInfo').billForTemplate()), bill_template_name } : undefined;
  }

  private handleDoSaveBillTemplate(template: TemplateData): void {
    // The order matters: going back closes the open dialog, so the success message has to come
    // last or it would be closed too. In the tab, the save part is hidden once this bill has been
    // saved.
    const onAnswer = () => {
      this.handleDoGoBackUi();
      if (this.cache.cb) hide(this.part('save'));
      this.cache.cb?.(null, template, 'BillTemplate', 'save');
      controller('Lightbox').setViewFullscreen(views.BillTemplate.contentSuccess);
    };
    const done = written<object>({ locks: this.cache.el, onAnswer });
    // Each request wants the same fields under its own prefix, as `bill_template_edit_id` in the
    // removal shows.
    const under = (prefix: string) => changeTypeBasic(template, {}, 'bill_template', prefix);
    if (template.bill_template_id) {
      controller('BillTemplateEdit').setBillTemplateEdit(Store.BillTemplateEdit(under('bill_template_edit')), done);
    } else {
      controller('BillTemplateNew').setBillTemplateNew(Store.BillTemplateNew(under('bill_template_new')), done);
    }
  }

  /**
   * Empties the editor before the list is shown, as `setViewEditor` empties the preview in turn.
   */
  private setViewManager(): void {
    this.part('billtemplatenew').replaceChildren();
    showOnly(this.part('content'));
    this.setViewList(this.part('content'), 'billtemplate', views.BillTemplate.contentControlsFull);
  }

  /** The templates, and beside them the summary of the one that is picked. */
  private setViewList(root: HTMLElement, name: string, controls: string): void {
    // `name` is the prefix of the ids in `root`: `billtemplate` finds `#billtemplate-preview` in
    // the manager, `billtemplateload` finds `#billtemplateload-preview` in the load dialog.
    const preview = find(root, `#${name}-preview`);
    const emptyNote = find(root, '.empty');
    // A new list starts without a pick, so an earlier one cannot be loaded or edited by mistake.
    this.cache.billTemplateData = undefined;
    hide(preview, emptyNote);
    const list = { el: find(root, `#${name}-list`), onDone: (total: number) => toggle(emptyNote, total === 0) };
    newController('BillTemplateList').handleSetView(list, (_error, template) => {
      this.cache.billTemplateData = template;
      const markup = fill(views.BillTemplate.contentPreview, { 'billtemplate-controls': controls });
      draw(preview, markup, { bill_template_name: template.bill_template_name });
      this.setViewSummary(find(preview, '#billtemplate-summary'), template);
      show(preview);
      // Comes after `show`, since a hidden element cannot be scrolled to. The call is optional
      // because a simulated page such as jsdom lacks the method.
      preview.scrollIntoView?.({ block: 'nearest' });
    });
  }

  private setViewSummary(el: HTMLElement, template: TemplateData): void {
    const diagnoses = template.bill_template_diagnosis;
    draw(el, views.BillTemplate.contentSummary);
    controller('DiagnosisList').setViewListDisabled(find(el, '#billtemplate-diagnosis'), diagnoses, true);
    const lines = find(el, '#billtemplate-billitem');
    controller('BillItemList').setViewListDiabled(lines, linesOfTemplate(template), diagnoses, null, true);
  }

  /**
   * The markup is drawn first, since the name field is looked up in it afterwards. A fresh
   * `BillInfo` in template mode then receives the codes; a new template passes an empty object, so
   * it brings none of its own.
   */
  private setViewEditor(markup: string, template: TemplateData): void {
    const el = this.part('billtemplatenew');
    draw(el, markup, { bill_template_name: template.bill_template_name });
    showOnly(el);
    this.part('preview').replaceChildren();
    const capture = newController('BillInfo');
    capture.handleSetView({ el: this.part('billnew'), billInfo: { bill_info_template_mode: true } });
    capture.handleReplaceCodes(codesOf(template));
    find(el, '#bill_template_name').focus();
  }

  /**
   * Looks below the current `el`, or in the whole document before a view has been set.
   */
  private part(name: string): HTMLElement {
    return find(this.cache.el ?? document, `#billtemplate-${name}`);
  }
}

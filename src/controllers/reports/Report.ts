/*
 * Shows one of two regions inside the report container: first the chooser, then the output of the
 * report chosen there. A choice must pass the privilege check before the output region is shown
 * and the report draws itself into it. The cache holds the screen's element and the step last
 * shown, and going back reads that step to decide where to lead.
 */
import { find, focusPlace, isFocusLost, show, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';
import type { ReportScreen } from './reportScreen';

/** The screen "Reports": the chooser, and then the chosen report in its place. */
export class Report extends Controller {
  private cache: { el?: HTMLElement; step?: 'search' | 'output' } = {};

  handleSetViewQov({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache = { el };
    draw(el, wrapped(views.Report));
    cb?.();
  }

  handleSetViewReportSearch(): void {
    const el = this.showStep('search');
    newController('ReportSearch').handleSetView({ el }, (_, report, name) =>
      this.handleSetViewReportOutput(report, name),
    );
    controller('App').setViewQovDescription('ReportSearch');
  }

  handleSetViewReportOutput(report: ReportScreen, name: string): void {
    // Returns before showStep, so a refused report leaves the chooser and the remembered step as
    // they were.
    if (!controller('UserPrivilege').allows(report.controller, 'VIEW')) return;
    const el = this.showStep('output');
    report.handleSetView({ el });
    focusPlace(el.querySelector('h2'));
    controller('App').setViewQovDescription(name);
  }

  /** A report that is running goes on behind the chooser. */
  handleGoBack(): void {
    if (this.cache.step === 'search') return controller('App').initEarlierScreen();
    controller('MenuQov').handleInitFirstSubMenuQov();
    // Focus that still has a place is left alone; only lost focus goes to the chooser's first row.
    if (isFocusLost()) this.cache.el?.querySelector<HTMLElement>('#report-search .row')?.focus();
  }

  private showStep(step: 'search' | 'output'): HTMLElement {
    const container = find(this.cache.el ?? document, '#report');
    const region = find(container, `#report-${step}`);
    this.cache.step = step;
    show(container);
    showOnly(region);
    return region;
  }
}

/*
 * Draws a list of reports and hands the chosen one to whoever opened the list. The view keeps the
 * callback in `cache` and gives each row its class name without the prefix; the choice puts the
 * prefix back, builds that controller and passes it to the callback.
 */
import { find } from '../../toolkit';
import { Controller, draw, drawList, fill, isControllerName, newController } from '../../utils';
import { views } from '../../views';
import { appDef } from '../shell/app-def';
import { ReportScreen } from './reportScreen';

type Chosen = (error: null, report: ReportScreen, name: string) => void;

const PREFIX = 'Report';

/** The chooser. It lists the reports of the definition table. */
export class ReportSearch extends Controller {
  private cache: { cb?: Chosen } = {};

  handleSetView({ el }: { el: HTMLElement }, cb: Chosen): void {
    this.cache = { cb };
    const { wrapper, content, listItem } = views.ReportSearch;
    const rows = appDef
      .filter((row) => row.controllers_nested_menu_item === 'DashboardReport')
      .map((row) => ({ ...row, tmp_suffix: row.controllers_class.slice(PREFIX.length) }));
    draw(el, fill(wrapper, { 'reportsearch-content': content }));
    drawList(find(el, '#reportsearch'), { rows, item: listItem });
  }

  handleDoReportInitUi(suffix: string): void {
    const name = PREFIX + suffix;
    const report = isControllerName(name) && newController(name);
    // `Script` would give `ReportScript`, which extends `Controller` and not `ReportScreen`, so
    // the callback would not run.
    if (report instanceof ReportScreen) this.cache.cb?.(null, report, name);
  }
}

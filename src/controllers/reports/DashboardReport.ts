import { Controller, controller, draw, fill } from '../../utils';
import { views } from '../../views';

/** The parent of the reports in the definition table. No menu leads to its page: `Report` is the way to them. */
export class DashboardReport extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    const { wrapper, content } = views.DashboardReport;
    draw(el, fill(wrapper, { 'dashboardreport-logo': views.Image.logoPng, 'dashboardreport-content': content }));
    cb?.();
  }

  handleGoBack(): void {
    controller('App').init();
  }
}

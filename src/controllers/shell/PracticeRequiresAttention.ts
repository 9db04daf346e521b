import { SESSION_PRACTICE } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, drawMore, latest, Store, wrapped } from '../../utils';
import { views } from '../../views';

/** In the order in which they are counted and shown. */
const KINDS = [
  { tmp_type: 'responsepending', tmp_display: '%stringz_app_responsepending%', tmp_color: 'color-blue' },
  { tmp_type: 'incomplete', tmp_display: '%stringz_app_incompleteclaim%', tmp_color: 'color-dark-red' },
  { tmp_type: 'sendlater', tmp_display: '%stringz_app_sendlaterclaim%', tmp_color: 'color-orange' },
  { tmp_type: 'rejected', tmp_display: '%stringz_claims_rejected%', tmp_color: 'color-yellow' },
];

type Kind = (typeof KINDS)[number];

function addLine(host: HTMLElement, kind: Kind, tmp_count?: number): void {
  const line = { ...kind, tmp_count, tmp_function: 'PracticeRequiresAttention.handleDoSelectNotification' };
  controller('Loading').removeViewGif(host);
  drawMore(host, views.PracticeRequiresAttention.line, line);
}

/** "Nothing to action" is said only when every count is known. */
function conclude(host: HTMLElement, anyFailed: boolean): void {
  controller('Loading').removeViewGif(host);
  if (anyFailed) drawMore(host, views.PracticeRequiresAttention.contentFailed);
  else if (host.childElementCount === 0) draw(host, views.PracticeRequiresAttention.contentNothingToAction);
}

/** The dashboard's counts of claims that wait for someone. Each leads to those claims in the EDI log. */
export class PracticeRequiresAttention extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, wrapped(views.PracticeRequiresAttention));
    cb?.();

    const host = find(el, '#practicerequiresattention-notification');
    controller('Loading').setViewGif(host);
    this.countInTurn(host, KINDS);
  }

  handleDoSelectNotification(type: string): void {
    const ediFilter = Store.EdiFilter(type === 'rejected' ? { edi_filter_status: type } : { edi_filter_state: type });
    controller('App').init('EdiLog', { ediFilter });
  }

  /** One request at a time, and no further one once the host has left the page. */
  private countInTurn(host: HTMLElement, [kind, ...rest]: Kind[], anyFailed = false): void {
    if (!kind) return conclude(host, anyFailed);
    const query = Store.PracticeRequiresAttention({
      practice_requires_attention_practice_id: SESSION_PRACTICE,
      practice_requires_attention_type: kind.tmp_type,
    });
    this.getPracticeRequiresAttention(
      query,
      latest(host, (error, answer) => {
        const count = answer?.practice_requires_attention_result;
        if (Number(count) >= 1) addLine(host, kind, count);
        this.countInTurn(host, rest, anyFailed || !!error);
      }),
    );
  }
}

/*
 * Requests the practice's tips and draws them in two steps: first a list of numbered places, then
 * each tip into its own place through `PerformanceTipList`. The callback hears of an error or gets
 * the tips, with null for an answer that has none.
 */
import type { Callback, Rec } from '../../models';
import type { PerformanceTip } from '../../models/reports/performance';
import { find } from '../../toolkit';
import { Controller, controller, drawList } from '../../utils';
import { views } from '../../views';
import { blockAnswer } from './chartBlock';

type Tips = Rec<'PracticePerformanceTips'>;

/** The advice that the server has for the practice, in the server's order. */
export class PracticePerformanceTips extends Controller {
  handleSetView(args: { el: HTMLElement; practicePerformanceTips: Tips }, cb?: Callback<PerformanceTip[]>): void {
    const { el } = args;
    const take = ({ practice_performance_tips_results: tips }: Tips) => {
      // An empty list draws nothing but still reaches the callback as a success.
      if (tips?.length) this.setView(el, tips);
      cb?.(null, tips ?? null);
    };
    this.getPracticePerformanceTips(
      args.practicePerformanceTips,
      blockAnswer(el, take, (error) => cb?.(error, null)),
    );
  }

  private setView(el: HTMLElement, tips: PerformanceTip[]): void {
    const { content: frame, listItem: item } = views.PracticePerformanceTips;
    // The places must exist before `find` looks for them; the first tip goes into ppt-0.
    drawList(el, { rows: tips.map((_, n) => ({ tmp_id: `ppt-${n}` })), frame, item });
    tips.forEach((tip, n) => {
      controller('PerformanceTipList').setViewTable({ el: find(el, `#ppt-${n}`), performanceTipListResults: [tip] });
    });
  }
}

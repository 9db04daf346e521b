import type { Callback, Data, Rec } from '../../models';
import { findAll, setSelect } from '../../toolkit';
import { Controller, drawMore, fill, orReport, Store, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerSelect, drawSelect } from '../core/choices';

export type StatusType = Data<'ClaimStatusType'>;

/** The class of a status's option, and of the rows that have the status: "CON(REJ)" gives "CON_REJ_". */
export const statusClassOf = (code = ''): string => code.replace(/[() ]/g, '_');

/** The select of claim statuses. It reads them once. */
export class ClaimStatusTypeList extends Controller {
  cache: { claimStatusTypeItems: StatusType[] } = { claimStatusTypeItems: [] };

  readonly handleDoSelectClaimStatusTypeList = answerSelect;

  /** `cb` gets every choice, nothing for the first option, or the failure to read the list. */
  handleSetViewSelect(
    { el, smaller, onDrawn }: { el: HTMLElement; smaller?: boolean; onDrawn?(): void },
    cb: Callback<StatusType>,
  ): void {
    const setView = (types: StatusType[] | null) => {
      this.cache.claimStatusTypeItems = types ?? [];
      const frame = smaller ? views.List.selectFunctSmaller : views.List.selectFunct;
      drawSelect(
        el,
        {
          template: fill(frame, { string_btn_select: '%stringz_claimstatustypelist_claimstatusfilter%' }),
          id: 'claimstatustype',
          handler: 'ClaimStatusTypeList.handleDoSelectClaimStatusTypeList',
          rows: types ?? [],
          textOf: (type) => type.claim_status_type_description,
          classOf: (type) => statusClassOf(type.claim_status_type_code),
        },
        (_, type) => cb(null, type ?? null),
      );
      onDrawn?.();
    };
    const onAnswer = whileLoading(
      el,
      orReport(setView, (error) => cb(error, null)),
    );
    const kept = this.cache.claimStatusTypeItems;
    if (kept.length) onAnswer(null, kept);
    else this.getClaimStatusTypeList(Store.ClaimStatusType(), onAnswer);
  }

  /** Shows the status as chosen, without answering. One that the list lacks shows the first option. */
  handleUpdateViewSelect(el: HTMLElement, type?: StatusType | null): void {
    const codes = this.cache.claimStatusTypeItems.map((item) => item.claim_status_type_code);
    const select = el.querySelector('select');
    if (select) setSelect(select, codes.indexOf(type?.claim_status_type_code));
  }

  setViewError(el: HTMLElement): void {
    drawMore(el.querySelector('.select')?.parentElement ?? el, views.ClaimStatusTypeList.contentError);
  }

  removeViewError(el: HTMLElement): void {
    for (const note of findAll(el, '[id="claimstatustypelist-error"]')) note.remove();
  }

  getClaimStatusTypeList(record: Rec<'ClaimStatusType'>, cb: Callback<StatusType[]>): void {
    record.get(record, cb);
  }
}

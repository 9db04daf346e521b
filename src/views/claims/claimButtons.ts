/*
 * Turns a set of operations into a row of buttons for a claim or a bill. The table of looks fixes
 * label, tip, kind and order, while the caller decides by its operations which buttons exist at
 * all.
 */
import { type Button, button, type Operation } from '../core/parts';

type Look = [label: string, tip: string, kind?: Button['kind']];

/**
 * The order of the keys is the order of the buttons on screen. `satisfies` checks each entry but
 * keeps the exact keys, which is what limits the operations a caller may name.
 */
const LOOKS = {
  pay: ['%stringz_claim_pay%', '%stringz_btn_pay%', 'primary'],
  edit: ['%stringz_claimsedit_editclaim%', '%stringz_btn_edit%'],
  resubmit: ['%stringz_claims_resubmitclaim%', '%stringz_btn_resubmit%'],
  journal: ['%stringz_app_journal%', '%stringz_btn_journal%'],
  movement: ['%stringz_financialmovement_financialmovement%', '%stringz_btn_move%'],
  repeat: ['%stringz_claim_repeat%', '%stringz_btn_repeat%'],
  statement: ['%stringz_claim_statement%', '%stringz_btn_print%'],
  sicknote: ['%stringz_claim_sicknote%', '%stringz_btn_print%'],
  account: ['%stringz_billnew_openaccount%', '%stringz_btn_open%'],
  reverse: ['%stringz_claimsreverse_title%', '%stringz_btn_reverse%'],
  archive: ['%stringz_claim_archive%', '%stringz_btn_archive%'],
  unarchive: ['%stringz_claim_unarchive%', '%stringz_btn_unarchive%'],
  delete: ['%stringz_claim_delete%', '%stringz_btn_delete%', 'danger'],
  undelete: ['%stringz_claim_undelete%', '%stringz_btn_undelete%'],
} satisfies Record<string, Look>;

/** The buttons of a claim or a bill, each hidden until it is offered. The operations get `view` if that is given. */
export function claimButtons(
  prefix: 'claims' | 'bill',
  operations: { [A in keyof typeof LOOKS]?: Operation },
  view?: string,
): string {
  // A map allows lookup by the plain string keys that `Object.entries` yields.
  const named = new Map(Object.entries(operations));
  // For example, prefix `claims` with only `pay` given yields one hidden primary button with the
  // id `claims_pay`. Entries without a kind, such as `edit`, become secondary.
  const buttons = Object.entries<Look>(LOOKS).map(([action, [label, tip, kind = 'secondary']]) => {
    const click = named.get(action);
    // An action without an operation adds an empty string, so it leaves no gap. An empty `view`
    // counts as not given.
    return click
      ? button(label, { id: `${prefix}_${action}`, tip, kind, click, args: view ? [view] : [], hidden: true })
      : '';
  });
  return buttons.join('');
}

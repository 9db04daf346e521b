/** The one mechanism behind the administrator selects and the plan selects. */

import type { Callback, Id } from '../../models';
import { holdPassedOptions, setSelect } from '../../toolkit';
import { type Action, isSameId, orReport, utils, whileLoading } from '../../utils';
import { labelledSelect } from '../../views/core/panes';
import { drawSelect, type Fetch } from '../core/choices';

export interface SchemeSelect<Row> {
  id: string;
  handler: Action;
  label: string;
  /** The text of the first option. */
  prompt: string;
  showLabel?: boolean;
  required?: boolean;
  /** Whether a pick ends the picker in which it stands. */
  endsPicker?: boolean;
  fetch: Fetch<Row>;
  textOf(row: Row): string | undefined;
  keyOf(row: Row): Id | undefined;
  /** Is picked as soon as the select stands. If the list lacks it, it joins the list, so that a save keeps it. */
  stored?: Row;
}

/** `cb` gets every pick, nothing for the first option, or the failure to read the list. */
export function loadSchemeSelect<Row>(host: HTMLElement, options: SchemeSelect<Row>, cb: Callback<Row>): void {
  const { label, prompt, keyOf, stored } = options;
  const storedId = stored && keyOf(stored);
  const isStored = (row: Row) => isSameId(keyOf(row), storedId);

  function setView(listed: Row[] | null): void {
    const rows = [...(listed ?? [])];
    if (stored && storedId && !rows.some(isStored)) rows.push(stored);
    const template = labelledSelect(label, prompt);
    const select = drawSelect(host, { ...options, template, rows }, (_, row) => cb(null, row ?? null));
    const position = rows.findIndex(isStored);
    if (position >= 0) setSelect(select, position, { notify: true });
    if (options.endsPicker) holdPassedOptions(select);
    if (options.required) utils.validation.setUiRequired(host, [options.id]);
  }

  const onFailure = (error: string) => cb(error, null);
  host.replaceChildren();
  options.fetch(whileLoading(host, orReport(setView, onFailure)));
}

/*
 * Draws user log entries as a table, passing each through `describeAction` first, so that the
 * markup binds that function's result and not the raw entry.
 */
import type { Action } from '../../models/reports/books';
import { Controller, drawList } from '../../utils';
import { views } from '../../views';
import { describeAction } from './actionRows';

/** Entries of the user log as a table. */
export class ActionList extends Controller {
  setViewTable({ el, actionListResults }: { el: HTMLElement; actionListResults: readonly Action[] }): void {
    const { listItemTable: item, listHeadingsTable: headings } = views.ActionList;
    drawList(el, { rows: actionListResults.map(describeAction), item, headings });
  }
}

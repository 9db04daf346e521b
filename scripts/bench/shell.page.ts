import { find, findAll } from '../../src/toolkit/dom';
import type { Controllers } from '../../src/utils';
import { timeWithLayout } from './stopwatch.page';

/** The page's own controllers: importing them would bundle a second set. */
const page = window as Window & typeof globalThis & Controllers;

/** From the click on the top dashboard's tile to the laid-out screen, of which `drawn` is a part. */
export async function timeScreenChange(screen: string, drawn: string, runs: number): Promise<number[]> {
  const times = [];
  for (let run = 0; run < runs; run++) {
    page.App.init('Dashboard');
    const entry = find(document, `[data-arg="${screen}"]`);
    times.push(await timeWithLayout(() => entry.click()));
    if (!find(document, drawn).offsetHeight) throw new Error(`${screen} was not drawn`);
  }
  return times;
}

/** The account's menu under a name that no controller has, so that the first tab's own work is not counted. */
export async function timeMenu(runs: number): Promise<number[]> {
  const renamed = JSON.stringify(page.App.appDef).replaceAll('"Account"', '"MenuAlone"');
  const args = { appDef: JSON.parse(renamed), Controller: 'MenuAlone', defaultController: 'Dashboard' };
  page.App.init('Settings');
  const el = find(document, '#layout-qov-menu');
  const tabs = () => findAll(el, '#menu-qov-sub-items .menu-item');

  const times = [];
  for (let run = 0; run < runs; run++) {
    el.replaceChildren();
    const time = await timeWithLayout(() => {
      page.MenuQov.handleSetView({ ...args, el, controllerArgs: {} });
      // The menu hides tabs that have no operation.
      for (const tab of tabs()) tab.classList.remove('display-none');
    });
    times.push(time);
    const shown = tabs().filter((tab) => tab.offsetHeight).length;
    if (shown !== 13) throw new Error(`${shown} tabs were drawn`);
  }
  return times;
}

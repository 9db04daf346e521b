/*
 * Times two screen changes from the top dashboard and the drawing of the account's menu. Each
 * benchmark logs in on its own and leaves the repeated timing to a script in the page.
 */
import { type Benchmark, callInPage, loggedIn } from './frame';

const screenChange = (name: string, screen: string, drawn: string): Benchmark => ({
  name: `From the choice to the drawn ${name}`,
  unit: 'ms',
  aim: 50,
  samples: async (stage) => callInPage(await loggedIn(stage), 'shell.page.ts', 'timeScreenChange', screen, drawn, 31),
});

export const benchmarks: Benchmark[] = [
  screenChange('edition dashboard', 'DashboardZephraOnline', '#dashboardzephraonline-wrapper'),
  screenChange('settings', 'Settings', '#menu-qov-sub-items'),
  {
    name: 'Menu with thirteen tabs, drawn and laid out',
    unit: 'ms',
    aim: 5,
    samples: async (stage) => callInPage(await loggedIn(stage), 'shell.page.ts', 'timeMenu', 101),
  },
];

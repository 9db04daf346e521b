import { demoLogins } from '../../server/seed/logins';
import { serverSettings } from '../../server/settings';
import { type Benchmark, callInPage, type Stage } from './frame';

/** Logs in; after that no request leaves the page, so no answer's work falls into a measurement. */
async function loggedIn({ newPage }: Stage) {
  const page = await newPage();
  await page.goto('/');
  await page.fill('#login_practice_number', demoLogins.admin);
  await page.fill('#login_password', serverSettings({}).demoPassword);
  await page.keyboard.press('Enter');
  await page.waitForSelector('#dashboard-welcome');
  await page.evaluate('void (XMLHttpRequest.prototype.send = () => {})');
  return page;
}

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

/*
 * Writes names full of markup into the database and checks that the screens show them letter by
 * letter. They are stored before the login, so the first screen already has to deal with them.
 */
import { expect, test } from '../fixtures';
import { choose, logIn } from '../steps';

/** Breaks out of an attribute, an option and a text, and holds a reference and a replacement pattern. */
const hostile = (word: string) => `"'></option></select><img src=x><u>${word}</u> &amp; $&`;

test('markup in names shows as typed on both dashboards and in the user bar', async ({ page, server }) => {
  const [practice, location, person] = [hostile('Practice'), hostile('Rooms'), hostile('Person')];
  server.db.prepare('UPDATE practices SET practice_name = ?').run(practice);
  server.db.prepare('UPDATE locations SET pos_location = ? WHERE pos_id = 1').run(location);
  server.db.prepare("UPDATE persons SET person_first_name = ? WHERE person_first_name = 'Ayanda'").run(person);
  // These elements come into being if a name is read as markup instead of text. The locator is
  // looked up anew at each check.
  const injected = page.locator('u, img[src="x"]');

  await logIn(page);
  await expect(page.locator('#dashboard-welcome')).toContainText(practice);
  // Has meaning only after the name has appeared, since an empty page has no such elements either.
  await expect(injected).toHaveCount(0);

  await choose(page, 'Vorla Zephra Online');
  await expect(page.locator('#userbar-meta-user')).toHaveText(practice);
  await expect(page.getByRole('region', { name: 'Recent Viewed Accounts' })).toContainText(person);
  await page.locator('#userbar-meta-location select').selectOption('1');
  // An option holds plain text, so the name must come through whole, including its own closing
  // tags.
  await expect(page.locator('#userbar-meta-location option:checked')).toHaveText(location);
  await expect(injected).toHaveCount(0);
});

import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { tokenOf, tryAgain } from './player.ts';

/** All players get the same missions. */
const game = openGame({}, async (call) => {
  await call.all`create function same_missions() returns trigger language plpgsql as $$ begin
      new.codes := array['daily', 'bell', 'rest'];
      return new;
    end $$`;
  await call.all`create trigger same_missions before insert on missions
    for each row execute function same_missions()`;
});
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

async function doWithout(page: Page, action: string, args = {}) {
  await game.ask(`/rest/v1/rpc/${action}`, args, await tokenOf(page));
}

test('missions lead to their places and pay, and all three together bring a bonus', async () => {
  const page = await game.visit('/', { as: '@busy', ...phone });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await doWithout(page, 'empire_missions');
  await doWithout(page, 'empire_bell_ring');
  await doWithout(page, 'empire_need_do', { p_act: 'shower' });

  // The menu's tiles don't move when the progress arrives late.
  let answer = () => {};
  const later = new Promise<void>((done) => {
    answer = done;
  });
  await page.route('**/rpc/empire_me', (route) => later.then(() => route.continue()));
  await page.reload();
  await page.waitForFunction(() => __zezoApi);
  await page.evaluate(() => __zezoApi?.panel('menu'));
  const tile = page.getByRole('button', { name: /^Earn coins/ });
  const place = async () => (await tile.boundingBox())?.y;
  await tile.waitFor();
  await page
    .locator('#cpanel')
    .evaluate((panel) => Promise.all(panel.getAnimations().map(({ finished }) => finished)));
  const before = await place();
  answer();
  await page.waitForFunction(() => __zezoApi?.zezo().me?.finished.length);
  expect(await place()).toBe(before);
  await page.evaluate(() => __zezoApi?.panel('missions'));
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  await page.getByText('Take your daily reward').waitFor();
  const bonus = page.getByRole('button', { name: 'Claim', exact: true }).last();
  expect(await bonus.isDisabled()).toBe(true);
  await press('Go');
  await press('Claim 1,000 ¢');
  await page.getByText('+1,000 coins').waitFor();
  await page.evaluate(() => __zezoApi?.panel('missions'));
  await expect.poll(() => page.getByRole('button', { name: 'Claim', exact: true }).count()).toBe(4);
  // Claimed missions make room for the next ones without waiting for the server's list.
  await page.route('**/rpc/empire_missions', () => {});
  for (let claimed = 1; claimed <= 3; claimed++) {
    await press('Claim');
    await page.getByText(`${claimed} / 3 claimed`).waitFor();
  }
  await press('Claim');
  await page.getByText('Claimed', { exact: true }).waitFor();
});

test('achievements pay when they are viewed, and goals offer a retry after an error', async () => {
  const page = await game.visit('/', { as: '@proud' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await doWithout(page, 'empire_bell_ring');
  await page.evaluate(() => __zezoApi?.panel('ach'));
  await page.getByText('1 new achievement! +').waitFor();
  await page.getByText('1 of').waitFor();

  await page.route('**/empire_goals_me', (route) => route.abort());
  await page.evaluate(() => __zezoApi?.panel('goals'));
  await page.getByText('This could not be loaded').waitFor();
  await page.unroute('**/empire_goals_me');
  await tryAgain(page);
  await page.getByText('Collect 10,000 coins of rent.').waitFor();
});

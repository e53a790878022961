import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { EarnState } from '../records/money/earning.ts';
import type { ZezoTask } from '../records/money/tasks.ts';
import { openGame } from './game.ts';
import { positionOf } from './on-the-map.ts';
import { tokenOf } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** Sends a request with the page's access token. */
async function ask<Answer>(page: Page, call: string) {
  const token = await tokenOf(page);
  return game.ask<Answer>(`/rest/v1/rpc/${call}`, {}, token);
}

async function jobAtOneCorner(page: Page) {
  const { tasks } = await ask<EarnState>(page, 'empire_earn');
  const job = tasks.list.find(({ bx }) => bx === undefined);
  if (!job) throw new Error('no job at one corner');
  return job;
}

/** Finds a job on the map, and starts it at its pin. */
async function begin(page: Page): Promise<ZezoTask> {
  const job = await jobAtOneCorner(page);
  try {
    await page.evaluate(() => __zezoApi?.panel('earn'));
    const row = page.getByRole('listitem').filter({ hasText: job.title });
    await row.getByRole('button', { name: 'Show' }).click();

    const { x, y } = await positionOf(page, { x: job.ax, y: job.ay });
    // The head of the pin is above its corner.
    await page.touchscreen.tap(x, y - 40);
    const card = page.locator('#ctile');
    await card.getByText(`Zezo task: ${job.title}`).waitFor();
    await card.getByRole('button', { name: 'Start task' }).click();
    await card.getByText('On the way…').waitFor();
    return job;
  } catch (failure) {
    // Jobs change every few hours, which may happen during the search.
    if ((await jobAtOneCorner(page)).idx === job.idx) throw failure;
    return begin(page);
  }
}

test('a job around town starts at its pin on the map, and pays when its time is up', async () => {
  const page = await game.visit('/', { as: '@jobber', drawsMap: true, ...phone });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const { balance } = await ask<{ balance: number }>(page, 'empire_me');
  const job = await begin(page);
  const card = page.locator('#ctile');
  await card.getByRole('button', { name: 'Finish' }).click();
  await page.getByText(`Task done! +${2 * job.reward} coins`).waitFor();

  await card.getByText('Zezo task').waitFor({ state: 'detached' });
  const after = await ask<{ balance: number }>(page, 'empire_me');
  expect(after.balance).toBe(balance + 2 * job.reward);
});

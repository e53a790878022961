import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

test('a player finds the opening bell on Home, and rings it once a day', async () => {
  const page = await game.visit('/', { as: '@ringer', timezoneId: 'Europe/Amsterdam' });
  await page.getByRole('button', { name: 'Opening bell' }).click();
  const ring = page.getByRole('button', { name: /Ring the bell/ });
  await ring.click();
  await page.getByText('Ding ding! +500 coins · streak 1').waitFor();
  await page.getByText('Rung today. Come back tomorrow to keep your streak (day 1 of 7).').waitFor();
  expect(await ring.isDisabled()).toBe(true);
  await expect.poll(() => page.getByRole('row', { name: 'Total' }).innerText()).toMatch(/\+500\s+\+500/);
  await page.getByText('Top earners this week').waitFor();

  const guest = await game.visit('/');
  await guest.waitForFunction(() => __zezoApi?.zezo().ready);
  await guest.evaluate(() => __zezoApi?.panel('nyse'));
  await guest.getByText('Sign in to ring the bell every day for free coins.').waitFor();
  expect(await guest.getByRole('row', { name: 'Total' }).innerText()).toMatch(/–\s+–/);
});

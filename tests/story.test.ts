import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { catchFish, tokenOf, waitForMessage, waitForText, write } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

function button(page: Page, name: string | RegExp) {
  return page.locator('#cpanel, dialog, .cintro').getByRole('button', { name, exact: true }).first();
}

test('a newcomer plays the whole story on a phone', async () => {
  const page = await game.visit('/', { as: '@thumb', isNew: true, ...phone });
  /** Presses a button that must be visible without scrolling. */
  async function press(name: string | RegExp) {
    const target = button(page, name);
    await expect.poll(() => target.isEnabled(), { message: `${name} can be pressed` }).toBe(true);
    const isOnTop = (element: Element) => {
      const { left, top, width, height } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
    };
    await expect.poll(() => target.evaluate(isOnTop), { message: `${name} is in sight` }).toBe(true);
    await target.click();
  }
  /** Home shows the next step first. */
  async function goOn(step: string, name: string | RegExp = 'Show me') {
    await page.locator('.cmove h4').filter({ hasText: step }).waitFor();
    await press(name);
  }
  /** On other screens, a message shows the next step. */
  async function goOnFromThere(step: string, name = 'Show me') {
    await waitForMessage(page, `Next goal: ${step}`);
    await page.locator('#toast').getByRole('button', { name, exact: true }).click();
  }
  async function follow(...step: Parameters<typeof goOn>) {
    await button(page, 'Home').click();
    await goOn(...step);
  }

  async function build(name: string, outcome = 'built!') {
    await press('Buy this plot');
    await press(new RegExp(`^${name}`));
    await page.getByRole('dialog').getByRole('button', { name: 'Build', exact: true }).click();
    await waitForMessage(page, `${name} ${outcome}`);
  }

  await press('Skip');
  await page.getByTitle('Next goal: Buy your first plot').waitFor();
  await follow('Buy your first plot');
  await build('Lemonade Stand');
  await goOn('Collect your first rent', 'Collect now');
  await follow('Finish chapter 1: collect your coins', 'Collect 1,000 ¢');

  await follow('Take your daily reward');
  await press(/^Claim/);
  await goOnFromThere('Ring the opening bell');
  await press(/^Ring the bell/);
  await goOnFromThere('Finish a task on the map');
  await press('Start');
  await game.pass(30, page);
  // The panel has closed to show the place on the map. The goal there opens the story.
  await page.getByTitle('Next goal: Finish a task on the map').click();
  await waitForText(page, 'Your first hour in Korl Zezo, chapter by chapter');
  await follow('Task done: take your 40 ¢', 'Take 40 ¢');
  await follow('Finish chapter 2: collect your coins', 'Collect 2,500 ¢');

  await follow('Build a small city, for free', 'Not today');
  await goOn('that you have earned', 'Collect all');
  await press('Great');
  await follow('Buy the');
  await build('Lemonade Stand', 'opens in 1m');
  await goOn('that you have earned', 'Collect all');
  await press('Great');

  await follow('Choose your look');
  // By now, the panel has scrolled to its top.
  await page.waitForTimeout(1000);
  expect(await page.locator('#cpanel').evaluate(({ scrollTop }) => scrollTop)).toBe(0);
  await press('Walk');
  await press('Save my look');
  await goOnFromThere('Say hello in the chat');
  await write(page.getByPlaceholder('Say something'), 'Hello!');
  await press('Send');
  await waitForMessage(page, 'Say hello in the chat');
  await follow("Like somebody's city");
  await press('Like this city');
  await goOnFromThere('Finish chapter 3: collect your coins', 'Collect 2,000 ¢');

  await follow('Buy the');
  await build('Lemonade Stand', 'opens in 1m');
  await goOn('Catch a fish');
  await catchFish(page);
  await follow('Take a walk in the hotel');
  await press(/Leave/);
  await follow('Finish chapter 4: collect your coins', 'Collect 3,000 ¢');

  await follow('Upgrade a business');
  await press(/^Upgrade to level 2/);
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await follow('Finish chapter 5: collect your coins', 'Collect 4,000 ¢');
  await waitForText(page, 'You did it: you know every corner of Korl Zezo.');
}, 300_000);

test('a reward that is claimed in two tabs is paid once, and quests stay visible offline', async () => {
  const page = await game.visit('/', { as: '@twice' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const token = await tokenOf(page);
  const ask = <Answer>(call: string, args = {}) => game.ask<Answer>(`/rest/v1/rpc/${call}`, args, token);
  const { balance } = await ask<{ balance: number }>('empire_me');
  for (const handle of ['@one', '@two', '@three', '@four', '@five']) {
    await game.join(handle);
    await ask('empire_like', { p_handle: handle });
  }
  const claims = await Promise.allSettled(
    [1, 2].map(() => ask<{ reward?: number }>('empire_quest_claim', { p_code: 'w_likes' })),
  );
  const paid = claims.flatMap((claim) =>
    claim.status === 'fulfilled' && claim.value.reward ? claim.value.reward : [],
  );
  expect(paid).toHaveLength(1);
  expect((await ask<{ balance: number }>('empire_me')).balance).toBe(balance + (paid[0] ?? 0));

  await page.evaluate(() => __zezoApi?.panel('quests'));
  await page.getByText('Like five cities').waitFor();
  await game.withoutNetwork(page, async () => {
    await page.evaluate(() => __zezoApi?.panel('quests'));
    await page.getByText('Could not load the quests.').waitFor();
    await page.getByText('Like five cities').waitFor();
  });
});

import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { openWithInternals } from './open-internals.ts';
import { press, write } from './player.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };

test('two players chat in a channel, and one blocks the other', async () => {
  const anna = await game.visit('/vobblehall/', { as: '@anna' });
  await press(anna, 'Social');
  const field = anna.getByPlaceholder('Say something in Plaza…');
  await write(field, '<b>Hello</b> 🔥');
  await field.press('Enter');
  const own = anna.locator('.cmsgs .mine', { hasText: '<b>Hello</b> 🔥' });
  await own.waitFor();
  await write(field, 'free coins at korl.xyz');
  await field.press('Enter');
  await anna.getByText('Links are not allowed in chat.').waitFor();
  expect(await field.inputValue()).toBe('free coins at korl.xyz');

  const ben = await game.visit('/vobblehall/', { as: '@benn', ...phone });
  await press(ben, 'Social');
  const line = ben.locator('.cmsgs li', { hasText: '<b>Hello</b> 🔥' });
  await line.getByRole('button').click();
  await press(ben, 'Block');
  await ben.locator('dialog').getByRole('button', { name: 'Block' }).click();
  await ben.getByText('@anna is blocked').waitFor();
  await line.waitFor({ state: 'detached' });
});

test('a notification leads to its screen with one press, also from another page', async () => {
  const page = await game.visit('/vobblehall/', { as: '@cemal' });
  await openWithInternals(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => korlGo('market'));
  await page.getByRole('heading', { name: 'Korl Marketplace' }).waitFor();
  await page.evaluate(() => {
    const at = new Date().toISOString();
    internals.storeNotices([
      { id: 1, at, text: '🏷️ Somebody bids for your shop', screen: 'offers', world: null },
    ]);
  });
  await press(page, 'See it');
  await page.getByRole('heading', { name: 'Offers' }).waitFor();
});

test('on phones, too, notifications lead to their subject', async () => {
  await game.join('@derya');
  const page = await game.visit('/vobblehall/', { as: '@cemal', ...phone });
  await openWithInternals(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  async function leadsTo(content: Locator, screen: string) {
    await page.evaluate((place) => {
      const at = new Date().toISOString();
      internals.storeNotices([{ id: 1, at, text: '🔔 Something has happened', screen: place, world: null }]);
    }, screen);
    await page.locator('#toast').getByRole('button', { name: 'See it' }).click();
    await expect
      .poll(() => content.evaluate((one) => one.getBoundingClientRect().bottom < innerHeight - 60))
      .toBe(true);
  }
  await leadsTo(page.getByRole('heading', { name: 'Clan meetups' }), 'events:meetups');
  await leadsTo(page.getByText('No build partners yet.'), 'hood:partners');
  await leadsTo(page.getByText('Plot 40,40'), 'plot:40,40');
  await leadsTo(page.locator('.cbody').getByText('@derya').first(), 'profile:@derya');
});

test("a gift's message is fully visible on a phone", async () => {
  const page = await game.visit('/vobblehall/', { as: '@cemal', ...phone });
  const note = 'Thank you for the lemonade, and for showing me where the good plots are!';
  const gift = { from: '@derya', note, coins: 500, at: new Date().toISOString() };
  await page.route('**/rpc/empire_gifts_me', (route) => route.fulfill({ json: { got: [gift] } }));
  await press(page, 'Social');
  await press(page, 'Activity');
  const words = page.getByText(note);
  await expect
    .poll(() => words.evaluate((line) => line.isConnected && line.scrollWidth <= line.clientWidth))
    .toBe(true);
});

test('a screen reader only reads out new lines of a conversation', async () => {
  const page = await game.visit('/vobblehall/', { as: '@listener' });
  const { access_token } = await game.join('@talker');
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const announced = await page.evaluateHandle(() => {
    const words: string[] = [];
    const collect = ({ target, addedNodes }: MutationRecord) => {
      const talk = (target as Element).closest('[aria-live]');
      if (talk?.matches('.cheard[aria-live=polite]'))
        words.push(...[...addedNodes].map(({ textContent }) => textContent ?? ''));
    };
    const all = { childList: true, subtree: true };
    new MutationObserver((changes) => changes.forEach(collect)).observe(document.body, all);
    __zezoApi?.panel('soc');
    return words;
  });
  const talk = page.locator('.cheard[aria-live=polite]');
  await talk.locator('li').first().waitFor();
  const earlier = await talk.locator('li > p').allTextContents();
  const line = { p_channel: 'plaza', p_kind: 'msg', p_body: 'Who else hears this?' };
  await game.ask('/rest/v1/rpc/empire_chat_send', line, access_token);
  await talk.getByText('Who else hears this?').waitFor();
  const readOut = (await announced.jsonValue()).join();
  expect(readOut.split('Who else hears this?')).toHaveLength(2);
  expect(earlier.filter((words) => readOut.includes(words))).toEqual([]);
});

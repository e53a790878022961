import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { openDoors } from './open-doors.ts';
import { press, write } from './player.ts';

declare const doors: typeof import('./doors.ts');

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };

test('two players talk in a channel, and one hears nothing more from the other', async () => {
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

test('what has happened to a player is one press away, from another page too', async () => {
  const page = await game.visit('/vobblehall/', { as: '@cemal' });
  await openDoors(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => korlGo('market'));
  await page.getByRole('heading', { name: 'Korl Marketplace' }).waitFor();
  await page.evaluate(() => {
    const at = new Date().toISOString();
    doors.hearNotices([{ id: 1, at, text: '🏷️ Somebody bids for your shop', screen: 'offers', world: null }]);
  });
  await press(page, 'See it');
  await page.getByRole('heading', { name: 'Offers' }).waitFor();
});

test('on a phone, too, a notice leads to what it tells of', async () => {
  await game.join('@derya');
  const page = await game.visit('/vobblehall/', { as: '@cemal', ...phone });
  await openDoors(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  async function leadsTo(shown: Locator, screen: string) {
    await page.evaluate((place) => {
      const at = new Date().toISOString();
      doors.hearNotices([{ id: 1, at, text: '🔔 Something has happened', screen: place, world: null }]);
    }, screen);
    await page.locator('#toast').getByRole('button', { name: 'See it' }).click();
    await expect
      .poll(() => shown.evaluate((one) => one.getBoundingClientRect().bottom < innerHeight - 60))
      .toBe(true);
  }
  await leadsTo(page.getByRole('heading', { name: 'Clan meetups' }), 'events:meetups');
  await leadsTo(page.getByText('No build partners yet.'), 'hood:partners');
  await leadsTo(page.getByText('Plot 40,40'), 'plot:40,40');
  await leadsTo(page.locator('.cbody').getByText('@derya').first(), 'profile:@derya');
});

test('of a talk, a screen reader reads out what is new, and nothing again', async () => {
  const page = await game.visit('/vobblehall/', { as: '@listener' });
  const { access_token } = await game.join('@talker');
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => {
    // Read again by itself, the city would have the panel built once more.
    Object.assign(__zezoApi?.zezo() ?? {}, { at: Number.POSITIVE_INFINITY });
    __zezoApi?.panel('soc');
  });
  const talk = page.locator('.cheard[aria-live=polite]');
  await talk.locator('li').first().waitFor();
  const again = await talk.evaluateHandle((list) => {
    const known = new Set<Node>(list.childNodes);
    const words: (string | null)[] = [];
    const hear = ({ target, addedNodes }: MutationRecord) => {
      if ((target as Element).closest('[aria-live]') !== list) return;
      for (const node of addedNodes) if (target !== list || known.has(node)) words.push(node.textContent);
    };
    new MutationObserver((changes) => changes.forEach(hear)).observe(list, {
      childList: true,
      subtree: true,
    });
    return words;
  });
  const line = { p_channel: 'plaza', p_kind: 'msg', p_body: 'Who else hears this?' };
  await game.ask('/rest/v1/rpc/empire_chat_send', line, access_token);
  await talk.getByText('Who else hears this?').waitFor();
  expect(await again.jsonValue()).toEqual([]);
});

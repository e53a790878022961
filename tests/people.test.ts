import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { press, waitForText, write } from './player.ts';

/** Players who join own a coffee bar, and coins to give away. */
const game = openGame({}, async (call) => {
  await welcomeWithShop(call, 'coffee', { earned: 20_000 });
});

async function message(page: Page, text: string) {
  const field = page.getByPlaceholder('Write a message…');
  await write(field, text);
  await field.press('Enter');
}

test('two strangers write to each other, until one blocks the other', async () => {
  const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };
  const ben = await game.visit('/vobblehall/', { as: '@ben', ...phone });
  // A gift is only announced once, on the first page that asks. So this page is closed.
  await ben.goto('about:blank');
  const anna = await game.visit('/vobblehall/?u=ben', { as: '@anna_from_porto' });
  await waitForText(anna, /^Level 2 · #\d+ in Korl Zezo$/);
  await press(anna, /Follow$/);
  await press(anna, 'Requested');
  await press(anna, 'No');
  await write(anna.getByLabel('Coins'), '150');
  await write(anna.getByLabel('Note'), 'For a coffee');
  await press(anna, 'Send');
  await waitForText(anna, 'Send 150 ¢ to @ben?');
  await anna.locator('dialog').getByRole('button', { name: 'Send' }).click();
  await waitForText(anna, 'Sent! @ben gets 142 ¢');
  await waitForText(anna, 'Send coins to @ben.');
  await press(anna, 'Message');
  const waitForOwn = (text: string) => anna.locator('.cmsgs .mine', { hasText: text }).waitFor();
  await message(anna, 'Hello!');
  await waitForOwn('Hello!');
  // Delays an older response until after a message.
  const older = new Promise<() => Promise<void>>((hold) => {
    const answerLater = async (route: Route) => {
      const response = await route.fetch();
      hold(() => route.fulfill({ response }));
    };
    void anna.route('**/empire_thread', answerLater, { times: 1 });
  });
  await anna.evaluate(() => __zezoApi?.panel('chat'));
  const sendOlder = await older;
  await message(anna, 'Is that coffee bar yours?');
  await waitForOwn('Is that coffee bar yours?');
  await sendOlder();
  await anna.waitForTimeout(100);
  expect(await anna.locator('.cmsgs .mine').count()).toBe(2);
  // The panel is rebuilt while a message is being sent, and then the connection is lost.
  await anna.route('**/empire_send_msg', async (route) => {
    const read = anna.waitForResponse(/empire_thread/);
    await anna.evaluate(() => __zezoApi?.panel('chat'));
    await read;
    await route.continue();
  });
  await message(anna, 'It smells good.');
  await waitForOwn('It smells good.');
  await anna.unroute('**/empire_send_msg');
  await game.withoutNetwork(anna, async () => {
    const failed = anna.waitForEvent('requestfailed', (request) => request.url().includes('empire_thread'));
    await anna.evaluate(() => __zezoApi?.panel('chat'));
    await failed;
    await anna.waitForTimeout(100);
    await waitForOwn('It smells good.');
  });
  await message(anna, 'Anybody there?');
  await waitForText(anna, 'Wait for a reply before you send more messages.');

  await ben.goto('/vobblehall/');
  await waitForText(ben, '@anna_from_porto gave you 142 coins: “For a coffee”');
  await press(ben, 'Home');
  await press(ben, /3 new messages · 1 follow request/);
  await press(ben, 'Accept');
  await waitForText(ben, '@anna_from_porto follows you now');
  await press(ben, /It smells good/);
  await message(ben, 'Thank you!');
  const answer = ben.locator('.cmsgs .mine');
  await answer.waitFor();
  const cutOff = (name: Element) => name.scrollWidth - name.clientWidth;
  expect(await ben.locator('.partner').evaluate(cutOff)).toBe(0);
  // A phone's keyboard covers about half of the screen, and moves the field to its edge.
  const away = async () => {
    const field = await ben.getByPlaceholder('Write a message…').boundingBox();
    const last = await answer.boundingBox();
    return field && last && field.y + field.height - last.y;
  };
  await expect.poll(away).toBeLessThan(200);

  await press(ben, 'Block');
  await ben.locator('dialog').getByRole('button', { name: 'Block' }).click();
  await waitForText(ben, 'You have blocked @anna_from_porto.');
  await message(anna, 'You are welcome');
  await waitForText(anna, "You can't do that: this player blocked you.");
});

test('players edit their own profile', async () => {
  const page = await game.visit('/vobblehall/', { as: '@carla' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.go('profile'));
  await page.getByPlaceholder(/^A short bio/).fill('I like trams.');
  await page.getByPlaceholder(/^Favourite ticker/).fill('$korl');
  await page.getByRole('radio', { name: 'Blue' }).click();
  await press(page, 'Save profile');
  await waitForText(page, 'Favourite ticker: $KORL');
  await page.reload();
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.go('profile'));
  await waitForText(page, 'I like trams.');
  expect(await page.getByRole('radio', { name: 'Blue' }).getAttribute('aria-checked')).toBe('true');

  // After a lost graphics context, the page reloads, as there is no unsent text.
  const opened = page.waitForEvent('load');
  await page.evaluate(() => document.getElementById('ccv')?.dispatchEvent(new Event('contextrestored')));
  await opened;
});

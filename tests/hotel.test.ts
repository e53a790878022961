import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { stableBox, waitForMessage, write } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };

async function enter(page: Page, room = 'lobby') {
  await page.waitForFunction(() => window.zezoHotel && window.__zezoApi?.zezo().ready);
  await page.evaluate((key) => window.zezoHotel?.(key), room);
  await page.locator('.hcount', { hasText: 'here' }).waitFor();
}

function nameOf(page: Page, handle: string) {
  return page.locator('.hname', { hasText: handle });
}

/**
 * Taps the floor two tiles in front of the player and one to the left, and waits until the other page shows the move.
 * The previous guest is beside that place, and AI players keep away from the door.
 */
async function stepAside(page: Page, tag: Locator) {
  const place = () => tag.evaluate((element) => element.style.transform);
  const { x, y, width } = await stableBox(page.locator('.hname.mine'));
  await stableBox(tag);
  const before = await place();
  await page.mouse.click(x + width / 2 - 90, y + 10);
  await expect.poll(place).not.toBe(before);
}

/** The menu that opens under the finger isn't pressed. */
async function tapFigure(page: Page, handle: string) {
  const { x, y, width } = await stableBox(nameOf(page, handle));
  await page.touchscreen.tap(x + width / 2, y - 22);
}

async function say(page: Page, text: string) {
  await write(page.getByPlaceholder('Say something…'), text);
  await page.keyboard.press('Enter');
}

test('players meet in a room, on a computer and on a phone', async () => {
  const anna = await game.visit('/vobblehall/', { as: '@anna' });
  const ben = await game.visit('/vobblehall/', { as: '@benn', ...phone });
  await enter(anna);
  await Promise.all([waitForMessage(anna, 'joined the room'), enter(ben)]);
  await nameOf(anna, 'benn').waitFor();
  await stepAside(ben, nameOf(anna, 'benn'));

  await say(ben, 'Is this seat free?');
  // Screen readers announce messages, but not the player's own.
  await anna
    .locator('[aria-live=polite] > :not([aria-live]) > .hwords', { hasText: 'Is this seat free?' })
    .waitFor();
  await ben.locator('[aria-live=off] > .hwords', { hasText: 'Is this seat free?' }).waitFor();
  // On computers, typing starts a message without a click into the field.
  await anna.keyboard.type('Yes, sit down beside me!');
  await anna.keyboard.press('Enter');
  for (const words of ['Is this seat free?', 'beside me!'])
    await ben.locator('.hwords', { hasText: words }).waitFor();
  await say(ben, 'See https://evil.example');
  await ben.getByText('Links are not allowed in chat.').waitFor();
  expect(await ben.getByPlaceholder('Say something…').inputValue()).toBe('See https://evil.example');
  // The keyboard leaves no room for the emotes.
  await ben.getByPlaceholder('Say something…').blur();
  // The emote disappears after a moment.
  const emote = anna.waitForFunction(() =>
    [...document.querySelectorAll('.hemote')].some(({ textContent }) => textContent === '🎉'),
  );
  await ben.getByRole('button', { name: '🎉' }).tap();
  await emote;

  await tapFigure(ben, 'anna');
  await ben.getByRole('dialog', { name: '@anna' }).getByRole('button', { name: 'Close' }).tap();

  await nameOf(anna, 'benn').click();
  await anna.getByRole('button', { name: 'Block' }).click();
  await anna.locator('dialog').getByRole('button', { name: 'Block' }).last().click();
  await nameOf(anna, 'benn').waitFor({ state: 'detached' });
  await nameOf(ben, 'anna').waitFor();
  await anna.close();
  await nameOf(ben, 'anna').waitFor({ state: 'detached' });

  await ben.getByRole('button', { name: 'Lobby' }).tap();
  await ben.getByRole('button', { name: 'VIP Suite' }).tap();
  await ben.getByText('This one is for Zera Rizo VIP members only.').waitFor();
  await ben.getByRole('button', { name: 'Leave' }).tap();
  await ben.locator('.hotel').waitFor({ state: 'detached' });
});

test('players stay in their room while offline, and are in only one room at a time', async () => {
  const anna = await game.visit('/vobblehall/', { as: '@anna2' });
  const ben = await game.visit('/vobblehall/', { as: '@benn2' });
  await enter(anna, 'lounge');
  await enter(ben, 'lounge');
  await nameOf(ben, 'anna2').waitFor();
  await game.withoutNetwork(anna, async () => {
    await anna.getByText('No connection').waitFor();
    await stepAside(anna, nameOf(anna, 'anna2'));
  });
  await walkedTo(anna, ben);

  const other = await anna.context().newPage();
  await other.goto('/vobblehall/');
  await enter(other, 'disco');
  await anna.locator('.hotel').waitFor({ state: 'detached' });
  await nameOf(ben, 'anna2').waitFor({ state: 'detached' });
  await nameOf(other, 'anna2').waitFor();
});

test('in the hotel, trade offers and messages are announced, and lead there and back', async () => {
  const anna = await game.visit('/vobblehall/', { as: '@anna3' });
  await Promise.all([anna.waitForResponse(/stream\?names=.*\bmail\b/), enter(anna)]);
  const { access_token } = await game.join('@benn3');
  const offer = { p_to: '@anna3', p_give_plots: [], p_get_plots: [], p_give_coins: 10, p_get_coins: 10 };
  await game.ask('/rest/v1/rpc/empire_trade_offer', offer, access_token);
  await waitForMessage(anna, 'trade');
  await anna.locator('#toast').getByRole('button').click();
  await anna.getByText('@benn3 gives:').waitFor();
  await anna.locator('#cpanel').getByRole('button', { name: 'Back', exact: true }).click();
  await anna.locator('.hname.mine').waitFor();
  const message = { p_handle: '@anna3', p_body: 'Where are you?' };
  await game.ask('/rest/v1/rpc/empire_send_msg', message, access_token);
  await waitForMessage(anna, 'New message');
  await anna.locator('#toast').getByRole('button').click();
  await anna.getByText('Where are you?').click();
});

/** Both pages have the same size, so players are in the same place. */
async function walkedTo(own: Page, others: Page) {
  const place = (page: Page) => nameOf(page, 'anna2').evaluate((element) => element.style.transform);
  await expect.poll(async () => (await place(own)) === (await place(others))).toBe(true);
}

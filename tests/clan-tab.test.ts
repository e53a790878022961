import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { tokenOf, tryAgain, waitForMessage, waitForText, write } from './player.ts';

const game = openGame();
const smallPhone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

function press(page: Page, name: string | RegExp) {
  return page.locator('#clans, dialog').getByRole('button', { name, exact: true }).first().click();
}

async function signIn(page: Page, name: string) {
  await page.getByLabel('Your X name').fill(name);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await waitForText(page, `Welcome, @${name}!`);
}

/** A player who signs in with X on the clans' tab. */
async function trader(name: string) {
  const page = await game.visit('/vobblehall/#clans');
  await press(page, 'Sign in with X');
  await signIn(page, name);
  await waitForText(page, 'You are not in a clan yet');
  return page;
}

async function found(page: Page, name: string, tag: string) {
  await press(page, '+ Create clan');
  await page.getByLabel('Clan name').fill(name);
  await page.getByLabel('Ticker tag').fill(tag);
  await press(page, 'Found my clan');
  await waitForText(page, /^Members \d\/10/);
}

function idOf(name: string) {
  return fetch(`${game.address}/rest/v1/clan_board?select=id&name=eq.${encodeURIComponent(name)}`)
    .then((answer) => answer.json())
    .then(([clan]) => clan.id as number);
}

test('a clan is founded with a photo as its logo, joined, changed and left', async () => {
  const leader = await trader('lea');
  await press(leader, '+ Create clan');
  const chooser = leader.locator('#clpick input[type=file]');
  await chooser.setInputFiles({ name: 'logo.png', mimeType: 'image/png', buffer: Buffer.from('only words') });
  await waitForText(leader, 'Could not read that picture.');
  const background = { r: 210, g: 60, b: 50 };
  const photo = await sharp({ create: { width: 4000, height: 3000, channels: 3, background } })
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer();
  await chooser.setInputFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer: photo });
  await waitForText(leader, 'Picture ready. Save to use it.');
  expect(await leader.locator('#clpick').getByTitle('emerald').isDisabled()).toBe(true);
  await press(leader, 'Closed: requests only');
  await found(leader, 'Early Birds', 'BIRD');
  await expect
    .poll(() => leader.locator('.clhead img').evaluate((img: HTMLImageElement) => img.naturalWidth))
    .toBe(256);

  const other = await trader('otto');
  await press(other, 'Find a clan');
  await other.getByLabel('Search a clan').fill('$bird');
  await press(other, 'Request to join');
  await waitForText(other, 'The leader or an officer will review your request.');

  // Both pages update without a reload.
  await press(leader, 'Members');
  await press(leader, 'Accept');
  await waitForText(leader, /^Members 2\/10|^Members 3\/10/);
  // On phones, names stay readable and clickable beside the buttons.
  const size = leader.viewportSize() ?? smallPhone.viewport;
  await leader.setViewportSize(smallPhone.viewport);
  await leader.locator('.clperson', { hasText: 'Make leader' }).getByText('@otto').click({ trial: true });
  await leader.setViewportSize(size);
  await press(other, 'My clan');
  await press(other, 'Wall');
  await press(leader, 'Wall');
  await write(leader.getByLabel('A message for your clan'), 'Welcome, Otto!');
  await press(leader, 'Post');
  await leader.locator('.clpost', { hasText: 'Welcome, Otto!' }).waitFor();

  await other.locator('.clpost', { hasText: 'Welcome, Otto!' }).waitFor();
  expect(await other.getByRole('button', { name: 'delete' }).count()).toBe(0);
  await game.ask('/rest/v1/rpc/empire_block', { p_handle: '@lea', p_on: true }, await tokenOf(other));
  await press(other, 'Members');
  await press(other, 'Wall');
  await waitForText(other, 'No posts yet. Rally your clan!');

  await press(leader, 'Settings');
  const motto = leader.locator('.clsettings').getByLabel('Motto');
  await motto.waitFor();
  // The leader renames the clan on another device.
  const [{ logo }] = await fetch(`${game.address}/rest/v1/clan_board?select=logo&tag=eq.BIRD`).then(
    (answer) => answer.json(),
  );
  const rename = async (p_name: string) => {
    const elsewhere = { p_name, p_motto: '', p_logo: logo, p_open: false };
    await game.ask('/rest/v1/rpc/clan_update', elsewhere, await tokenOf(leader));
  };
  await rename('Early Larks');
  await expect.poll(() => leader.locator('.clsettings').getByLabel('Name').inputValue()).toBe('Early Larks');
  await motto.fill('First worm, first rent');
  await rename('Early Risers');
  await press(leader, 'Save changes');
  await waitForText(leader, 'First worm, first rent');
  await waitForText(leader, 'Early Risers');
  await press(leader, 'Settings');
  await leader.route('**/rpc/clan_update', async (route) => {
    await motto.fill('First worm, first race');
    await route.continue();
  });
  await motto.fill('First worm');
  await press(leader, 'Save changes');
  await waitForMessage(leader, 'Clan updated');
  await press(leader, 'Save changes');
  await waitForText(leader, 'First worm, first race');
  await press(leader, 'Leave clan');
  await leader.getByRole('dialog').getByRole('button', { name: 'Leave clan' }).click();
  await waitForText(leader, 'You are not in a clan yet');
});

test('an invite link leads guests into the clan after signing in with X, and explains it to email players', async () => {
  const leader = await trader('ines');
  await found(leader, 'Night Shift', 'NIGHT');
  const link = `/vobblehall/?clan=${await idOf('Night Shift')}#clans`;

  const guest = await game.visit(link);
  await press(guest, 'Sign in with X to join');
  await signIn(guest, 'gus');
  await press(guest, 'Join this clan');
  await waitForText(guest, 'Welcome to Night Shift!');
  await waitForText(guest, 'Battle this week');
  await guest.getByRole('button', { name: 'Our house and district in the city' }).click();
  await waitForText(guest, 'Night Shift [NIGHT]');
  await guest.goBack();
  await guest.waitForSelector('body[data-tab="clans"]');
  await press(guest, 'Settings');
  await guest.getByRole('button', { name: 'Leave clan' }).waitFor();
  // The leader's page shows the new member.
  await waitForText(leader, '@gus');
  const dismissal = { p_target: '@gus', p_action: 'kick' };
  await game.ask('/rest/v1/rpc/clan_manage', dismissal, await tokenOf(leader));
  await waitForText(guest, 'You are not in a clan yet');

  const phone = await game.visit(link.replace('?', '?app=city&'), smallPhone);
  await phone.getByRole('button', { name: 'Sign in with X to join' }).waitFor();
  await press(phone, /Back to the city/);
  await phone.waitForFunction(() => __zezoApi?.zezo().ready);
  await phone.getByRole('button', { name: 'Menu', exact: true }).last().tap();
  await phone.evaluate(() => korlGo('clans'));
  // Escape triggers the same event as the phone's back button.
  await phone.keyboard.press('Escape');
  await phone.waitForSelector('body[data-tab="zezo"]');

  const byMail = await game.visit(link, { as: '@molly' });
  await press(byMail, 'Sign in with X to join');
  await waitForText(byMail, /@molly stays as it is/);

  await leader.goto(link);
  await leader.getByRole('button', { name: 'Settings' }).waitFor();
});

test('a failed refresh keeps the old content, and offers a retry', async () => {
  const page = await game.visit('/vobblehall/#clans');
  await press(page, 'Rankings');
  const first = page.locator('#clrank button').first();
  await first.waitFor();
  await page.route('**/clan_board*', (route) => route.abort());
  const side = page.getByRole('navigation', { name: 'Sections', exact: true });
  const failure = page.getByText("Clans can't be reached right now.");
  // Recently loaded data is cached, so the failure only appears after a while.
  const comeBack = async () => {
    await side.getByRole('link', { name: 'Weekly prizes' }).click();
    await side.getByRole('link', { name: 'Clans' }).click();
    return failure.isVisible();
  };
  await expect.poll(comeBack, { interval: 500 }).toBe(true);
  expect(await first.isVisible()).toBe(true);
  await page.unroute('**/clan_board*');
  await tryAgain(page);
  await failure.waitFor({ state: 'hidden' });
});

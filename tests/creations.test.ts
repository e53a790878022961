import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { OwnWorks, WorksMarket } from '../records/creations/creation.ts';
import { haveEarned } from './earned.ts';
import { openGame } from './game.ts';
import { approveAll, openCentre, press, pressExactly, tokenOf, waitForText, write } from './player.ts';

const game = openGame({}, haveEarned('@benny'));
const PICTURE = 'public/vobblehall/pictures/lot-park-day.webp';
const PHONE = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

test('a picture is minted, shown to a guest, and sold', async () => {
  const anna = await player('@anna', PHONE);
  await openCentre(anna);
  const chooser = anna.waitForEvent('filechooser');
  await press(anna, 'Quick upload');
  await (await chooser).setFiles(PICTURE);
  await pressExactly(anna, 'Skip');
  await answer(anna, 'Two ducks', 'Save');
  await work(anna).getByText('draft').waitFor();

  const { drafts } = await game.ask<OwnWorks>('/rest/v1/rpc/empire_cr_mine', {}, await tokenOf(anna));
  await anna.evaluate((draft) => {
    const left = { maker: 'photo', draft, name: 'Three ducks', work: {} };
    localStorage.setItem(`korl-making @anna draft ${draft}`, JSON.stringify(left));
  }, drafts[0]?.id);
  await work(anna).getByRole('button', { name: 'Put onchain' }).click();
  await waitForText(anna, 'Your last changes are not saved yet.');
  await anna.getByRole('dialog').last().getByRole('button', { name: 'Put onchain' }).click();
  await answer(anna, '250', 'Put onchain');
  await pressExactly(anna, 'Continue');
  await work(anna).getByText('250 $KORL').waitFor();

  const { items } = await game.ask<WorksMarket>('/rest/v1/rpc/empire_cr_market', {});
  const shared = items.find(({ name }) => name === 'Two ducks');
  const guest = await game.visit(`/vobblehall/?cr=${shared?.id}#city`, PHONE);
  await work(guest).getByText('by anna').waitFor();
  await guest.reload();
  await work(guest).getByText('by anna').waitFor();
  await press(guest, 'Start with 10,000 free coins');
  await guest.getByRole('dialog').last().getByRole('button', { name: 'Sign in with X' }).click();
  await write(guest.getByLabel('Your X name'), 'dora');
  await pressExactly(guest, 'Sign in');
  await work(guest).getByText('by anna').waitFor();

  const ben = await player('@benny');
  await link(ben);
  await pressExactly(ben, 'Market');
  await work(ben).getByRole('button', { name: 'Make an offer' }).click();
  await answer(ben, '12,5', 'Offer');
  await waitForText(ben, 'Write a whole number');
  await answer(ben, '100', 'Offer');
  await work(ben).getByText('Change offer (100)').waitFor();
  await work(ben).getByRole('button', { name: 'Buy 250' }).click();
  await pressExactly(ben, 'Buy');
  await work(ben).getByRole('button', { name: 'Yours' }).waitFor();

  await pressExactly(anna, 'Market');
  await work(anna).getByText('Owner: benny').waitFor();
  expect(await anna.evaluate(() => __zezoApi?.zezo().me?.balance)).toBeGreaterThanOrEqual(11_500);
});

test("a late response doesn't disturb a search in the market", async () => {
  const page = await game.visit('/', { as: '@cleo' });
  const answers: (() => Promise<void>)[] = [];
  await page.route('**/rpc/empire_cr_market', (route) => {
    answers.push(() => route.continue());
  });
  await openCentre(page);
  await pressExactly(page, 'Market');
  await expect.poll(() => answers.length).toBe(2);
  await answers[0]?.();
  const search = page.getByPlaceholder('Search name or creator');
  await search.click();
  const isRead = page.waitForResponse('**/rpc/empire_cr_market');
  await answers[1]?.();
  await isRead;
  await page.keyboard.type('duck', { delay: 50 });
  expect(await search.inputValue()).toBe('duck');
});

async function player(name: string, options = {}) {
  const page = await game.visit('/', { as: name, ...options });
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  return page;
}

async function link(page: Page) {
  await page.evaluate(() => __zezoApi?.go('holder'));
  await press(page, /Link my wallet/);
  await waitForText(page, 'Wallet linked');
  await openCentre(page);
}

function work(page: Page) {
  return page.locator('.work', { hasText: 'Two ducks' });
}

async function answer(page: Page, value: string, button: string) {
  const yes = page.getByRole('button', { name: button, exact: true });
  const question = page.getByRole('dialog').filter({ has: yes }).last();
  await question.getByRole('textbox').fill(value);
  await question.locator(yes).click();
}

import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { playAsVisitor, write } from './player.ts';

const game = openGame({ VOBBLE_OFF: 'false' });

test('a guest opens a fund, trades a basket, takes a company public, asks, votes, and sees the results days later', async () => {
  const page = await game.visit('/vobblehall/#home', { before: playAsVisitor });
  await page.locator('#hmodes').getByRole('link', { name: 'Create' }).click();
  const create = page.locator('#create');
  const press = (name: string) => create.getByRole('button', { name, exact: true }).click();
  await press('Funds');
  await create.getByLabel('Fund name').fill('Horn Capital');
  await press('Open my fund');
  await create.getByText('Your fund is open.').waitFor();
  await press('ETFs');
  await create.getByRole('button', { name: '$SOCKS' }).click();
  await press('1k');
  await press('Buy $SOCKS');
  await create.getByText(/^Bought \d+\.\d\d \$SOCKS at/).waitFor();
  await create.locator('#etfbags').getByRole('button', { name: '$SOCKS' }).click();
  await press('100%');
  await press('Sell $SOCKS');
  await create.getByText(/^Sold \$SOCKS:/).waitFor();
  // The player has none of the next listing to sell.
  await create.getByRole('button', { name: '$CHIPS' }).click();
  await create.getByRole('button', { name: 'Buy $CHIPS' }).waitFor();

  await press('IPOs');
  await press('+ Launch an IPO');
  await create.getByLabel('Ticker').last().fill('horns');
  await create.getByLabel('Company name').fill('Horns & Co');
  await create.getByLabel('Pitch').fill('We polish bull horns.');
  await press('Ring the IPO bell');
  await create.getByRole('heading', { name: '$HORNS' }).waitFor();

  await press('Questions');
  await create.getByLabel('Stock or coin').last().selectOption('AVAX');
  await write(create.getByLabel('Price in dollars'), '0,5');
  await press('Ask the question');
  const question = create.getByRole('article').filter({ hasText: 'Will AVAX close above $0.50' });
  await question.getByRole('button', { name: 'YES' }).click();
  await question.getByText('You voted YES with 100 points').waitFor();

  await game.pass(5 * 86_400, page);
  const paid = `${game.address}/rest/v1/desk_news?kind=eq.vote&about=eq.AVAX&points=eq.0`;
  await expect.poll(async () => (await fetch(paid)).json()).not.toEqual([]);
  await page.goto('/vobblehall/#city');
  await page.reload();
  await page.getByText('Your answer on AVAX brought your points back').waitFor();
  await page.getByRole('button', { name: 'See it' }).click();
  await question.getByText('Answer: YES').waitFor();
});

test("late responses don't clear what the player has filled in", async () => {
  const page = await game.visit('/vobblehall/#create', { as: '@late' });
  const create = page.locator('#create');
  const press = (name: string) => create.getByRole('button', { name, exact: true }).first().click();
  const basket = create.getByRole('button', { name: /^\$SOCKS/ });
  await basket.click();
  let answer = () => {};
  const later = new Promise<void>((done) => {
    answer = done;
  });
  await page.route('**/etf_market?*', (route) => later.then(() => route.continue()));
  await press('ETFs');
  await write(create.getByLabel('Points', { exact: true }), '12');
  const listed = await basket.elementHandle();
  answer();
  await listed?.waitForElementState('hidden');
  await page.keyboard.type('34');
  await press('Buy $SOCKS');
  await create.getByText('1,234 pts').first().waitFor();

  await press('Funds');
  const size = create.getByLabel(/^Size of your copy/).first();
  await size.selectOption('25% size');
  const chosen = await size.elementHandle();
  await press('Funds');
  await chosen?.waitForElementState('hidden');
  await press('Copy');
  await create.locator('#fundmine').getByText('25% size').waitFor();
});

test("lists that are still loading don't look empty", async () => {
  const page = await game.visit('/vobblehall/');
  await page.route(/\/(vobble_rounds|mx_market|etf_market|clan_board)\?/, () => {});
  await page.reload();
  for (const [tab, ...presses] of [
    ['play'],
    ['memes', 'New'],
    ['create', 'New'],
    ['clans', 'Find a clan', 'Only clans with room'],
  ]) {
    await page.goto(`/vobblehall/#${tab}`);
    const section = page.locator(`#${tab}`);
    for (const text of presses) await section.getByText(text, { exact: true }).first().click();
    await section.locator('.cwait').filter({ visible: true }).first().waitFor();
    expect(await section.locator('.cnone').filter({ visible: true }).count()).toBe(0);
  }
});

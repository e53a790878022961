import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { press, waitForText } from './player.ts';

const game = openGame();
type Switches = Parameters<NonNullable<typeof testWallet>['misbehave']>[0];

function misbehave(page: Page, errors: Switches = {}) {
  return page.evaluate((switches) => testWallet?.misbehave({ approve: 'yes', ...switches }), errors);
}

/** Opens a shop through the menu. */
async function visit(page: Page, group: string, shop: string) {
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: group }).click();
  await panel.getByRole('button', { name: shop }).click();
}

async function player(name: string, errors?: Switches) {
  const page = await game.visit('/', { as: name });
  await misbehave(page, errors);
  return page;
}

function storedPayments(page: Page) {
  return page.evaluate(() => localStorage.getItem('korl-city-pays'));
}

test('a newcomer pays in $KORL, AVAX and ETH, and places what was bought', async () => {
  const page = await player('@buyer');
  await visit(page, 'Earn coins', 'Zera Rizo VIP');
  await press(page, 'Get the Zera Rizo');
  await press(page, 'Pay with $KORL');
  await waitForText(page, 'You are a VIP');

  await visit(page, 'Earn coins', 'Buy city coins');
  await press(page, 'Popular');
  await press(page, 'Pay with AVAX');
  await press(page, 'Continue');
  await waitForText(page, '+62,500 city coins!');

  await visit(page, 'Build & property', '$KORL market');
  await page.locator('.cbox', { hasText: 'Whale Tower' }).getByRole('button', { name: 'Buy' }).click();
  await press(page, 'Pay with $KORL');
  await waitForText(page, 'Not enough $KORL in this wallet.');
  await press(page, 'Buy from the city');
  const chooser = page.getByRole('dialog', { name: 'Buy Pyramid' });
  await chooser.getByRole('button', { name: 'Pay', exact: true }).click();
  await press(page, 'Continue');
  await waitForText(page, 'Pyramid is yours!');
  await waitForText(page, 'Pyramid #1');
  expect(await storedPayments(page)).toBe(null);
});

test("warns players about another player's play money in this browser before they choose", async () => {
  const [first, second] = [await player('@payer'), await player('@friend')];
  await first.evaluate(() => testWallet?.useAccount(0));
  const wallet = await first.evaluate(() => localStorage['test-wallet']);
  await second.evaluate((playMoney) => {
    localStorage['test-wallet'] = playMoney;
  }, wallet);
  await visit(second, 'Earn coins', 'Buy city coins');
  await press(second, 'Starter');
  await waitForText(second, 'The play money in this browser belongs to another account');
  expect(await second.getByRole('dialog').count()).toBe(0);
});

test('players see that a price is loading, and can stop waiting', async () => {
  const page = await player('@waiting');
  await visit(page, 'Earn coins', 'Buy city coins');
  let goOn = () => {};
  const later = new Promise<void>((done) => {
    goOn = done;
  });
  await page.route('**/rpc/empire_korl_intent', (route) => later.then(() => route.continue()));
  await press(page, 'Starter');
  await waitForText(page, 'One moment…');
  await press(page, 'Stop waiting');
  await press(page, 'Popular');
  await waitForText(page, 'One moment…');
  goOn();
  await page.getByRole('dialog', { name: '62,500 city coins' }).waitFor();
  expect(await page.getByRole('dialog').count()).toBe(1);
  expect(await page.getByText('One moment…').count()).toBe(0);
});

test.each([
  ['refuses', '@refusing', { approve: 'no' }, 'You cancelled.'],
  [
    'stays on another network',
    '@elsewhere',
    { switching: 'ignored' },
    'Your wallet is still on another network.',
  ],
] as const)('a wallet that %s costs nothing, and the next try works', async (_, name, errors, text) => {
  const page = await player(name, errors);
  await visit(page, 'Earn coins', 'Buy city coins');
  await press(page, 'Starter');
  await press(page, 'Pay with AVAX');
  if (name === '@refusing') await press(page, 'Continue');
  await waitForText(page, text);
  expect(await storedPayments(page)).toBe(null);
  await misbehave(page);
  await press(page, 'Pay with AVAX');
  await press(page, 'Continue');
  await waitForText(page, '+25,000 city coins!');
});

test('a payment counts even if the wallet never confirms it and the page is closed', async () => {
  const page = await player('@silent', { sending: 'unanswered' });
  await visit(page, 'Earn coins', 'Buy city coins');
  await press(page, 'Starter');
  await press(page, 'Pay with AVAX');
  await press(page, 'Continue');
  await waitForText(page, '+25,000 city coins!');

  await misbehave(page);
  await page.route('**/zezo-pay', (route) => route.abort());
  await press(page, 'Popular');
  await press(page, 'Pay with $KORL');
  await waitForText(page, "Payment sent. Waiting for the city's own chain…");
  await page.reload();
  await page.unrouteAll();
  await waitForText(page, '+62,500 city coins!');
  expect(await storedPayments(page)).toBe(null);
});

test('a payment that got lost can be made again, and counts once', async () => {
  const page = await player('@lost', { sending: 'lost' });
  await visit(page, 'Earn coins', 'Buy city coins');
  await press(page, 'Starter');
  await press(page, 'Pay with AVAX');
  await press(page, 'Continue');
  await waitForText(page, "Payment sent. Waiting for the city's own chain…");
  // Closing the dialog doesn't cancel the payment.
  await press(page, 'Close');
  await press(page, 'Stop waiting');
  await misbehave(page);
  await press(page, 'Starter');
  await waitForText(page, 'your payment is still on its way');
  await press(page, 'Start again');
  await press(page, 'Pay with AVAX');
  await press(page, 'Continue');
  await waitForText(page, '+25,000 city coins!');
});

test('a unique building is reserved while a player pays for it', async () => {
  const others = Array.from({ length: 9 }, (_, index) => game.join(`@collector${index}`));
  for (const { access_token } of await Promise.all(others))
    await game.ask(
      '/rest/v1/rpc/empire_korl_intent',
      { p_kind: 'mint', p_code: 'lt_whaletower' },
      access_token,
    );
  const [first, second] = await Promise.all([player('@first'), player('@second')]);
  for (const page of [first, second]) {
    await visit(page, 'Build & property', '$KORL market');
    await page.locator('.cbox', { hasText: 'Whale Tower' }).getByRole('button', { name: 'Buy' }).click();
    if (page === first) await waitForText(page, 'Choose how you want to pay.');
    else await waitForText(page, 'Someone is paying for this right now.');
  }
  await press(first, 'Pay with $KORL');
  await waitForText(first, 'Whale Tower is yours!');
});

test('a cancelled payment asks for nothing more, and warns before the player pays again', async () => {
  const page = await player('@stopping');
  await visit(page, 'Earn coins', 'Buy city coins');
  // A wallet that asks outside of the page, and is locked at first.
  await page.evaluate(() => {
    const wallet = globalThis.ethereum as NonNullable<typeof globalThis.ethereum>;
    const answer = wallet.request.bind(wallet);
    const pending: Record<string, () => void> = {};
    wallet.request = (question) =>
      /requestAccounts|send/.test(question.method)
        ? new Promise((resolve) => {
            pending[question.method] = () => resolve(answer(question));
          })
        : answer(question);
    Object.assign(globalThis, { asked: pending });
  });
  const isAsked = (method: string) =>
    page.waitForFunction((name) => (globalThis as unknown as Questions).asked[name], method);
  const confirm = (method: string) =>
    page.evaluate((name) => {
      const { asked } = globalThis as unknown as Questions;
      asked[name]?.();
      delete asked[name];
    }, method);
  const begin = async () => {
    await press(page, 'Starter');
    await isAsked('eth_requestAccounts');
  };

  await begin();
  await press(page, 'Stop waiting');
  await confirm('eth_requestAccounts');
  await begin();
  await confirm('eth_requestAccounts');
  await press(page, 'Pay with AVAX');
  await isAsked('eth_requestAccounts');
  await confirm('eth_requestAccounts');
  await press(page, 'Continue');
  await isAsked('eth_sendTransaction');
  await press(page, 'Stop waiting');
  await press(page, 'Starter');
  await waitForText(page, 'if you confirm both, you may pay twice');
  await press(page, 'Wait');
  await confirm('eth_sendTransaction');
  await waitForText(page, '+25,000 city coins!');
  expect(await storedPayments(page)).toBe(null);
});

interface Questions {
  asked: Record<string, (() => void) | undefined>;
}

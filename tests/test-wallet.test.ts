import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approvePayment } from './player.ts';

const game = openGame();

function press(page: Page, question: string, answer: string) {
  const dialog = page.getByRole('dialog', { name: question });
  return dialog.getByRole('button', { name: answer, exact: true }).click();
}

/** Sends a request to the wallet. Returns the result or the error code. */
function ask(page: Page, method: string, ...params: unknown[]) {
  return page.evaluate(
    (request) => globalThis.ethereum?.request(request).catch((error: { code: number }) => error.code),
    { method, params },
  );
}

test('the test wallet asks for payments only, even if they look like approvals', async () => {
  const page = await game.visit('/', { as: '@payer' });
  const { chainId, treasury } = await page.evaluate(() => SETTINGS);
  const [from] = (await ask(page, 'eth_requestAccounts')) as [string];

  const chain = { chainId: `0x${chainId.toString(16)}` };
  expect(await ask(page, 'wallet_switchEthereumChain', chain)).toBe(4902);
  await ask(page, 'wallet_addEthereumChain', chain);
  const payment = { from, to: treasury, value: '0xde0b6b3a7640000' };
  const disguised = ask(page, 'eth_sendTransaction', { ...payment, data: '0x095ea7b3' });
  await press(page, 'Pay 1 play AVAX?', 'Reject');
  expect(await disguised).toBe(4001);
  const paid = ask(page, 'eth_sendTransaction', payment);
  await page.getByText('4.1 AVAX').waitFor();
  await press(page, 'Pay 1 play AVAX?', 'Pay');
  await page.goto(`/outside/explorer/tx/${await paid}`);
  await page.getByText('City treasury').waitFor();
  await page.getByText('Confirmed').waitFor();
});

test('each payment is confirmed once, and a double press confirms nothing', async () => {
  // Reduced motion turns off other animations.
  const page = await game.visit('/', { as: '@hasty', reducedMotion: 'reduce' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('vip'));
  const stateOf = (button: string) =>
    page.evaluate(
      (selector) =>
        new Promise((done) => {
          const check = () => {
            const answer = document.querySelector(selector);
            if (answer) done(getComputedStyle(answer).pointerEvents);
          };
          new MutationObserver(check).observe(document.body, { childList: true });
        }),
      button,
    );
  const choice = stateOf('dialog.cpay .cq');
  await page.getByRole('button', { name: 'Get the Zera Rizo · $5 play money' }).click();
  expect(await choice).toBe('none');
  const chooser = page.getByRole('dialog', { name: 'Zera Rizo VIP' });
  await chooser.getByText('250,000 $KORL · 5.1 AVAX').waitFor();
  const confirmation = stateOf('.testwallet .btn[value=yes]');
  await page.getByRole('button', { name: 'Pay with $KORL' }).click();
  expect(await confirmation).toBe('none');
  const question = page.locator('.testwallet');
  await question.getByText('Zera Rizo VIP · 30 days').waitFor();
  await question.getByText(/^2\d\d,\d{3} \$KORL$/).waitFor();
  await approvePayment(page);
  await page.getByText('You are a VIP').waitFor();
});

test('the test wallet simulates errors of real wallets', async () => {
  const page = await game.visit('/', { as: '@tester' });
  const misbehave = (errors?: Parameters<NonNullable<typeof testWallet>['misbehave']>[0]) =>
    page.evaluate((switches) => globalThis.testWallet?.misbehave(switches), errors);
  const { chainId, treasury } = await page.evaluate(() => SETTINGS);
  const chain = { chainId: `0x${chainId.toString(16)}` };
  await misbehave({ approve: 'yes', switching: 'ignored' });
  const [from] = (await ask(page, 'eth_requestAccounts')) as [string];
  await ask(page, 'wallet_addEthereumChain', chain);
  expect(await ask(page, 'eth_chainId')).toBe('0x4b4f5245');
  await misbehave({ approve: 'yes' });
  await ask(page, 'wallet_switchEthereumChain', chain);
  expect(await ask(page, 'eth_chainId')).toBe(chain.chainId);

  await misbehave({ approve: 'yes', sending: 'lost' });
  await page.reload();
  const hash = await ask(page, 'eth_sendTransaction', { from, to: treasury, value: '0x1' });
  expect(await ask(page, 'eth_getTransactionReceipt', hash)).toBe(null);
  await page.evaluate(() => globalThis.testWallet?.useAccount(1));
  expect(await ask(page, 'eth_accounts')).not.toContain(from);
  await misbehave({ approve: 'no' });
  expect(await ask(page, 'personal_sign', '0x12', from)).toBe(4001);
});

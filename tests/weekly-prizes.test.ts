import { privateKeyToAccount } from 'viem/accounts';
import { expect, test } from 'vitest';
import { LOCAL_CHAIN } from '../backend/chain/local/local-chain.ts';
import { havePlayed } from '../backend/testing/homes.ts';
import { DAY, WEEK } from '../records/time.ts';
import { dateOf, startOfWeek } from '../records/week.ts';
import { openGame } from './game.ts';
import { approveAll } from './player.ts';

const winner = privateKeyToAccount(`0x${'11'.repeat(32)}`);

/** Ada has won last week's race. The city closes that week as soon as it starts, and its vault pays the prize. */
const game = openGame({}, async (call) => {
  const since = new Date(call.now.getTime() - 30 * DAY);
  const account = await call.one<{ id: string }>`insert into accounts (kind, x_id, wanted, created_at)
    values ('x', 'standing-in:@ada', '@ada', ${since}) returning id`;
  const ada = await call.one<{ id: string }>`insert into players (handle, account, created_at)
    values ('@ada', ${account?.id}, ${since}) returning id`;
  await havePlayed(call, ada?.id ?? '');
  await call.all`insert into prize_wallets values (${ada?.id}, ${winner.address.toLowerCase()}, ${since})`;
  const week = dateOf(startOfWeek(new Date(call.now.getTime() - WEEK)));
  await call.all`insert into race_rounds (week, chain) values (${week}, ${LOCAL_CHAIN})`;
  await call.all`insert into race (week, player, worth_before, worth, progress) values (${week}, ${ada?.id}, 0, 0, 250)`;
});

/** Provides the winning wallet, and another one. */
function bringWallet() {
  const keys = [`0x${'11'.repeat(32)}`, `0x${'22'.repeat(32)}`];
  const wallet = { keys, chosen: 0, chain: '0x1', chains: ['0x1'], connected: false };
  if (location.host) localStorage['test-wallet'] ??= JSON.stringify(wallet);
}

async function paidWeeks() {
  return (await fetch(`${game.address}/rest/v1/prize_weeks?select=winners&status=eq.settled`)).json();
}

test('the winner of the week claims the prize once, with the winning wallet', async () => {
  await game.pass(60);
  // The page only reads the winners once.
  await expect.poll(paidWeeks, { timeout: 90_000 }).toHaveLength(1);
  const page = await game.visit('/vobblehall/#boards', { before: bringWallet });
  await page.locator('#prizebox').getByRole('button', { name: 'Sign in with X' }).click();
  await page.getByLabel('Your X name').fill('ada');
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.getByRole('link', { name: '@ada' }).first().waitFor();
  await page.goto('/vobblehall/#boards');
  const claim = page.getByRole('button', { name: 'Claim', exact: true });
  await claim.waitFor();
  await page.evaluate(async () => {
    testWallet?.misbehave({ approve: 'yes' });
    // The first wallet to connect receives the AVAX for the fee.
    await window.ethereum?.request({ method: 'eth_requestAccounts' });
    await testWallet?.useAccount(1);
  });
  await claim.click();
  await page.getByText('Switch to the wallet that won (0x').waitFor();
  await page.evaluate(async () => {
    await testWallet?.useAccount(0);
    testWallet?.misbehave({ approve: 'no' });
  });
  await claim.click();
  await page.getByText('You cancelled the claim.').waitFor();
  await approveAll(page);
  await claim.click();
  await page.getByText('Claimed! The AVAX is on its way to your wallet.').waitFor();
  await page.reload();
  const claimed = page.getByRole('button', { name: 'Claimed' });
  await claimed.waitFor();
  expect(await claimed.isDisabled()).toBe(true);

  const guest = await game.visit('/vobblehall/#boards');
  await guest.getByText(/^Winners · week of/).waitFor();
  expect(await guest.getByRole('button', { name: /^Claim/ }).count()).toBe(0);
  expect(await guest.locator('#hof').innerText()).toContain('@ada');
});

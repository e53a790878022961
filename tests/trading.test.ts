import { encodeFunctionData, type Hex, parseEther } from 'viem';
import { generatePrivateKey } from 'viem/accounts';
import { expect, test, vi } from 'vitest';
import { LOCAL_CHAIN } from '../backend/chain/local/local-chain.ts';
import { copyOfTheCity } from '../backend/testing/founded-city.ts';
import { startServer } from '../backend/testing/running-server.ts';
import { settingsOf, walletAt } from '../backend/testing/trials/payment-trial.ts';
import { KorlSwapAbi } from '../contracts/abi.ts';
import type { TradeClaim, TradeRecord } from '../records/wallet/trading.ts';
import { openGame } from './game.ts';
import { approveAll } from './player.ts';

const game = openGame();

test("a player links a wallet, and trades in the exchange's window earn coins", async () => {
  const page = await game.visit('/', { as: '@trader' });
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const panel = page.locator('#cpanel');
  const press = (name: string) => panel.getByRole('button', { name }).first().click();
  const toBourseway = async () => {
    await panel.getByRole('button', { name: 'Menu', exact: true }).click();
    await press('$KORL & crypto');
    await press('Bourseway');
  };
  await toBourseway();
  await page.getByRole('dialog').getByRole('button', { name: 'Link wallet' }).click();
  await press('Link my wallet');
  await panel.getByText('Wallet linked.').waitFor();

  await toBourseway();
  const site = page.frameLocator('.cplat iframe');
  await site.getByLabel('You pay').fill('0,5');
  await site.getByText(/You get ≈ [\d,]+ \$KORL/).waitFor();
  await site.getByRole('button', { name: 'Swap' }).click();
  await site.getByText(/city coins for the player/).waitFor();
  await page
    .getByRole('dialog')
    .getByText(/This week \$[1-9]\d* traded/)
    .waitFor();
  await site.getByLabel('Coin').selectOption('$KORL');
  await site.getByLabel('You pay').fill('10,000');
  await site.getByRole('button', { name: 'Swap' }).click();
  await site.getByText(/AVAX\. .*city coins for the player/).waitFor();
});

test('trades right before a server crash earn their coins once', async () => {
  const city = await copyOfTheCity();
  let server = await startServer(city.settings);
  const { access_token: token } = await server.join('@Quick');
  const wallet = walletAt(server, generatePrivateKey(), LOCAL_CHAIN);
  const address = wallet.account.address.toLowerCase();
  const lines = ['KORLAN Korl Zezo wallet', 'Handle: @Quick', `Wallet: ${address}`];
  const message = [...lines, `Issued: ${new Date().toISOString()}`].join('\n');
  const signature = await wallet.signMessage({ message });
  await server.ask('/functions/v1/zezo-wallet', { action: 'link', address, message, signature }, token);
  const korlSwap = (await settingsOf(server))('korlSwap');
  await wallet.readContract({ address: korlSwap, abi: KorlSwapAbi, functionName: 'quoteBuy', args: [1n] });
  const data = encodeFunctionData({ abi: KorlSwapAbi, functionName: 'buy', args: [address as Hex, 1n] });
  const tx = await wallet.sendTransaction({ to: korlSwap, data, value: parseEther('1'), gas: 300_000n });
  await server.end('SIGKILL');

  server = await startServer(city.settings);
  const readTrade = () => server.ask<TradeRecord>('/rest/v1/rpc/empire_trade_me', {}, token);
  // The server has to find the trade by itself.
  const traded = await vi.waitUntil(async () => (await readTrade()).week_coins && readTrade(), {
    timeout: 30_000,
    interval: 500,
  });
  const claim = await server.ask<TradeClaim>('/functions/v1/zezo-trade', { tx });
  expect(claim).toEqual({ coins: traded?.week_coins });
  expect(await readTrade()).toEqual(traded);
  await server.end();
  await city.remove();
});

import type pg from 'pg';
import { type Hex, maxUint256, parseEther } from 'viem';
import { generatePrivateKey } from 'viem/accounts';
import { ExchangeAbi, KorlAbi } from '../../../contracts/abi.ts';
import type { ExchangeMe } from '../../../records/agents/zezo-exchange.ts';
import { LOCAL_CHAIN } from '../../chain/local/local-chain.ts';
import { copyOfTheCity } from '../founded-city.ts';
import { type RunningServer, startServer } from '../running-server.ts';
import { killWhileBusy } from './kills.ts';
import { settingsOf, walletAt } from './payment-trial.ts';

const gas = 300_000n;
const TITLE = 'KORLAN Korl Zezo wallet';

export interface Investor {
  handle: string;
  token: string;
  key: Hex;
}

/** Creates a player with a linked wallet, from which the exchange may take any amount. */
export async function investor(server: RunningServer, handle: string): Promise<Investor> {
  const [token, key] = [(await server.join(handle)).access_token, generatePrivateKey()];
  const wallet = walletAt(server, key, LOCAL_CHAIN);
  const address = wallet.account.address.toLowerCase();
  const lines = [TITLE, `Handle: ${handle}`, `Wallet: ${address}`, `Issued: ${new Date().toISOString()}`];
  const message = lines.join('\n');
  const signature = await wallet.signMessage({ message });
  await server.ask('/functions/v1/zezo-wallet', { action: 'link', address, message, signature }, token);
  const setting = await settingsOf(server);
  const [exchange, korlToken] = [setting('agentExchange'), setting('korlToken')];
  const allowed = { functionName: 'approve', args: [exchange, maxUint256] } as const;
  await wallet.writeContract({ address: korlToken, abi: KorlAbi, gas, ...allowed });
  const args = [parseEther('100000'), parseEther('100000'), maxUint256] as const;
  await wallet.writeContract({ address: exchange, abi: ExchangeAbi, gas, functionName: 'setMandate', args });
  return { handle, token, key };
}

/** Places an order at a price that the city always accepts, and wakes the exchange. */
async function order(server: RunningServer, { token }: Investor) {
  const { holdings } = await server.ask<ExchangeMe>('/rest/v1/rpc/exchange_me', {}, token);
  const own = holdings.find(({ code, n, locked }) => code === 'AIR' && n > locked);
  const sells = own && Math.random() < 0.5;
  const order = {
    p_code: 'AIR',
    p_side: sells ? 'sell' : 'buy',
    p_price: sells ? 45 : 55,
    p_qty: 1 + Math.floor(3 * Math.random()),
  };
  await server.ask('/rest/v1/rpc/exchange_order_place', order, token);
  await server.ask('/functions/v1/zezo-exchange', { action: 'kick' });
}

/** Ignores refusals by the exchange, and throws all other errors. */
function needRefusal(error: Error) {
  if (!/^\{/.test(error.message)) throw error;
}

/** Counts inconsistencies: shares that don't match the paid trades, and trades that don't match the chain. */
async function faultsIn(pool: pg.Pool, settled: number) {
  const { rows } = await pool.query<{ wrong: number; open: number; paid: number }>(`select
    (select count(*) from share_trades where outcome is null) as open,
    (select count(*) from share_trades where outcome = 'paid') as paid,
    (select count(*) from company_shares where company = 'AIR' and traded <> (
      select coalesce(sum(case when buyer = player then qty else -qty end), 0) from share_trades
      where outcome = 'paid' and player in (buyer, seller))) as wrong`);
  const { wrong, open, paid } = rows[0] ?? { wrong: -1, open: -1, paid: -1 };
  return { paid, faults: wrong + open + Math.abs(paid - settled) };
}

/** Repeatedly kills the server while players trade shares. Returns the number of trades and of inconsistencies. */
export async function killWhileInvesting(kills: number) {
  const city = await copyOfTheCity();
  const first = await startServer(city.settings);
  const players: Investor[] = [];
  for (const handle of ['@Ada', '@Bea', '@Cem', '@Dot']) players.push(await investor(first, handle));

  const server = await killWhileBusy({ kills, first, settings: city.settings }, players, (open, player) =>
    order(open, player).catch(needRefusal),
  );
  const address = (await settingsOf(server))('agentExchange');
  // The exchange runs every few seconds.
  await new Promise((done) => setTimeout(done, 25_000));
  const reader = walletAt(server, generatePrivateKey(), LOCAL_CHAIN);
  const event = { abi: ExchangeAbi, eventName: 'Settled', fromBlock: 0n } as const;
  const settled = (await reader.getContractEvents({ address, ...event })).length;
  await server.end();
  const { pool, close } = await city.open();
  const result = await faultsIn(pool, settled);
  await close();
  await city.remove();
  return result;
}

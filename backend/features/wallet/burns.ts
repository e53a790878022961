import { randomBytes } from 'node:crypto';
import { formatEther, type Hex } from 'viem';
import { KorlAbi } from '../../../contracts/abi.ts';
import { DAY, MINUTE } from '../../../records/time.ts';
import { BURN_RATE, type BurnIntent, type BurnMode, type BurnResult } from '../../../records/wallet/burns.ts';
import { BURN } from '../../../records/wallet/payments.ts';
import { coinPrices } from '../../city/coin-prices.ts';
import { PRICE_VALIDITY } from '../../city/coins/reservations.ts';
import { burnMultiplier } from '../../city/economy/happy-hours.ts';
import { addNews } from '../../city/hall/news.ts';
import {
  type Call,
  edge,
  every,
  type Kind,
  ledger,
  measure,
  need,
  oneOf,
  optional,
  type Player,
  proc,
  type Reading,
  Refused,
  text,
} from '../../define.ts';
import { onChain } from '../../on-chain.ts';
import { CODE_LENGTH, codeOf } from './burn-code.ts';

export const burnCoins = ledger({ burn: { income: 'burn' } });

/** How many burns a player can begin while the price that they saw is valid. */
const MAX_OPEN = 20;

/** How far the price may have fallen since the player saw it, as a fraction. */
const MAX_PRICE_DROP = 0.01;

const dollar: Kind<number> = (value): value is number => typeof value === 'number';

/** Begins a burn at the price that the player saw. Returns the code to add to the transfer. */
export const empire_burn_intent = proc(
  { p_mode: oneOf('coins', 'gems'), p_price: optional(dollar) },
  async (call, { p_mode: mode, p_price: quoted }, settings): Promise<BurnIntent> => {
    const me = await call.me();
    const since = new Date(call.now.getTime() - PRICE_VALIDITY);
    const open = await call.all`select code from burn_codes where player = ${me.id} and made_at > ${since}
      and not exists (select from burns where burns.code = burn_codes.code)`;
    need(open.length < MAX_OPEN, 'too_many');
    const { korl: price } = await coinPrices(call, settings);
    const dollars = Math.max(price, Math.min(quoted ?? 0, (1 + MAX_PRICE_DROP) * price));
    const code = randomBytes(CODE_LENGTH / 2).toString('hex');
    await call.insert('burn_codes', [{ code, player: me.id, mode, dollars, made_at: call.now }]);
    return { code };
  },
);

/** Deletes codes that were never used. */
export const forgottenBurns = every(86_400, async (call) => {
  const before = new Date(call.now.getTime() - 90 * DAY);
  await call.all`delete from burn_codes where made_at < ${before}
    and not exists (select from burns where burns.code = burn_codes.code)`;
});

interface BurnEvent {
  tx: string;
  log: number;
  code: string;
  korl: string;
  at: Date;
}

/** Pays for a burn. A code can be used several times. */
async function credit(call: Call, { tx, log, code, korl, at }: BurnEvent) {
  const intent = await call.one<{ player: string; mode: BurnMode; dollars: number; made_at: Date }>`
    select player, mode, dollars, made_at from burn_codes where code = ${code}`;
  need(intent, 'no_ref_in_tx');
  const isInTime = at.getTime() - intent.made_at.getTime() <= PRICE_VALIDITY;
  const price = isInTime ? intent.dollars : Math.min(intent.dollars, await priceAt(call, at));
  // A happy hour may have ended while the player was confirming the burn.
  const quotedAt = new Date(intent.made_at.getTime() - MINUTE);
  const mult = Math.max(burnMultiplier(at), isInTime ? burnMultiplier(quotedAt) : 1);
  const dollars = Number(korl) * price * mult;
  const coins = intent.mode === 'coins' ? Math.floor(dollars * BURN_RATE) : 0;
  const gems = intent.mode === 'gems' ? Math.floor(dollars) : 0;
  await call.insert('burns', [{ tx, log, code, at, korl, coins, gems, mult }]);
  if (coins) await call.pay(intent.player, coins, 'burn');
  if (gems) await call.all`update players set gems = gems + ${gems} where id = ${intent.player}`;
  await notifyOfBurn(call, intent.player, Number(korl));
  return 'burned';
}

async function notifyOfBurn(call: Call, id: string, korl: number) {
  const player = await call.one<Player>`select * from players where id = ${id}`;
  if (player)
    await addNews(call, 'burn', { player: player.handle, amount: Math.round(korl).toLocaleString('en-US') });
}

async function priceAt(call: Call, at: Date) {
  const price = await call.one<{ dollars: number }>`select coin_price('KORL', ${at}) as dollars`;
  return price?.dollars ?? 0;
}

/** Rewards every burn, even if the page doesn't report it. */
export const burn = onChain(
  'korlToken',
  KorlAbi,
  'Transfer',
  async (event, context) => {
    const code = await codeOf(context, event);
    if (!code) return async () => 'no_ref_in_tx';
    const { transactionHash: tx, logIndex: log, blockNumber, args } = event;
    const { timestamp } = await context.chain.client.getBlock({ blockNumber });
    const at = new Date(Number(timestamp) * 1000);
    const burned = { tx, log, code, korl: formatEther(args.value), at };
    return async (call, refusal) => refusal ?? credit(call, burned);
  },
  { to: BURN },
);

/** All burned $KORL, and the coins that players got for it. */
export async function burnedSoFar(call: Reading) {
  type BurnTotals = { korl: number; coins: number; count: number };
  const sums = await call.one<BurnTotals>`select (select burned from page.empire_korl_burned) as korl,
    coalesce(sum(coins), 0) as coins, count(*) from burns`;
  return sums ?? { korl: 0, coins: 0, count: 0 };
}

/** Returns the result of a burn, by its transaction or its code. Only the chain decides it. */
export const claimBurn = edge(
  { tx: optional(text), code: optional(text) },
  async ({ atomic, chain }, { tx, code }): Promise<BurnResult> => {
    const me = await atomic((call) => call.me());
    const hash = tx && /^0x[\da-f]{64}$/i.test(tx) ? (tx.toLowerCase() as Hex) : null;
    const result = hash ? await chain.processTransaction(hash) : 'pending';
    const find = () =>
      atomic(
        (call) => call.one<BurnResult & { player: string }>`
          select tx, player, mode, korl, coins, burns.gems, mult from burns join burn_codes using (code)
          where tx = ${hash} or code = ${code} order by tx = ${hash} desc limit 1`,
      );
    let found = await find();
    if (!found && code) {
      // The wallet may have replaced the transaction.
      await chain.catchUp();
      found = await find();
    }
    if (!found) throw new Refused(result instanceof Map ? (result.get('burn') ?? 'no_ref_in_tx') : result);
    const { player, ...burned } = found;
    need(player === me.id, 'tx_used');
    return burned;
  },
);

export const korlBurned = measure({
  stateEvents: ['burnKorl'],
  readProgress: (call, me, { since }) => call.one`select coalesce(sum(korl), 0)::float as "burnKorl"
    from burns join burn_codes using (code)
    where player = ${me.id} and (at at time zone 'Europe/Amsterdam')::date >= ${since}::date`,
});

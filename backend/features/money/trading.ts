/** Rewards for trading AVAX and $KORL. */
import { formatEther, type Hex } from 'viem';
import { KorlSwapAbi } from '../../../contracts/abi.ts';
import { dayOf } from '../../../records/day.ts';
import { type TradeClaim, type TradeRecord, tradeLadder } from '../../../records/wallet/trading.ts';
import { tradeReward } from '../../city/economy/rewards.ts';
import { type Call, edge, ledger, measure, type Reading, reads, text } from '../../define.ts';
import { onChain } from '../../on-chain.ts';

export const tradeCoins = ledger({ trade: { income: 'bourseway' }, 'trade bonus': { income: 'bourseway' } });

interface Trade {
  tx: string;
  log: number;
  trader: string;
  avax: string;
  at: Date;
}

/** What a player has traded on a day, and in that week. */
async function tradedBy(call: Reading, player: string, at: Date) {
  const day = dayOf(at);
  const sums = await call.one<Omit<TradeRecord, 'ladder'>>`select
      coalesce(sum(dollars), 0)::float as week_usd,
      coalesce(sum(dollars) filter (where day = ${day}), 0)::float as today_usd,
      coalesce(sum(coins), 0)::float as week_coins
    from trades where player = ${player} and date_trunc('week', day) = date_trunc('week', ${day}::date)`;
  return sums ?? { week_usd: 0, today_usd: 0, week_coins: 0 };
}

async function credit(call: Call, network: string, { tx, log, trader, avax, at }: Trade) {
  const owner = await call.one<{ player: string }>`select player from wallets where address = ${trader}`;
  if (!owner) return 'not linked';
  const price = await call.one<{ dollars: number }>`select coin_price('AVAX', ${at})::float as dollars`;
  const dollars = Math.floor(100 * Number(avax) * (price?.dollars ?? 0)) / 100;
  const { coins, bonus } = tradeReward(network, await tradedBy(call, owner.player, at), dollars);
  await call.insert('trades', [
    { tx, log, player: owner.player, day: dayOf(at), dollars, coins: coins + bonus },
  ]);
  if (coins) await call.pay(owner.player, coins, 'trade');
  if (bonus) await call.pay(owner.player, bonus, 'trade bonus');
  return 'traded';
}

/** Rewards every trade of a linked wallet, even if the page doesn't report it. */
export const trade = onChain(
  'korlSwap',
  KorlSwapAbi,
  'Swapped',
  async ({ transactionHash: tx, logIndex: log, blockNumber, args }, { chain, settings }) => {
    const { timestamp } = await chain.client.getBlock({ blockNumber });
    const at = new Date(Number(timestamp) * 1000);
    const trade = { tx, log, trader: args.trader.toLowerCase(), avax: formatEther(args.avax), at };
    return async (call, refusal) => refusal ?? credit(call, settings.chainNetwork, trade);
  },
);

/** The player's progress towards the next bonus. */
export const empire_trade_me = reads({}, async (call, _, settings): Promise<TradeRecord> => {
  const me = await call.me();
  return { ladder: tradeLadder(settings.chainNetwork), ...(await tradedBy(call, me.id, call.now)) };
});

/** Returns the reward of a trade. Anyone can ask, so it doesn't reveal whose wallet it was. */
export const claimTrade = edge({ tx: text }, async ({ atomic, chain }, { tx }): Promise<TradeClaim> => {
  const hash = /^0x[\da-f]{64}$/i.test(tx) ? (tx.toLowerCase() as Hex) : null;
  const result = hash ? await chain.processTransaction(hash) : 'tx_failed';
  if (!(result instanceof Map)) return { error: result };
  const found = await atomic(
    (call) =>
      call.one<TradeClaim>`select sum(coins)::float as coins from trades where tx = ${hash} group by tx`,
  );
  return found ?? {};
});

export const dollarsTraded = measure({
  stateEvents: ['tradeOnBourseway'],
  readProgress: (
    call,
    me,
    { since },
  ) => call.one`select coalesce(sum(dollars), 0)::float as "tradeOnBourseway"
    from trades where player = ${me.id} and day >= ${since}::date`,
  // With real money, the exchange is closed or belongs to the platform, and the city doesn't see its trades.
  most: ({ isPlayMoney }) => (isPlayMoney ? Number.POSITIVE_INFINITY : 0),
});

/** The market for baskets and companies made by players. */
import type { ServerSettings } from '../../../../settings.ts';
import { type Call, int, oneOf, optional, type Reading, type ReadTransaction } from '../../../define.ts';
import { askDeskPrice, deskPrices, type MarketPrice } from '../desk/prices.ts';
import { above0, needPace } from '../desk/trading.ts';
import { carryOutDue } from '../desk/waiting-orders.ts';
import { gameProc } from '../older-games.ts';
import { xpForShares } from '../shares-xp.ts';
import { buyShares, sellShares, ventureOf } from './shares.ts';

type Prices = Map<string, MarketPrice | undefined>;

export const cx_trade = gameProc(
  {
    p_kind: oneOf('etf', 'ipo'),
    p_id: int,
    p_action: oneOf('buy', 'sell'),
    p_amount: optional(above0),
    p_qty: optional(above0),
  },
  {
    ask: askPartPrices,
    async play(call, me, { p_kind, p_id, p_action, p_amount, p_qty }, marketPrices?: Prices) {
      // Trading a basket moves the prices of all its parts.
      await needPace(
        call,
        (since) =>
          call.one`select count(*) as trades from venture_trades where player = ${me.id} and at > ${since}`,
      );
      await carryOutDue(call, me.id);
      await xpForShares(call, me);
      const venture = await ventureOf(call, p_id, p_kind);
      const nav = p_kind === 'etf' ? await basketPriceNow(call, p_id, marketPrices) : undefined;
      return p_action === 'buy'
        ? buyShares(call, me, venture, { points: p_amount ?? 0, nav })
        : sellShares(call, me, venture, { wanted: p_qty, nav });
    },
  },
);

export async function askPartPrices(
  settings: ServerSettings,
  { p_kind, p_id }: { p_kind: string; p_id: number },
  read: ReadTransaction,
): Promise<Prices | undefined> {
  if (!settings.stockPrices || p_kind !== 'etf') return;
  const parts = await read((call) => partsOf(call, p_id));
  return new Map(
    await Promise.all(
      parts.map(async ({ symbol }) => [symbol, await askDeskPrice(settings, { p_symbol: symbol })] as const),
    ),
  );
}

function partsOf(call: Reading, etf: number) {
  return call.all<{ symbol: string; qty: number }>`select symbol, qty from etf_parts where etf = ${etf}`;
}

/** The current price of a basket's unit, from the desk's prices of its parts. */
export async function basketPriceNow(call: Call, etf: number, marketPrices?: Prices) {
  const parts = await partsOf(call, etf);
  const prices = await deskPrices(
    call,
    parts.map(({ symbol }) => symbol),
    marketPrices,
  );
  return parts.reduce((sum, { symbol, qty }) => sum + qty * (prices.get(symbol) ?? 0), 0);
}

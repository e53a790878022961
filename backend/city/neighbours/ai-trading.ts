/** AI traders use the exchange like players, so that their clans can be beaten there. */
import { MIN_TRADE } from '../../../records/money/stock-exchange.ts';
import { type Call, everyWithContext, type Player, Refused } from '../../define.ts';
import { roundTo } from '../economy/amounts.ts';
import { diceOf, pick } from '../founding/dice.ts';
import { tradingHours } from '../stock-exchange/hours.ts';
import { buyAt, partFor, sellAt } from '../stock-exchange/orders.ts';
import { priceForOrder } from '../stock-exchange/prices.ts';
import { realPrice } from '../stock-exchange/real-prices.ts';

/** `POSITION_SHARE` is the fraction of their coins for each position. */
const MAX_POSITIONS = 3;
const POSITION_SHARE = 0.3;

interface Plan {
  trader: Player;
  symbol: string;
  sells: boolean;
}

/** Picks the asset that an AI trader has owned for longest to sell, or a new one to buy. */
async function plan(call: Call): Promise<Plan | undefined> {
  const dice = diceOf(call);
  const traders = await call.all<Player>`select * from players where is_bot and clan is not null order by id`;
  const trader = pick(traders, dice);
  if (!trader) return;
  const { isOpen } = await tradingHours(call);
  const assets = await call.all<{
    symbol: string;
    bought: Date | null;
  }>`select assets.symbol, max(at) as bought
    from assets
    left join stock_positions on stock_positions.symbol = assets.symbol and stock_positions.player = ${trader.id}
    left join stock_trades on stock_trades.symbol = stock_positions.symbol and stock_trades.player = ${trader.id}
    where kind <> 'index' and (is_coin or ${isOpen}) group by assets.symbol, place order by bought, place`;
  const owned = assets.filter(({ bought }) => bought);
  const sells = owned.length >= MAX_POSITIONS;
  const asset = sells
    ? owned[0]
    : pick(
        assets.filter(({ bought }) => !bought),
        dice,
      );
  return asset && { trader, symbol: asset.symbol, sells };
}

async function carryOut(call: Call, { trader, symbol, sells }: Plan, marketPrice?: number) {
  if (sells) {
    const all = await partFor(call, trader, symbol, 1);
    await sellAt(call, trader, symbol, all, await priceForOrder(call, symbol, marketPrice));
    return;
  }
  const coins = roundTo(MIN_TRADE, POSITION_SHARE * trader.balance);
  if (coins >= MIN_TRADE)
    await buyAt(call, trader, symbol, coins, await priceForOrder(call, symbol, marketPrice));
}

export const aiTrading = everyWithContext(2 * 3600, async ({ settings, atomic }) => {
  const planned = await atomic(plan);
  if (!planned) return;
  try {
    const marketPrice = await realPrice(settings, { p_sym: planned.symbol });
    await atomic((call) => carryOut(call, planned, marketPrice));
  } catch (error) {
    // The market has no price now, or the asset was only just bought.
    if (!(error instanceof Refused)) throw error;
  }
});

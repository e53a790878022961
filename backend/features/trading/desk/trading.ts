import { dayOf } from '../../../../records/day.ts';
import { XP } from '../../../../records/players/experience.ts';
import type { DeskFill } from '../../../../records/trading/desk.ts';
import { type Call, type Kind, need, oneOf, optional, text } from '../../../define.ts';
import { giveXp } from '../../players/levels/experience.ts';
import { gameProc } from '../older-games.ts';
import { carryOut } from './deals.ts';
import { notifyFollowers } from './following.ts';
import { askDeskPrice, deskPrice, type MarketPrice } from './prices.ts';
import { carryOutDue } from './waiting-orders.ts';

/** Points, units or dollars. The database can't multiply smaller or larger numbers. */
export const above0: Kind<number> = (value): value is number =>
  typeof value === 'number' && value >= 1e-9 && value <= 1e15;

/** A limit, as each trade moves the prices for everyone. */
const RATE_LIMIT = { trades: 30, minutes: 5 };

export const desk_trade = gameProc(
  {
    p_symbol: text,
    p_action: oneOf('buy', 'sell', 'short', 'cover'),
    p_amount: optional(above0),
    p_qty: optional(above0),
  },
  {
    ask: askDeskPrice,
    async play(
      call,
      me,
      { p_symbol: symbol, p_action: action, p_amount, p_qty },
      marketPrice?: MarketPrice,
    ): Promise<DeskFill> {
      await needPace(
        call,
        (since) => call.one`select count(*) as trades from desk_trades
          where player = ${me.id} and via is null and at > ${since}`,
      );
      await carryOutDue(call, me.id);
      const price = await deskPrice(call, symbol, marketPrice);
      const deal = { player: me.id, symbol, action, price, amount: p_amount, qty: p_qty };
      const results = await carryOut(call, [deal]);
      const [traded] = results;
      need(traded && typeof traded !== 'string', typeof traded === 'string' ? traded : 'bad_order');
      const copied = await notifyFollowers(call, [deal], results);
      await giveXp(call, me, { source: 'trading desk', occasion: dayOf(call.now), xp: XP.deskTrade });
      const { qty, amount, pnl, bonus } = traded;
      return {
        qty,
        price,
        amount,
        copied,
        pnl,
        pnl_pct: pnl === null ? null : (100 * pnl) / amount,
        bonus,
      };
    },
  },
);

export async function needPace(call: Call, count: (since: Date) => Promise<{ trades: number } | undefined>) {
  const recent = await count(new Date(call.now.getTime() - RATE_LIMIT.minutes * 60_000));
  need(!recent || recent.trades < RATE_LIMIT.trades, 'slow_down');
}

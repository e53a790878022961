/** What players offer each other, whatever it is. */
import { TRADE, type TradeStatus } from '../../../../records/markets/trades.ts';
import { type Call, need, type Player, type Reading } from '../../../define.ts';

export interface Trade<Side = unknown> {
  id: number;
  kind: 'plots' | 'items';
  sender: string;
  receiver: string;
  /** What the sender gives and gets. */
  gives: Side;
  gets: Side;
  made_at: Date;
}

/** Whatever was offered before is too old. */
export function tradesSince({ now }: Reading) {
  return new Date(now.getTime() - TRADE.days * 86_400_000);
}

/** An open offer that the player has made or got. */
export async function openTrade(call: Reading, me: Player, id: number) {
  const trade = await call.one<Trade>`select * from player_trades
    where id = ${id} and ${me.id} in (sender, receiver) and status = 'open' and made_at > ${tradesSince(call)}`;
  need(trade, 'trade_gone');
  return trade;
}

export function closeTrade(call: Call, { id }: Trade, status: TradeStatus) {
  return call.all`update player_trades set status = ${status} where id = ${id}`;
}

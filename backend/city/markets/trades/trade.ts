import { TRADE, type TradeStatus } from '../../../../records/markets/trades.ts';
import { DAY } from '../../../../records/time.ts';
import { type Call, need, type Player, type Reading } from '../../../define.ts';
import { inform } from '../../players/notices.ts';
import { withdrawNotices } from '../../withdraw-notices.ts';

export interface Trade<Side = unknown> {
  id: number;
  kind: 'plots' | 'items';
  sender: string;
  receiver: string;
  /** From the sender's point of view. */
  gives: Side;
  gets: Side;
  made_at: Date;
}

type Offer = Pick<Trade, 'kind' | 'receiver' | 'gives' | 'gets'> & {
  note?: string | null;
  isGift?: boolean;
};

const OFFER_DURATION_MS = TRADE.days * DAY;
const screens = { plots: 'trades', items: 'itemtrades' };

/** Older offers have expired. */
export function tradesSince({ now }: Reading) {
  return new Date(now.getTime() - OFFER_DURATION_MS);
}

/** A gift asks for nothing in return. */
export async function offerTrade(
  call: Call,
  me: Player,
  { kind, receiver, gives, gets, note = null, isGift = false }: Offer,
) {
  const created = await call.one<{ id: number }>`
    insert into player_trades (kind, sender, receiver, gives, gets, note, made_at)
    values (${kind}, ${me.id}, ${receiver}, ${JSON.stringify(gives)}, ${JSON.stringify(gets)}, ${note}, ${call.now})
    returning id`;
  await inform(call, [receiver], {
    about: `trade ${created?.id}`,
    text: isGift ? `🎁 ${me.handle} has a present for you` : `🤝 ${me.handle} offers you a trade`,
    screen: screens[kind],
    sender: me.id,
    until: new Date(call.now.getTime() + OFFER_DURATION_MS),
  });
}

/** An open offer that the player has made or received. */
export async function openTrade(call: Reading, me: Player, id: number) {
  const trade = await call.one<Trade>`select * from player_trades
    where id = ${id} and ${me.id} in (sender, receiver) and status = 'open' and made_at > ${tradesSince(call)}`;
  need(trade, 'trade_gone');
  return trade;
}

export async function closeTrade(call: Call, trade: Trade, status: TradeStatus) {
  await call.all`update player_trades set status = ${status} where id = ${trade.id}`;
  await withdrawNotices(call, `trade ${trade.id}`);
}

export function notifyOfAnswer(call: Call, me: Player, trade: Trade, status: TradeStatus) {
  const texts = {
    done: `🤝 ${me.handle} accepted your trade`,
    failed: `📦 Your trade with ${me.handle} fell through: something is no longer in storage`,
  };
  const text = texts[status as keyof typeof texts] ?? `🤝 ${me.handle} declined your trade`;
  return inform(call, [trade.sender], {
    about: `trade ${trade.id}`,
    text,
    screen: screens[trade.kind],
  });
}

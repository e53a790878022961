/** Swaps and gifts of furniture from storage. */
import type { ItemTrade, ItemTrades, TradeStatus } from '../../../../records/markets/trades.ts';
import { type Call, need, type Player, type Reading } from '../../../define.ts';
import { playerOf } from '../../coins/debts.ts';
import { recordPrivateDeal } from '../../coins/favours.ts';
import { canGiveAway, costOf, giveFurniture, hasRoom } from '../../furnishing/furniture.ts';
import { type Trade, tradesSince } from './trade.ts';

export type Pieces = { id: number; code: string; name: string }[];

export async function itemTradesOf(call: Reading, { id: me }: Player): Promise<ItemTrades> {
  const since = tradesSince(call);
  type Row = Trade<Pieces> & { from: string; to: string; status: TradeStatus };
  const rows = await call.all<Row>`select player_trades.*, senders.handle as "from", receivers.handle as "to"
    from player_trades join players senders on senders.id = sender join players receivers on receivers.id = receiver
    where kind = 'items' and ${me} in (sender, receiver)
      and not exists (select from blocks where player = ${me} and blocked = sender)
    order by status = 'open' and made_at > ${since} desc, player_trades.id desc limit 100`;
  const isOpen = ({ status, made_at }: Row) => status === 'open' && made_at > since;
  const asItemTrade = ({ id, from, to, sender, gives, gets }: Row): ItemTrade => ({
    id,
    who: sender === me ? to : from,
    give: gives,
    want: gets,
  });
  const open = rows.filter(isOpen);
  const past = rows.filter((row) => !isOpen(row)).sort((one, other) => other.id - one.id);
  return {
    incoming: open.filter(({ sender }) => sender !== me).map(asItemTrade),
    outgoing: open.filter(({ sender }) => sender === me).map(asItemTrade),
    history: past.slice(0, 10).map(({ from, to, gives, gets, status }) => ({
      from,
      to,
      n_give: gives.length,
      n_want: gets.length,
      status: status === 'open' ? 'expired' : status,
    })),
  };
}

export function gainsOf(me: Player, gives: Pieces, other: Player, gets: Pieces) {
  const gain = worthOf(gets) - worthOf(gives);
  return [
    { player: me, gain },
    { player: other, gain: -gain },
  ] as const;
}

function worthOf(pieces: Pieces) {
  return pieces.reduce((sum, { code }) => sum + costOf(code), 0);
}

/** Returns `failed` if some pieces have left storage. */
export async function swapItems(
  call: Call,
  me: Player,
  { sender, gives, gets }: Trade<Pieces>,
): Promise<TradeStatus> {
  const other = await playerOf(call, sender);
  const [theirs, mine] = [gives, gets].map((pieces) => pieces.map(({ id }) => id)) as [number[], number[]];
  if (!(await canGiveAway(call, other, theirs)) || !(await canGiveAway(call, me, mine))) return 'failed';
  await recordPrivateDeal(call, ...gainsOf(me, gets, other, gives));
  await giveFurniture(call, other, me, theirs);
  await giveFurniture(call, me, other, mine);
  need(await hasRoom(call, me), 'too_many');
  need(await hasRoom(call, other), 'trade_full_them');
  return 'done';
}

/** Players trade furniture from their storage. */
import { ITEM_TRADE } from '../../../records/markets/trades.ts';
import { whyNotAgree } from '../../city/coins/favours.ts';
import { furnitureOf } from '../../city/furnishing/furniture.ts';
import { gainsOf, itemTradesOf, type Pieces } from '../../city/markets/trades/item-trades.ts';
import { offerTrade } from '../../city/markets/trades/trade.ts';
import { contactNamed } from '../../city/players/contacts.ts';
import { int, listOf, need, type Player, proc, type Reading, Refused, reads, text } from '../../define.ts';

export const empire_trades_me = reads({}, async (call) => itemTradesOf(call, await call.me()));

async function freePieces(call: Reading, owner: Player, ids: number[]): Promise<Pieces> {
  const free = (await furnitureOf(call, owner)).filter((piece) => piece.free && ids.includes(piece.id));
  need(free.length === ids.length, 'not_free');
  return free.map(({ id, code, name }) => ({ id, code, name }));
}

/** An offer that asks for nothing is a gift. */
export const empire_trade_propose = proc(
  { p_to: text, p_give: listOf(int), p_want: listOf(int) },
  async (call, { p_to, p_give, p_want }) => {
    const me = await call.me();
    need(p_to.toLowerCase() !== me.handle_key, 'trade_self');
    const other = await contactNamed(call, me, p_to);
    need(!other.isNeighbour, 'neighbour_items');
    const [give, want] = [[...new Set(p_give)], [...new Set(p_want)]];
    need(give.length, 'trade_empty');
    need(Math.max(give.length, want.length) <= ITEM_TRADE.items, 'trade_many');
    const { outgoing } = await itemTradesOf(call, me);
    need(outgoing.length < ITEM_TRADE.openOffers, 'trade_many');
    const gives = await freePieces(call, me, give);
    const gets = await freePieces(call, other, want);
    // Refuses offers that the other player couldn't accept.
    const refusal = await whyNotAgree(call, ...gainsOf(me, gives, other, gets));
    if (refusal) throw new Refused(refusal);
    await offerTrade(call, me, { kind: 'items', receiver: other.id, gives, gets, isGift: !want.length });
    return true;
  },
);

/** Players offer each other trades: plots and coins, or furniture. */

import { PROPERTY_PRICES } from '../../../records/markets/property.ts';
import { shownOn, TRADE } from '../../../records/markets/trades.ts';
import { LAND } from '../../../records/plots.ts';
import { type Pieces, swapItems } from '../../city/markets/trades/item-trades.ts';
import { plotTradesOf } from '../../city/markets/trades/plot-trade-list.ts';
import {
  checkSwap,
  needCoins,
  type OfferedPlots,
  offeredBy,
  partyOf,
  propertiesAt,
  swap,
} from '../../city/markets/trades/plot-trades.ts';
import {
  closeTrade,
  notifyOfAnswer,
  offerTrade,
  openTrade,
  type Trade,
} from '../../city/markets/trades/trade.ts';
import { contactNamed, hasBlocked } from '../../city/players/contacts.ts';
import {
  bool,
  type Call,
  int,
  listOf,
  need,
  optional,
  type Player,
  proc,
  Refused,
  reads,
  text,
} from '../../define.ts';
import { hasLink, tidy, withoutLinksTo } from '../players/chat/manners.ts';

const plots = listOf(listOf(int));

function needPlots(points: number[][]) {
  need(points.length <= TRADE.plots, 'bad_trade');
  return points.map(([x = -1, y = -1, ...more]) => {
    need(x >= 0 && x < LAND && y >= 0 && !more.length, 'bad_trade');
    return { x, y };
  });
}

export const empire_trade_offer = proc(
  {
    p_to: text,
    p_give_plots: plots,
    p_get_plots: plots,
    p_give_coins: int,
    p_get_coins: int,
    p_note: optional(text),
    /** The contents of the wanted plots as the page showed them, in the form of `shownOn`. */
    p_shown: optional(listOf(text)),
  },
  async (call, { p_to, p_give_plots, p_get_plots, p_give_coins, p_get_coins, p_note, p_shown }, settings) => {
    const me = await call.me();
    need(p_to.toLowerCase() !== me.handle_key, 'trade_self');
    const other = await contactNamed(call, me, p_to);
    const words = tidy(p_note ?? '');
    need(words.length <= TRADE.letters, 'bad_trade');
    need(!hasLink(withoutLinksTo(settings.siteAddress, words)), 'no_links');
    for (const coins of [p_give_coins, p_get_coins])
      need(coins >= 0 && coins <= PROPERTY_PRICES.most, 'bad_trade');
    const give = {
      player: me,
      gives: await propertiesAt(call, me, needPlots(p_give_plots)),
      pays: p_give_coins,
    };
    const get = {
      player: other,
      gives: await propertiesAt(call, other, needPlots(p_get_plots)),
      pays: p_get_coins,
    };
    const current = get.gives.map(({ front }) => shownOn(front));
    need(!p_shown || String(p_shown) === String(current), 'trade_changed');
    for (const { gives } of [give, get])
      need(gives.flatMap(({ points }) => points).length <= TRADE.plots, 'bad_trade');
    need(give.gives.length + get.gives.length + p_give_coins + p_get_coins, 'bad_trade');
    const open = (await plotTradesOf(call, me)).filter(({ mine, status }) => mine && status === 'open');
    need(open.length < TRADE.openOffers, 'too_many_trades');
    await needCoins(call, give, p_get_coins, true);
    // The other player's coins are only checked when they accept. Otherwise, offers would reveal their balance.
    const { refusal } = await checkSwap(call, give, get);
    if (refusal) throw new Refused(refusal);
    const [gives, gets] = [await offeredBy(call, give), await offeredBy(call, get)];
    await offerTrade(call, me, { kind: 'plots', receiver: other.id, gives, gets, note: words || null });
    return true;
  },
);

/** The sender can withdraw an offer. The other player can accept or decline it. */
export const empire_trade_answer = proc({ p_id: int, p_accept: bool }, async (call, { p_id, p_accept }) => {
  const me = await call.me();
  const trade = await openTrade(call, me, p_id);
  const isMine = trade.sender === me.id;
  need(!isMine || !p_accept, 'trade_gone');
  const status = p_accept ? await accept(call, me, trade) : isMine ? 'cancelled' : 'declined';
  await closeTrade(call, trade, status);
  if (!isMine) await notifyOfAnswer(call, me, trade, status);
  return { status };
});

async function accept(call: Call, me: Player, trade: Trade) {
  need(!(await hasBlocked(call, me, { id: trade.sender })), 'trade_gone');
  if (trade.kind === 'items') return swapItems(call, me, trade as Trade<Pieces>);
  const { gives, gets } = trade as Trade<OfferedPlots>;
  const sender = await partyOf(call, trade.sender, gives);
  await swap(call, await partyOf(call, me.id, gets), sender);
  return 'done' as const;
}

export const empire_trade_list = reads({}, async (call) => plotTradesOf(call, await call.me()));

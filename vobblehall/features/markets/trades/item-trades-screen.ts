import type { ItemTrades, TradeStatus } from '../../../../records/markets/trades.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { stableOrder } from '../../../panel/stable-order.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { storage } from '../storage/my-storage.ts';
import { namesOf } from './item-offer.ts';
import { itemTrades } from './item-trades.ts';

export function screen(body: HTMLElement) {
  itemTrades.show(body, (answer) => showTrades(body, answer), 'Loading your trades…');
}

function showTrades(body: HTMLElement, { incoming, outgoing, history }: ItemTrades) {
  const received = v3Box(body, `Offers for you · ${incoming.length}`);
  if (!incoming.length) received.append(el('p', null, 'No offers right now.'));
  for (const { id, who, give, want } of stableOrder('items offered', incoming, (trade) => trade.id)) {
    const row = addTrade(received, `From ${who}`, [
      `You get: ${namesOf(give)}`,
      `You give: ${namesOf(want)}`,
    ]);
    const accept = async (button: HTMLButtonElement) => {
      const text = `You give: ${namesOf(want)}\nYou get: ${namesOf(give)}`;
      // Presents cost nothing.
      const isSure = !want.length || (await ask({ title: 'Accept this trade?', text, yes: 'Accept' }));
      if (isSure) await answer(id, true, 'Offer accepted.', button);
    };
    v3Btn(row, 'Accept', accept);
    v3Btn(row, 'Decline', (button) => answer(id, false, 'Offer declined.', button), 'ghost');
  }
  const sent = v3Box(body, `Your offers · ${outgoing.length}`);
  if (!outgoing.length) sent.append(el('p', null, 'You have no open offers. Start one in My storage.'));
  for (const { id, who, give, want } of outgoing) {
    const row = addTrade(sent, `To ${who}`, [`You give: ${namesOf(give)}`, `You get: ${namesOf(want)}`]);
    v3Btn(row, 'Cancel', (button) => answer(id, false, 'Offer cancelled.', button), 'ghost');
  }
  if (!history.length) return;
  const past = v3Box(body, 'Last trades');
  for (const { from, to, n_give, n_want, status } of history) {
    const items = `${n_give} for ${counted(n_want, 'item')}`;
    past.append(el('p', null, `${from} → ${to} · ${items} · ${status}`));
  }
}

/** Adds an offer, and returns the row for its buttons. */
function addTrade(box: HTMLElement, title: string, sides: string[]) {
  const trade = el('div', 'trrow');
  const row = el('div', 'crow');
  trade.append(el('b', null, title), ...sides.map((side) => el('p', null, side)), row);
  box.append(trade);
  return row;
}

async function answer(id: number, accept: boolean, message: string, button: HTMLButtonElement) {
  const messageFor = ({ status }: { status: TradeStatus }) => {
    if (status === 'failed') return 'This trade could not happen: an item is no longer in storage.';
    return accept ? '📦 Trade done. The items are in your storage.' : message;
  };
  const done = await zezoAct('empire_trade_answer', { p_id: id, p_accept: accept }, messageFor, button);
  if (done?.status === 'done') confetti();
  storage.changed();
  itemTrades.changed();
}

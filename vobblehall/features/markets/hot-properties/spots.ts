import { type HotInfo, type HotSpot, hotRules } from '../../../../records/markets/hot-properties.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { stableOrder } from '../../../panel/stable-order.ts';
import { el } from '../../../shared/elements.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { HOT, hotLoad } from './round.ts';

/** The part of the price that the previous owner gets. */
const OWNER_SHARE = (100 + hotRules.seller) / (100 + hotRules.more);
/** A second press within this time buys the spot. */
const SECOND_PRESS_MS = 5000;

/** Hot spots as cards, the most often bought first. */
export function spotCards(spots: HotSpot[], me: HotInfo['me']) {
  const cards = el('div', 'cqs');
  const hottest = [...spots].sort((a, b) => b.buys - a.buys || b.price - a.price);
  cards.append(...stableOrder(`hot ${HOT.tab}`, hottest, ({ id }) => id).map((spot) => spotCard(spot, me)));
  return cards;
}

function whyNotBuy({ id, price, refusal }: HotSpot, { props, room }: HotInfo['me']) {
  if (room === null || props.includes(id)) return;
  return price > room ? 'hot_limit' : refusal;
}

function spotCard(spot: HotSpot, me: HotInfo['me']) {
  const { id, icon, name, area, buys, owner, price } = spot;
  const isMine = me.props.includes(id);
  const card = el('article', isMine ? 'chot mine' : 'chot');
  card.style.setProperty('--heat', `${Math.min(100, buys * 14)}%`);
  const back = coins(Math.floor(price * OWNER_SHARE));
  const holder = el('span', null, isMine ? 'You' : owner || 'Nobody yet');
  holder.translate = isMine || !owner;
  card.append(
    el('i', null, icon),
    el('b', null, name),
    el('small', null, `${area} · ${buys ? `sold ${buys}×` : 'never sold'}`),
  );
  kv(card, 'Owner', holder);
  if (isMine) {
    const note = `When someone buys it you get ${back} back. Until then you share in every other sale.`;
    card.append(el('small', null, note));
    return card;
  }
  const isArmed = HOT.arm === offerOf(spot);
  const paidBack = owner ? `Owner gets back ${back}` : 'First buyer: all of it starts the story';
  card.append(el('small', null, isArmed ? 'Lost if nobody buys it this round.' : paidBack));
  const refusal = whyNotBuy(spot, me);
  if (refusal) {
    disableFor(
      v3Btn(card, coins(price), () => {}, 'ghost'),
      refusal,
    );
    return card;
  }
  const text = isArmed ? `Tap again: buy for ${coins(price)}` : `Buy · ${coins(price)}`;
  const button = v3Btn(card, text, (pressed) => press(spot, pressed), isArmed ? 'armed' : 'coin');
  button.ariaLabel = `${text} (${name})`;
  return card;
}

/** Includes the price, as another player may buy the spot between the two presses. */
function offerOf({ id, price }: HotSpot) {
  return `${id} ${price}`;
}

let disarming: ReturnType<typeof setTimeout> | undefined;

export function disarm() {
  clearTimeout(disarming);
  HOT.arm = undefined;
}

function press(spot: HotSpot, button: HTMLButtonElement) {
  const refusal = whyNotPay(spot.price);
  if (refusal) return refuse(refusal);
  const isSecond = HOT.arm === offerOf(spot);
  disarm();
  if (isSecond) return buy(spot, button);
  HOT.arm = offerOf(spot);
  disarming = setTimeout(() => {
    disarm();
    refreshScreen('hot');
  }, SECOND_PRESS_MS);
  refreshScreen('hot');
}

async function buy({ id, price }: HotSpot, button: HTMLButtonElement) {
  const message = ({ name, next }: { name: string; next: number }) =>
    `🔑 You own ${name} and hold the Vault key! Next price ${coins(next)}`;
  if (await zezoAct('empire_hot_buy', { p_id: id, p_price: price }, message, button)) confetti();
  await hotLoad(true).catch(() => {});
  refreshScreen('hot');
}

import { everySecond } from '../../../panel/each-second.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el, updateText } from '../../../shared/elements.ts';
import { dur } from '../../../shared/format.ts';
import { mkLoad } from './list.ts';
import { type MarketItem, mkRar } from './markets.ts';
import { isOnPage, linkTo } from './navigation.ts';
import { mkPic, repaintIfStale } from './pictures.ts';
import { otherPrices, priceOf } from './prices.ts';
import { mkHeart, updateHeart } from './watching.ts';

/** Cached cards, as a search often only changes their order. */
const onPage = new WeakMap<MarketItem, HTMLElement>();
const inPanel = new WeakMap<MarketItem, HTMLElement>();
/** The text of each next step before its translation. */
const stepTexts = new WeakMap<Element, string>();

/** A card in the grid, which links to the offer's page. In the panel, it also has a button for the next step. */
export function mkCard(item: MarketItem) {
  const cards = isOnPage() ? onPage : inPanel;
  const cached = cards.get(item);
  if (cached && cached.classList.contains('gone') === Boolean(item.isGone)) {
    repaintIfStale(cached.querySelector('.mkpic'));
    updateHeart(cached);
    updateNextStep(cached, item);
    const clock = cached.querySelector<HTMLElement>('.mkends > span');
    if (clock && item.ends) startCountdown(clock, item.ends);
    return cached;
  }
  const card = el('article', item.isGone ? 'mkcard gone' : 'mkcard');
  const link = linkTo(item);
  const picture = mkPic(item);
  picture.append(...badges(item));
  const price = el('span', 'mkprice');
  price.append(
    el('b', null, item.isGone ? 'No longer for sale' : `${item.from ? 'From ' : ''}${priceOf(item)}`),
    el('small', null, item.isGone ? '' : [bidsOn(item), ...otherPrices(item)].filter(Boolean).join(' · ')),
  );
  const seller = item.mine ? 'Your listing' : item.by && `by ${item.by}`;
  const name = el('b', null, item.name);
  name.translate = !item.isNamed;
  link.append(name, el('small', null, item.sub), el('small', null, seller), price);
  card.append(picture, link);
  if (!item.isGone) card.append(mkHeart(item));
  if (!item.isGone && !isOnPage()) card.append(nextStep(item));
  cards.set(item, card);
  return card;
}

function nextStep(item: MarketItem) {
  const row = el('div', 'crow');
  const { market, mine } = item;
  if (mine) v3Btn(row, 'Manage', () => market.manage(item), 'ghost');
  else if (market.viewText) v3Btn(row, market.viewText(item), () => market.open(item), 'ghost');
  else market.buy(row, item, () => void mkLoad(true));
  stepTexts.set(row, row.textContent);
  return row;
}

/** A player may have reached the level that an offer needs. Leaves unchanged buttons, as a finger may be on them. */
function updateNextStep(card: HTMLElement, item: MarketItem) {
  const row = card.querySelector(':scope > .crow');
  if (!row) return;
  const current = nextStep(item);
  if (stepTexts.get(current) !== stepTexts.get(row)) row.replaceWith(current);
}

function badges({ market, made, ends }: MarketItem) {
  const marks = [el('em', 'mktag', market.tag)];
  const rare = mkRar(made);
  if (rare) marks.push(el('em', `mkrar ${rare.rarity}`, rare.text));
  if (ends) marks.push(endMark(ends));
  return marks;
}

/** Shows on a picture when the auction ends. */
export function endMark(ends: number) {
  const mark = el('em', 'mkends', '⏱ ');
  mark.append(timeLeft(ends));
  return mark;
}

export function timeLeft(ends: number) {
  const clock = el('span');
  startCountdown(clock, ends);
  return clock;
}

/** Stops when the clock leaves the page. A cached card has to start it again. */
function startCountdown(clock: HTMLElement, ends: number) {
  everySecond(clock, () => updateText(clock, dur((ends - cityNow()) / 1000)));
}

function bidsOn({ ends, bids = 0 }: MarketItem) {
  if (!ends) return '';
  return bids ? `${bids} ${bids === 1 ? 'bid' : 'bids'}` : 'Starting price';
}

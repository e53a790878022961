import { verified } from '../../../core/player.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { showInCity } from '../../../panel/in-the-city.ts';
import { backButton, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { el } from '../../../shared/elements.ts';
import { join } from '../../land/join.ts';
import { endMark, mkCard } from './card.ts';
import { invite } from './invitation.ts';
import { MK, mkLoad } from './list.ts';
import { type MarketItem, mkRar } from './markets.ts';
import { mkBack } from './navigation.ts';
import { mkPic } from './pictures.ts';
import { otherPrices, priceOf } from './prices.ts';
import { mkShare } from './sharing.ts';
import { mkHeart } from './watching.ts';

const MAX_PER_ROW = 10;
const MIN_SIMILAR = 4;
const PRICE_NOTE = 'You always see the exact price and the fee before you pay.';
const IN_WALLET = `${PRICE_NOTE} Paying happens in your own wallet.`;

/** Ids of the offers that the player has bought since the page was loaded. */
const bought = new Set<string>();

/** Shows an offer. Returns a function that updates it. */
export function mkDetail(host: HTMLElement, item: MarketItem) {
  const page = el('article', 'mkitem');
  const details = el('div', 'mkwords');
  const picture = mkPic(item);
  if (item.ends) picture.append(endMark(item.ends));
  backButton(host, 'Marketplace', mkBack);
  page.append(picture, details);
  host.append(page);
  invite(host);
  const others = (MK.L ?? []).filter((other) => other !== item);
  const { by, market } = item;
  const sellers = others.filter((other) => by && other.by === by);
  showRow(host, `More from ${by}`, sellers);
  const alike = others.filter((other) => other.market.cat === market.cat && !sellers.includes(other));
  showRow(host, `More in ${market.title.toLowerCase()}`, alike);
  const near = new Set([...sellers, ...alike]);
  // Adds more offers if there are only a few similar ones.
  if (near.size < MIN_SIMILAR)
    showRow(
      host,
      'Also for sale',
      others.filter((other) => !near.has(other)),
    );
  showDetails(details, item);
  return (now: MarketItem) => {
    if (now === item && !now.isGone) return;
    item = now;
    details.replaceChildren();
    showDetails(details, now);
  };
}

function showRow(host: HTMLElement, title: string, items: MarketItem[]) {
  if (!items.length) return;
  const row = el('div', 'mkrow');
  row.append(...items.slice(0, MAX_PER_ROW).map(mkCard));
  host.append(el('h4', 'cqh', title), row);
}

function showDetails(details: HTMLElement, item: MarketItem) {
  const { market, made, name, isNamed, sub } = item;
  const tags = el('p', 'mktags');
  const rare = mkRar(made);
  tags.append(el('em', 'mktag', market.tag));
  if (rare) tags.append(el('em', `mkrar ${rare.rarity}`, rare.text));
  const title = el('h3', null, name);
  title.translate = !isNamed;
  title.tabIndex = -1;
  details.append(tags, title, el('small', null, sub), sellerOf(item));
  if (item.isGone) return showSold(details, item);
  const price = el('div', 'mkcost');
  price.append(el('small', null, whatPrice(item)), el('b', 'gold', priceOf(item)));
  const more = [...otherPrices(item), item.lead && 'You have the top bid'].filter(Boolean);
  if (more.length) price.append(el('small', null, more.join(' · ')));
  const actions = el('div', 'crow');
  details.append(price, actions);
  offerActions(actions, item);
  const buttons = el('div', 'crow');
  market.tryOut?.(buttons, item);
  buttons.append(mkHeart(item, true));
  v3Btn(buttons, '🔗 Share', () => mkShare(item), 'ghost');
  details.append(buttons);
  const facts = el('div', 'mkfacts');
  for (const [label, value] of [['Market', market.tag] as const, ...market.facts(item)])
    kv(facts, label, typeof value === 'string' && isPlayer(value) ? profileOf(value) : value);
  if (rare) kv(facts, 'Rarity', rare.text);
  details.append(facts, el('small', null, market.note ?? (item.korl || item.avax ? IN_WALLET : PRICE_NOTE)));
}

function showSold(details: HTMLElement, item: MarketItem) {
  const isOwn = bought.has(item.id);
  const text = isOwn ? "🎉 It's yours now!" : 'This one is no longer for sale.';
  const row = el('div', 'crow');
  if (isOwn) v3Btn(row, '👀 Show it', () => showInCity(() => item.market.open(item)));
  v3Btn(row, 'See what else is for sale', mkBack, isOwn ? 'ghost' : '');
  details.append(el('p', 'mkgone', text), row);
}

function offerActions(row: HTMLElement, item: MarketItem) {
  const { market, mine } = item;
  if (!verified()) return v3Btn(row, 'Sign in to buy, bid or sell', join);
  if (mine) return v3Btn(row, 'Manage my listing', () => showInCity(() => market.manage(item)));
  market.buy(row, item, (isBought) => {
    if (isBought) bought.add(item.id);
    void mkLoad(true);
  });
  const { openText } = market;
  if (!openText) return;
  const text = typeof openText === 'string' ? openText : openText(item);
  v3Btn(row, text, () => showInCity(() => market.open(item)), row.hasChildNodes() ? 'ghost' : '');
}

function whatPrice({ ends, bids, from }: MarketItem) {
  if (!ends) return from ? 'Lowest price' : 'Price';
  return bids ? 'Top bid' : 'Starting price';
}

function sellerOf({ mine, by, market }: MarketItem) {
  const line = el('p', null, mine ? 'Your listing' : by && (market.isByMaker ? 'Made by ' : 'Sold by '));
  if (mine || !by) return line;
  line.append(isPlayer(by) ? profileOf(by) : el('b', null, by));
  return line;
}

function isPlayer(name: string) {
  return name.startsWith('@');
}

function profileOf(handle: string) {
  const profile = el('button', 'mkseller', handle);
  profile.type = 'button';
  profile.onclick = () => showInCity(() => v5ShowProfile(handle));
  return profile;
}

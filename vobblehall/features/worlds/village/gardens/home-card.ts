/*
 * Draws the card of the selected lot, or of the lake if no lot is selected. A home gets one of
 * three bodies: the garden for its owner, a visit with an optional sale for a neighbour, or an
 * offer if nobody owns it. Both kinds of purchase share one button, which pays, reloads the homes
 * and returns to the card. The helpers for names, pictures and map jumps also serve the Village's
 * other screens.
 */
import { citySale } from '../../../../../records/wallet/payments.ts';
import { VILLAGES, VO, VSZ, vDecoSlots, vLot } from '../../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../../records/worlds/village/village.ts';
import { verified } from '../../../../core/player.ts';
import { tileCard, v5ShowProfile } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { showScreen, V3P } from '../../../../panel/screens.ts';
import { scrollToCard } from '../../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { buttonRow } from '../../../land/card.ts';
import { showPlot } from '../../../land/show-plot.ts';
import { korlPay } from '../../../wallet/payments/korl-pay.ts';
import { FARM } from '../farm/farming.ts';
import { homeOf, ownHomeCard, ownHomes, selectedVillageLot, VIL, vLoad } from '../state.ts';
import { showGarden } from './garden.ts';
import { gardenPicture } from './garden-picture.ts';

const PICTURES = { S: 'v_cottage', M: 'v_farmhouse', L: 'v_manor' };
export const ICONS = { S: '🏠', M: '🏡', L: '🏰' };
/**
 * The map zooms in to at least this much, but never out: a zoom of 1 becomes 1.3, and 2 stays 2.
 */
const MIN_FOCUS_ZOOM = 1.3;

export function homePicture({ size }: Pick<VillageHome, 'size'>) {
  return itemIcon(PICTURES[size]);
}

/**
 * A home without a name goes by the label of its size. Only null or undefined counts as no name,
 * which is why the settings store null for an empty one.
 */
export function homeName({ name, size }: Pick<VillageHome, 'name' | 'size'>) {
  return name ?? VSZ[size];
}

/**
 * Villages are numbered from 1, so village 1 is at index 0. A number outside the list gives
 * undefined.
 */
export function villageOf({ village }: Pick<VillageHome, 'village'>) {
  return VILLAGES[village - 1]?.name;
}

/**
 * Lots have coordinates within the Village, and `VO` shifts them to those of the map. An unknown
 * id does nothing.
 */
export function vGoHome(id: number) {
  const lot = vLot(id);
  if (lot) showPlot({ x: VO + lot.hu, y: VO + lot.hv }, { zoom: Math.max(MIN_FOCUS_ZOOM, ZEZO.zoom) });
}

/** The card of the selected home or of the lake. An own home shows its garden, and a free one its price. */
export function screen(card: HTMLElement) {
  const lot = selectedVillageLot();
  if (lot) return showHome(card, lot.id);
  const header = el('header', 'cth');
  header.append(el('b', null, '🏞️ Village lake'), el('small', null, 'Fishing spot'));
  card.append(header);
}

function showHome(card: HTMLElement, id: number) {
  const home = homeOf(id);
  // Without `VIL.d`, the homes haven't been loaded yet, so the home may still turn up. Once they
  // are there, a missing id is really unknown.
  if (!home) return card.append(el('p', null, VIL.d ? 'Nobody knows this home.' : 'Knocking at the door…'));
  const { owner, mine, size, beds } = home;
  const header = el('header', 'cth');
  const lot = vLot(id);
  const decor = lot ? vDecoSlots(lot).length : 0;
  const facts = `${villageOf(home)} · ${beds}\u00a0beds · ${decor} decor\u00a0spots`;
  header.append(el('b', null, `${ICONS[size]} ${homeName(home)}`), el('small', null, facts));
  // The player's own card already begins with their garden.
  if (!mine) header.append(homePicture(home));
  card.append(header);
  if (mine) showOwn(card, home);
  else if (owner) showNeighbour(card, home, owner);
  else offerHome(card, home);
}

function showOwn(card: HTMLElement, home: VillageHome) {
  showGarden(card, home, tileCard);
  ownHomeCard(card, home);
}

const SALE_WARNING =
  'Its owner takes along what they have made or put up here. You get the home in the picture, with all that grows in its garden.';

/**
 * Shows the garden of another player's home. The price appears to everybody, but the buy button
 * needs a verified player as well.
 */
function showNeighbour(card: HTMLElement, home: VillageHome, owner: string) {
  const sale = home.ask ? ` · for sale: ${pts(home.ask)} $KORL` : '';
  card.append(el('p', null, `Home of ${owner}${sale}`), gardenPicture(home));
  // On the map, what the owner has put up looks like a part of the home.
  if (home.ask && (home.work || home.deco.length)) card.append(el('p', null, SALE_WARNING));
  const row = buttonRow(card);
  if (V3P.profile) v3Btn(row, '👤 Profile', () => v5ShowProfile(owner), 'ghost');
  if (home.ask && verified())
    buyButton(row, home, {
      ...{ kind: 'vbuy', title: `Buy ${owner}'s ${VSZ[home.size]}` },
      ...{ text: `💎 Buy for ${pts(home.ask)} $KORL`, success: "🏡 It's yours!" },
    });
  const next = nextGarden(home.id);
  if (next) v3Btn(row, 'Next garden ›', () => vGoHome(next), 'ghost');
}

/** Returns the next home of another player. */
function nextGarden(id: number) {
  // The search relies on `VIL.d` being sorted by id, as it takes the first larger one. With
  // occupied homes 3, 7 and 12, it goes from 7 to 12, and from 12 back to 3. If 3 is the only one,
  // its card gets no button.
  const occupied = (VIL.d ?? []).filter(({ owner, mine }) => owner && !mine).map((home) => home.id);
  const next = occupied.find((other) => other > id) ?? occupied[0];
  return next === id ? undefined : next;
}

/**
 * Offers a home that has no owner. One with a deed has neither a price nor a buy button here, and
 * leads to the deeds screen if that is registered.
 */
function offerHome(card: HTMLElement, home: VillageHome) {
  card.append(gardenPicture(home));
  const { size, beds, price, deed } = home;
  const offer = deed
    ? 'For sale.'
    : `For sale by the Village: ${pts(price)} $KORL, ${citySale.burned}% burned.`;
  const farm = 'It has a farm: grow food, keep animals and load trucks for coins.';
  // All homes of a player share one farm.
  const benefit = ownHomes().length ? `It adds ${beds} beds to your farm.` : farm;
  card.append(el('p', null, `${offer} ${benefit}`));
  const row = buttonRow(card);
  if (!deed)
    buyButton(row, home, {
      ...{ kind: 'vhome', title: `Buy this ${VSZ[size]} in ${villageOf(home)}` },
      ...{ text: `🏡 Buy for ${pts(price)} $KORL 🔥`, success: '🏡 Welcome home! Plant your first seeds.' },
    });
  else if (V3P.deeds) v3Btn(row, '📜 Sold by its deed', () => showScreen('deeds'), 'ghost');
}

/**
 * `kind` tells the payment what is bought: `vhome` is a free home, and `vbuy` one that a player
 * sells. `text` is for the button, while `title` and `success` are handed to the payment.
 */
interface Purchase {
  kind: 'vhome' | 'vbuy';
  title: string;
  text: string;
  success: string;
}

/**
 * The steps after the payment also run if it wasn't made, so the card catches up with a home that
 * has changed meanwhile.
 */
function buyButton(row: HTMLElement, { id }: VillageHome, { kind, title, text, success }: Purchase) {
  v3Btn(row, text, async (button) => {
    const isPaid = await korlPay(kind, { listing: id }, button, success, title);
    // The first home comes with a farm.
    FARM.at = 0;
    // A failed reload is ignored, as it says nothing about the payment.
    await vLoad(true).catch(() => {});
    // The player may have selected something else while the payment was running, and shouldn't be
    // pulled back then.
    if (isPaid && selectedVillageLot()?.id === id) scrollToCard();
  });
}

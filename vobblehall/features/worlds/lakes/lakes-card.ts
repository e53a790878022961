/*
 * Fills the card for the selected cell of Korl Lakes. lkCard picks one of several contents in a
 * fixed order: the landmark in the centre, a hint for cells outside the lots, a placeholder while
 * owners are unknown, then the house, the offer or a short note. Ownership and price come from the
 * shared LK.d, which lkLoad refreshes. Buying, building and visiting are handed over to other
 * modules from the buttons.
 */
import { type HouseDesign, STOREYS, storeysOf } from '../../../../records/houses/house-design.ts';
import type { LakesLotState } from '../../../../records/worlds/lakes/lakes.ts';
import { isCentre, LO, lkGround } from '../../../../records/worlds/lakes/layout.ts';
import { whenCalled } from '../../../core/parts.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { coins } from '../../../panel/coins.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { scrollToCard } from '../../../panel/scrolling/scroll-into-view.ts';
import { placeholder } from '../../../panel/when-opened.ts';
import { el } from '../../../shared/elements.ts';
import { counted, usd as inDollars, pts } from '../../../shared/format.ts';
import { firstHouseCost } from '../../houses/builder/first-house.ts';
import { buttonRow, figure } from '../../land/card.ts';
import { showPlace } from '../../land/landmarks/landmark-card.ts';
import { LMK } from '../../land/landmarks/registry.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { lkxLoad } from './life/life-data.ts';
import { inviteToParty, showLife } from './life/on-card.ts';
import { lookInside } from './looking.ts';
import {
  hasHouseBuilder,
  LK,
  lkData,
  lkEditor,
  lkLoad,
  selectedLakeLot,
  showStorey,
  storeyShown,
} from './state.ts';
import { CENTRE_CODE } from './woods.ts';

/**
 * The 3D viewer is behind a dynamic import, so showing a card doesn't need its code.
 */
const visitHouse = whenCalled(() => import('../../houses/visit.ts'), 'visitHouse');

/** Shows who lives on the selected lot, or what it costs. */
export function lkCard(card: HTMLElement) {
  const cell = ZEZO.sel;
  if (!cell) return;
  const lot = selectedLakeLot();
  // If the landmark isn't registered, this is undefined and the cell is treated like the others
  // below.
  const centre = isCentre(cell.x - LO, cell.y - LO) && LMK.get(CENTRE_CODE);
  const sub = 'Make it, own it onchain, sell it for $KORL';
  // The values after the spread win, so this subtitle replaces one from the registry.
  if (centre) return showPlace(card, { ...centre, sub, item: CENTRE_CODE });
  if (!lot) return showOutside(card, cell);
  // Every lot would look free until the owners are known.
  if (!LK.d) return card.append(placeholder());
  // No state means that nobody owns the lot, which is only certain because LK.d was checked above.
  const state = lkData(lot.id);
  const header = el('header', 'cth');
  const free = hasHouseBuilder() ? 'For sale · 10 × 10 plots' : '10 × 10 plots';
  const ownership = state?.mine ? 'Your lot' : state ? `Owned by ${state.owner}` : free;
  header.append(el('b', null, `🏡 Lot ${lot.id} · Korl Lakes`), el('small', null, ownership));
  card.append(header);
  if (state) showHouse(card, state);
  else if (hasHouseBuilder()) offer(card, lot.id);
  else card.append(el('p', null, 'Nobody lives here yet.'));
}

/**
 * Water and land get different texts, and only land gets the class for an empty card.
 */
function showOutside(card: HTMLElement, { x, y }: Plot) {
  const isLake = lkGround(x - LO, y - LO) === 'w';
  if (!isLake) card.classList.add('cempty');
  const lots = hasHouseBuilder()
    ? '👆 Tap a lot to buy it or to build your house.'
    : '👆 Tap a house to see who lives there.';
  card.append(el('p', null, isLake ? '🌊 The lake. Lots around it have the best view.' : lots));
}

function showHouse(card: HTMLElement, state: LakesLotState) {
  const { id, owner, mine, design, spent } = state;
  // The ground floor, with the garden.
  const { w = [], g = [] } = design ?? {};
  // Upper storeys aren't counted: 12 walls below and 8 above show as 12 walls.
  const pieces = `${counted(w.length, 'wall')} · ${counted(g.length, 'item')}`;
  card.append(el('p', null, `${pieces} · ${coins(spent)} spent on building`));
  if (design && storeysOf(design).length > 1) chooseStorey(card, id, design);
  const row = buttonRow(card);
  // The 3D button needs at least one wall or item on the ground floor.
  if (design && w.length + g.length) {
    const title = `${mine ? 'Your house' : `House of ${owner ?? 'a player'}`} · lot ${id}`;
    v3Btn(row, '3D view', () => visitHouse({ title, design }), 'ghost');
  }
  // Visitors can look closer, while owners get the build button, and only where the house builder
  // is available.
  if (!mine) v3Btn(row, '👀 Look closer', () => lookInside(id), 'ghost');
  else if (hasHouseBuilder()) v3Btn(row, '🔨 Build', () => lkEditor(id));
  inviteToParty(card, state);
  showLife(card, state);
}

function chooseStorey(card: HTMLElement, id: number, design: HouseDesign) {
  // Pairs each storey's index with its name. A storey without a name gets an empty label, and the
  // index is what showStorey receives.
  const names = storeysOf(design).map((_, storey) => [storey, STOREYS[storey] ?? ''] as const);
  card.append(choiceOf('Storeys', names, storeyShown(id), (storey) => showStorey(id, storey)));
}

function offer(card: HTMLElement, id: number) {
  // Refreshes the price in the background. The card is drawn from the values known now, and a
  // failed refresh is ignored.
  lkLoad().catch(() => {});
  const { price, usd } = LK.d ?? {};
  // A price of 50,000 at 0.0002 dollars each gives about 10 dollars. If either number is missing
  // or zero, the estimate is left out.
  const about = price && usd ? ` (about ${inDollars(price * usd)})` : '';
  const text = `A big lot for your own house and garden. Pay once in $KORL${about}, then build wall by wall with city coins or $KORL.`;
  card.append(el('p', null, text));
  figure(card, 'A small house on it:', coins(firstHouseCost()));
  v3Btn(buttonRow(card), `🔑 Buy for ${price ? pts(price) : '…'} $KORL`, async (button) => {
    const success = '🔑 The lot is yours! Tap "Build" to start your house.';
    const paid = await korlPay('hlot', { listing: id }, button, success, `Buy lot ${id} at Korl Lakes`);
    // Both reloads run whether or not the payment went through, as the lot's state may have
    // changed. A failed reload must not stop the step below.
    await Promise.all([lkLoad(true), lkxLoad(true)]).catch(() => {});
    // Paying takes a while, and the player may have selected another lot meanwhile, so the panel
    // scrolls only if this lot is still selected.
    if (paid && selectedLakeLot()?.id === id) scrollToCard();
  });
  showKorlFold(card);
}

import { PROPERTY_PRICES } from '../../../../../records/markets/property.ts';
import { VILLAGES, VO, VSZ, vDecoSlots, vLot } from '../../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../../records/worlds/village/village.ts';
import { tileCard, v5ShowProfile } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { saveForm } from '../../../../map/sync/forms.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { showScreen, V3P } from '../../../../panel/screens.ts';
import { scrollToCard } from '../../../../panel/scrolling/in-sight.ts';
import { askNumber, askText } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { buttonRow } from '../../../land/card.ts';
import { showPlot } from '../../../land/show-plot.ts';
import { clampToRange, fairPrices } from '../../../money/fair-prices.ts';
import { korlPay } from '../../../wallet/payments/korl-pay.ts';
import { FARM } from '../farm/farming.ts';
import { homeOf, ownHomeCard, ownHomes, selectedVillageLot, VIL, vLoad } from '../state.ts';
import { showGarden } from './garden.ts';
import { gardenPicture } from './garden-picture.ts';

const PICTURES = { S: 'v_cottage', M: 'v_farmhouse', L: 'v_manor' };
const NEAR = 1.3;

export function homePicture({ size }: Pick<VillageHome, 'size'>) {
  return itemIcon(PICTURES[size]);
}

export function homeName({ name, size }: Pick<VillageHome, 'name' | 'size'>) {
  return name ?? VSZ[size];
}

export function villageOf({ village }: Pick<VillageHome, 'village'>) {
  return VILLAGES[village - 1]?.name;
}

export function vGoHome(id: number) {
  const lot = vLot(id);
  if (lot) showPlot({ x: VO + lot.hu, y: VO + lot.hv }, { zoom: Math.max(NEAR, ZEZO.zoom) });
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
  if (!home) return card.append(el('p', null, VIL.d ? 'Nobody knows this home.' : 'Knocking at the door…'));
  const { owner, mine, name, size, beds } = home;
  const header = el('header', 'cth');
  const whose = mine ? 'Your home' : owner ? `Home of ${owner}` : '';
  const lot = vLot(id);
  const decor = lot && `${vDecoSlots(lot).length} decor\u00a0spots`;
  const facts = [whose, name && VSZ[size], villageOf(home), `${beds}\u00a0beds`, decor]
    .filter(Boolean)
    .join(' · ');
  header.append(el('b', null, homeName(home)), el('small', null, facts));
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
  const row = buttonRow(card);
  v3Btn(row, '✏️ Name', (button) => giveName(home, button), 'ghost');
  if (!home.deed)
    v3Btn(row, home.ask ? `🏷️ ${pts(home.ask)} $KORL` : '🏷️ Sell', (button) => sell(home, button), 'ghost');
}

async function giveName(home: VillageHome, button: HTMLButtonElement) {
  const name = await askText({
    title: 'What is your home called?',
    value: home.name ?? '',
    placeholder: VSZ[home.size],
    maxLength: 40,
    yes: 'Save',
  });
  if (name !== null) await change(home, { name: name || null }, button);
}

async function sell(home: VillageHome, button: HTMLButtonElement) {
  if (ZEZO.me?.wallet === null && !home.ask) return refuse('no_wallet');
  const farm = ownHomes().length > 1 ? '' : ' Your farm closes until you have another home here.';
  const range = await fairPrices('home', home.id);
  const ask = await askNumber({
    title: 'Your price in $KORL',
    text: `You get 95%: 3% goes to the treasury, 2% is burned. What grows there goes along.${farm} Leave it empty to keep your home.`,
    value: clampToRange(home.ask ?? home.price, range),
    ...range,
    least: Math.max(PROPERTY_PRICES.korl, range.least),
    empty: 0,
    yes: 'Save',
  });
  if (ask !== null) await change(home, { ask: ask || null }, button);
}

async function change(home: VillageHome, wish: Partial<Settings>, button: HTMLButtonElement) {
  const before = settingsOf(home);
  const form = { before, here: { ...before, ...wish } };
  const read = async () => settingsOf((await vLoad(true)).find(({ id }) => id === home.id) ?? home);
  const args = ({ name, ask }: Settings) => ({ p_home: home.id, p_name: name, p_ask: ask });
  const said = (saved: Settings) => {
    // Updated at once, as the next change is based on it.
    Object.assign(home, saved);
    return '🏡 Saved';
  };
  await saveForm('empire_vhome_set', { form, read, args, words: ['name', 'ask'] }, said, button);
  await vLoad(true).catch(() => {});
}

type Settings = Pick<VillageHome, 'name' | 'ask'>;

function settingsOf({ name, ask }: VillageHome): Settings {
  return { name, ask };
}

const MOVES_OUT =
  'Its owner takes along what they have made or put up here. You get the home in the picture, with all that grows in its garden.';

function showNeighbour(card: HTMLElement, home: VillageHome, owner: string) {
  card.append(gardenPicture(home));
  // On the map, what the owner has put up looks like a part of the home.
  if (home.ask && (home.work || home.deco.length)) card.append(el('p', null, MOVES_OUT));
  const row = buttonRow(card);
  if (home.ask) buyButton(row, home, 'vbuy', home.ask, `Buy ${owner}'s ${VSZ[home.size]}`);
  if (V3P.profile) v3Btn(row, '👤 Profile', () => v5ShowProfile(owner), 'ghost');
  const next = nextGarden(home.id);
  if (next) v3Btn(row, 'Next garden ›', () => vGoHome(next), 'ghost');
}

/** Returns the next home of another player. */
function nextGarden(id: number) {
  const lived = (VIL.d ?? []).filter(({ owner, mine }) => owner && !mine).map((home) => home.id);
  const next = lived.find((other) => other > id) ?? lived[0];
  return next === id ? undefined : next;
}

function offerHome(card: HTMLElement, home: VillageHome) {
  card.append(gardenPicture(home));
  const { size, beds, price, deed } = home;
  const offer = deed ? 'For sale.' : `For sale by the Village: ${pts(price)} $KORL, 50% burned.`;
  const farm = 'It has a farm: grow food, keep animals and load trucks for coins.';
  // All homes of a player share one farm.
  const brings = ownHomes().length ? `It adds ${beds} beds to your farm.` : farm;
  card.append(el('p', null, `${offer} ${brings}`));
  const row = buttonRow(card);
  if (!deed) buyButton(row, home, 'vhome', price, `Buy this ${VSZ[size]} in ${villageOf(home)}`);
  else if (V3P.deeds) v3Btn(row, '📜 Sold by its deed', () => showScreen('deeds'), 'ghost');
}

function buyButton(
  row: HTMLElement,
  { id }: VillageHome,
  kind: 'vhome' | 'vbuy',
  price: number,
  title: string,
) {
  v3Btn(row, `🏡 Buy for ${pts(price)} $KORL`, async (button) => {
    const success = '🏡 Welcome home! Plant your first seeds.';
    const isPaid = await korlPay(kind, { listing: id }, button, success, title);
    // The first home comes with a farm.
    FARM.at = 0;
    await vLoad(true).catch(() => {});
    if (isPaid && selectedVillageLot()?.id === id) scrollToCard();
  });
}

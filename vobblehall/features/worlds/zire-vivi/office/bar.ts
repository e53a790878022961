import '../../../../../page/look/park.css';
import {
  canTurn,
  type ParkCatalogItem,
  type ParkKind,
  pricesOf,
} from '../../../../../records/park/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../../records/park/park.ts';
import { ZEZO } from '../../../../map/state.ts';
import { TOUCH } from '../../../../map/view/touch.ts';
import { coins } from '../../../../panel/coins.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { $, el } from '../../../../shared/elements.ts';
import { turn } from '../building/build.ts';
import { hand, openShelf, SHELVES, selectItem, takeTool, toolInHand } from '../building/hand.ts';
import { askPrice, askRemove } from '../building/questions.ts';
import { pictureTile } from '../pictures.ts';
import { PARK, pkSelItem, ZIRE_VIVI } from '../state.ts';
import { claimButton } from './goals.ts';
import { likeButton } from './guestbook.ts';
import { FIRST_RIDE, nextStep, type Step } from './next-step.ts';
import { shortCostOf } from './prices.ts';

const ID = 'pkbar';

/** The tools at the thumb: what can be built, or what can be done with what is selected. */
export function pkBar() {
  const map = document.querySelector('.cmapw');
  const known = $(ID);
  const { view } = PARK;
  if (!map || ZEZO.world !== ZIRE_VIVI || !view) return known?.remove();
  const bar = known ?? el('section', 'onmap cinhand');
  const shelf = String(hand.shelf);
  const left = bar.dataset.shelf === shelf ? (bar.querySelector('.pkshelf')?.scrollLeft ?? 0) : 0;
  Object.assign(bar, { id: ID, ariaLabel: 'Build' });
  bar.dataset.shelf = shelf;
  const selected = pkSelItem();
  if (!view.mine) bar.replaceChildren(forVisitors(view));
  else if (selected) bar.replaceChildren(selection(selected.item, selected.entry));
  else {
    // Whoever builds needs the map more than other shelves.
    const shelves = toolInHand() ? [] : [tabs()];
    bar.replaceChildren(line(), ...(hand.shelf ? [shelfOf(hand.shelf)] : []), ...shelves);
  }
  if (view.mine) bar.append(el('b', 'pkpurse gold', coins(ZEZO.me?.balance)));
  if (!known) map.append(bar);
  bar.querySelector('.pkshelf')?.scrollTo({ left });
}

/** Only its words follow the finger. */
export function tellHand() {
  $(ID)?.querySelector('.pkline')?.replaceWith(line());
}

function forVisitors(view: ParkView) {
  const row = el('div', 'pkline');
  const words = el('span');
  const owner = el('small', null, view.owner);
  owner.translate = false;
  words.append(el('b', null, view.name || 'Theme park'), owner);
  row.append(words);
  likeButton(row, view);
  tool(row, '📖', 'Guestbook', () => showScreen('park'));
  tool(row, '🎡', 'Other parks', () => showScreen('parks'));
  return row;
}

function selection(item: ParkItem, entry: ParkCatalogItem) {
  const row = el('div', 'pkline');
  const words = el('span');
  words.append(el('b', null, entry.name));
  if (entry.kind !== 'path') words.append(el('small', null, 'Drag it to move it'));
  row.append(words);
  if (canTurn(entry)) tool(row, '↻', 'Turn', () => turn(item));
  if (pricesOf(entry)) tool(row, '🏷️', 'Price', () => askPrice(item, entry));
  tool(row, '🗑️', 'Remove', () => askRemove(item, entry));
  tool(row, '✕', 'Close', () => selectItem());
  return row;
}

function tool(row: HTMLElement, icon: string, title: string, press: () => unknown) {
  const button = v3Btn(row, icon, press, 'ghost');
  button.title = title;
  button.ariaLabel = title;
}

/** Says what a finger does now, or what to do next. */
function line() {
  const row = el('div', 'pkline');
  const entry = toolInHand();
  if (!entry && claimButton(row)) return row;
  const step = PARK.view && nextStep(PARK.view, PARK.byCode);
  // The first path is long enough as soon as it is there.
  const goesOn = !entry || (entry.kind === 'path' && step?.tool === FIRST_RIDE && !hand.way.length);
  if (step && goesOn) showStep(row, step);
  else if (entry) row.append(el('span', null, hintFor(entry)));
  if (entry) v3Btn(row, '✓ Done', () => takeTool(null), 'ghost');
  return row;
}

function showStep(row: HTMLElement, { icon, text, tool: code }: Step) {
  const cost = PARK.byCode.get(code)?.coins ?? 0;
  const lacks = cost - (ZEZO.me?.balance ?? 0);
  if (lacks > 0) row.append(el('span', null, `${icon} ${text}: ${coins(lacks)} to go`));
  else v3Btn(row, `${icon} ${text} · ${coins(cost)}`, () => takeTool(code), 'pkstep');
}

function hintFor(entry: ParkCatalogItem) {
  const { way, plan } = hand;
  if (way.length) return `${way.length} × ${entry.name} · ${coins(way.length * entry.coins)}`;
  if (entry.kind === 'path')
    return TOUCH ? '👆 Draw the path with one finger, move the map with two' : '👆 Draw the path on the map';
  if (plan && !plan.fits) return `No room there for ${entry.name} (${entry.w}×${entry.h})`;
  return plan ? `👆 Tap the bright place, or any other: ${entry.name}` : `👆 Tap the map: ${entry.name}`;
}

function tabs() {
  const row = el('nav', 'pktabs');
  row.ariaLabel = 'What to build';
  for (const [kind, icon, label] of SHELVES) {
    const isOpen = hand.shelf === kind;
    tab(row, icon, label, () => openShelf(isOpen ? null : kind)).ariaPressed = String(isOpen);
  }
  tab(row, '🎟️', 'Park', () => showScreen('park')).className = 'pkoffice';
  return row;
}

function tab(row: HTMLElement, icon: string, label: string, press: () => void) {
  const button = el('button');
  button.type = 'button';
  button.append(el('span', 'ti', icon), el('span', 'tl', label));
  button.onclick = press;
  row.append(button);
  return button;
}

function shelfOf(kind: ParkKind) {
  const row = el('div', 'pkshelf');
  row.append(...PARK.cat.filter((entry) => entry.kind === kind).map(toolTile));
  return row;
}

function toolTile(entry: ParkCatalogItem) {
  const { code, name } = entry;
  const isInHand = PARK.tool === code;
  const tile = pictureTile(entry, shortCostOf(entry));
  tile.ariaPressed = String(isInHand);
  tile.title = name;
  tile.onclick = () => takeTool(isInHand ? null : code);
  return tile;
}

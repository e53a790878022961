import {
  canTurn,
  type ParkCatalogItem,
  type ParkKind,
  pricesOf,
} from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { ZEZO } from '../../../../map/state.ts';
import { zezoFocus } from '../../../../map/view/camera.ts';
import { coins } from '../../../../panel/coins.ts';
import { disableFor } from '../../../../panel/disabled-button.ts';
import { handBar, handShelves, handTab, handTool } from '../../../../panel/hand-bar.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { isUnderFinger } from '../../../../panel/press-guard.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { $, el } from '../../../../shared/elements.ts';
import { turn } from '../building/build.ts';
import { hand, handChanged, openShelf, SHELVES, selectItem, takeTool, toolInHand } from '../building/hand.ts';
import { askPrice, askRemove, setFairPrices } from '../building/questions.ts';
import { gainsIn, isReached } from '../gains.ts';
import { pictureTile } from '../pictures.ts';
import { PARK, pkSelItem, ZIRE_VIVI } from '../state.ts';
import { emptyTill } from '../till.ts';
import { claimButton } from './goals.ts';
import { likeButton } from './guestbook.ts';
import { nextStep, type Step } from './next-step.ts';
import { askTicket } from './numbers.ts';
import { shortCostOf, whyNotBuild } from './prices.ts';

const ID = 'pkbar';

/** Updates the bar on the map: what can be built, or actions for the selected object. */
export function pkBar() {
  if (isUnderFinger($(ID), pkBar)) return;
  const { view } = PARK;
  if (ZEZO.world !== ZIRE_VIVI || !view) return handBar(ID);
  if (!view.mine) return handBar(ID, [forVisitors(view)]);
  const balance = el('b', 'handpurse gold', coins(ZEZO.me?.balance));
  const selected = pkSelItem();
  if (selected) return handBar(ID, [selection(selected.item, selected.entry), balance]);
  const shelf = hand.shelf ? [shelfOf(hand.shelf, view)] : [];
  const shelves = hand.chooses ? [...shelf, tabs()] : [];
  handBar(ID, [line(), ...(toolInHand() ? [] : [reward()]), ...shelves, balance], String(hand.shelf));
}

/** Updates only the text, while a finger moves. */
export function updateHint() {
  $(ID)?.querySelector('.handline')?.replaceWith(line());
}

function forVisitors(view: ParkView) {
  const row = el('div', 'handline');
  const selected = pkSelItem();
  row.append(selected ? offered(selected.item, selected.entry) : ownerOf(view));
  likeButton(row, view);
  handTool(row, '📖', 'Guestbook', () => showScreen('park'));
  handTool(row, '🎡', 'Other parks', () => showScreen('parks'));
  return row;
}

function ownerOf({ name, owner }: ParkView) {
  const words = el('span');
  const line = el('small', null, owner);
  line.translate = false;
  words.append(el('b', null, name || 'Zire Vivi'), line);
  return words;
}

function offered({ price }: ParkItem, { name }: ParkCatalogItem) {
  const words = el('span');
  words.append(el('b', null, name));
  if (price !== null) words.append(el('small', null, `Price per guest: ${coins(price)}`));
  return words;
}

function selection(item: ParkItem, entry: ParkCatalogItem) {
  const row = el('div', 'handline');
  const words = el('span');
  words.append(el('b', null, `${entry.icon} ${entry.name}`));
  const isLost = PARK.view && pricesOf(entry) && !isReached(item, PARK.view, PARK.byCode);
  if (entry.kind !== 'path')
    words.append(el('small', null, isLost ? 'Drag it next to a path' : 'Drag it to move it'));
  row.append(words);
  if (canTurn(entry)) v3Btn(row, '↻ Turn', () => turn(item, entry), 'ghost');
  if (pricesOf(entry)) handTool(row, '🏷️', 'Price', () => askPrice(item, entry));
  handTool(row, '🗑️', 'Remove', () => askRemove(item, entry));
  handTool(row, '✕', 'Close', () => selectItem());
  return row;
}

/** Small maps show this button before the next step. */
function reward() {
  const row = el('div', 'handline pkreward');
  claimButton(row);
  return row;
}

/** Shows the current tool, or suggests the next step. */
function line() {
  const row = el('div', 'handline');
  const entry = toolInHand();
  const step = !entry && PARK.view && nextStep(PARK.view, PARK.byCode);
  if (step) showStep(row, step);
  if (entry) {
    row.append(hintFor(entry));
    v3Btn(row, '✓ Done', () => takeTool(null), 'ghost pkdone');
  }
  handShelves(row, hand.chooses, () => {
    hand.chooses = !hand.chooses;
    handChanged();
  });
  return row;
}

function showStep(row: HTMLElement, { icon, text, tool: code, lost, free = [], ticket, isFull }: Step) {
  if (!code) {
    const act = (button: HTMLButtonElement) => {
      if (isFull) return emptyTill(button);
      if (lost) seeItem(lost);
      else if (ticket && PARK.view) return askTicket(ticket, PARK.view);
      else return setFairPrices(free);
    };
    v3Btn(row, `${icon} ${text}`, act, 'handstep');
    return;
  }
  const cost = PARK.byCode.get(code)?.coins ?? 0;
  const lacks = ZEZO.me ? cost - ZEZO.me.balance : 0;
  if (lacks > 0) row.append(el('span', null, `${icon} ${text}: ${coins(lacks)} to go`));
  else v3Btn(row, `${icon} ${text} · ${coins(cost)}`, () => takeTool(code), 'handstep');
}

function seeItem(item: ParkItem) {
  selectItem(item);
  zezoFocus(PARK_START + item.x, PARK_START + item.y);
}

function hintFor({ icon, name, w, h, coins: price }: ParkCatalogItem) {
  const { path, plan } = hand;
  if (path.length) return el('span', null, `${path.length} × ${name} · ${coins(path.length * price)}`);
  if (plan && !plan.fits) return el('span', null, `No room there for ${name} (${w}×${h})`);
  const hint = el('span');
  // Small maps have two lines instead of the dot.
  hint.append(el('span', null, `🔨 ${icon} ${name}`), el('i', null, ' · '), el('span', null, 'tap the map'));
  return hint;
}

function tabs() {
  const row = el('nav', 'handtabs');
  row.ariaLabel = 'What to build';
  for (const [kind, icon, label] of SHELVES) {
    const isOpen = hand.shelf === kind;
    handTab(row, icon, label, () => openShelf(isOpen ? null : kind)).ariaPressed = String(isOpen);
  }
  handTab(row, '🎟️', 'Park', () => showScreen('park')).className = 'pkoffice';
  return row;
}

function shelfOf(kind: ParkKind, view: ParkView) {
  const row = el('div', 'handshelf');
  const gain = gainsIn(view, PARK.byCode);
  row.append(...PARK.cat.filter((entry) => entry.kind === kind).map((entry) => toolTile(entry, gain(entry))));
  return row;
}

function toolTile(entry: ParkCatalogItem, gain: number) {
  const { code, name } = entry;
  const isInHand = PARK.tool === code;
  const tile = pictureTile(entry, shortCostOf(entry), gain);
  tile.ariaPressed = String(isInHand);
  tile.title = name;
  tile.onclick = () => takeTool(isInHand ? null : code);
  disableFor(tile, whyNotBuild(entry));
  return tile;
}

import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { MCCAT } from '../../../../../records/worlds/my-zezo/menu.ts';
import { verified } from '../../../../core/player.ts';
import { ZEZO } from '../../../../map/state.ts';
import { TOUCH } from '../../../../map/view/touch.ts';
import { coins } from '../../../../panel/coins.ts';
import { handBar, handShelves, handTab, handTool } from '../../../../panel/hand-bar.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { isUnderFinger } from '../../../../panel/press-guard.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { $, el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { join } from '../../../land/join.ts';
import { builtLast, canUndo, undo } from '../building/edit.ts';
import { waysFrom } from '../land/streets.ts';
import { readOwn } from '../loading.ts';
import { mcName } from '../names.ts';
import { MC, MY_ZEZO, mcCells, takeTool } from '../state.ts';
import { nextMilestone } from '../town-hall/milestones.ts';
import { mcVisit } from '../visit.ts';
import { nextStep } from './next-step.ts';

/** The groups of the building menu, in the order of `MCCAT`. */
const SHELVES: [icon: string, label: string][] = [
  ['🛣️', 'Street'],
  ['🏡', 'Homes'],
  ['🏪', 'Shops'],
  ['🏙️', 'Towers'],
  ['🏛️', 'Services'],
  ['🏭', 'Industry'],
  ['🌳', 'Green'],
];
/** The group of everything that needs no street. */
const GREEN = 6;

const ID = 'mcbar';

let open: number | null = null;
/** Whether the menu is open on the map. Only for screens without the panel beside it. */
let isMenuOpen = false;
let hasFailed = false;

/** Updates the bar on the map: a hint or the next step, tools, and the building menu. */
export function toolBar() {
  if (isUnderFinger($(ID), toolBar)) return;
  if (ZEZO.world !== MY_ZEZO) return handBar(ID);
  if (!verified()) return handBar(ID, [forGuests()]);
  if (MC.view) return handBar(ID, [forVisitors(MC.view.handle)]);
  if (!MC.me) return handBar(ID, [untilRead()]);
  const shelves = isMenuOpen ? [...(open ? [shelfOf(open)] : []), tabs()] : [];
  handBar(ID, [line(), ...shelves, scoreButton(MC.me)], String(open));
}

export function closeShelves() {
  open = null;
  isMenuOpen = false;
}

function messageRow(text: string, more?: string) {
  const row = el('div', 'handline');
  const words = el('span', null, text);
  if (more) words.append(el('small', null, more));
  row.append(words);
  return row;
}

function forVisitors(owner: string) {
  const row = messageRow(`${owner}’s city`, 'You are visiting');
  handTool(row, '❤️', 'Like and score', () => showScreen('mycity'));
  v3Btn(row, '🏙️ My city', () => mcVisit(), 'ghost');
  return row;
}

function forGuests() {
  const row = messageRow(
    'Build a city of your own, for free',
    MC.view ? `This is ${MC.view.handle}’s city` : '',
  );
  v3Btn(row, 'Sign in', join);
  return row;
}

/** Building before the city is loaded would overwrite it. */
function untilRead() {
  if (!hasFailed) return messageRow('Your city is on its way…');
  const row = messageRow('Your city could not be read, so nothing can be built yet.');
  v3Btn(row, 'Try again', retryLoading, 'ghost');
  return row;
}

export async function retryLoading() {
  hasFailed = false;
  toolBar();
  try {
    await readOwn();
    // Only an empty city starts with the street tool. Players who look around would draw streets by accident.
    if (MC.me && !MC.me.data.c.length) takeTool('place', 'road');
  } catch {
    hasFailed = true;
  }
  toolBar();
}

/** Suggests the next step, or explains the current tool. */
function line() {
  // The other tools need their own hint.
  const step = MC.tool === 'place' && !lacksStreet() ? nextStep(mcCells()) : undefined;
  const isInHand = MC.isTaken && MC.pick === step?.pick;
  const row = step && !isInHand ? el('div', 'handline') : messageRow(hint());
  if (step && !isInHand) v3Btn(row, step.text, () => pick(step.pick), 'handstep');
  if (canUndo()) handTool(row, '↶', 'Undo', undo);
  toolButton(row, '↻', 'Turn buildings', 'turn');
  toolButton(row, '🗑️', 'Bulldoze', 'erase');
  handShelves(row, isMenuOpen, () => {
    isMenuOpen = !isMenuOpen;
    toolBar();
  });
  return row;
}

function toolButton(row: HTMLElement, icon: string, title: string, tool: 'turn' | 'erase') {
  const isInHand = MC.tool === tool;
  const press = () => {
    closeShelves();
    takeTool(isInHand ? 'place' : tool);
  };
  const button = handTool(row, icon, title, press);
  button.classList.add('mctool');
  button.ariaPressed = String(isInHand);
}

function hint() {
  if (MC.tool === 'turn') return '👆 Tap a building to turn it';
  if (MC.tool === 'erase') return '👆 Tap what you want to remove';
  if (lacksStreet()) return '⚠️ Nobody gets there without a street';
  if (!MC.isTaken) return `👆 Tap the map: ${mcName(MC.pick)}`;
  return TOUCH ? '👆 Build with one finger, move the map with two' : `👆 Draw on the map: ${mcName(MC.pick)}`;
}

/** Whether the last building has no street, so that it doesn't count yet. */
function lacksStreet() {
  const last = builtLast();
  const needsStreet = MC.pick !== 'road' && !codesOf(GREEN).includes(MC.pick);
  return last && needsStreet && !waysFrom(...last).length;
}

function pick(code: string) {
  closeShelves();
  takeTool('place', code);
}

function tabs() {
  const row = el('nav', 'handtabs');
  row.ariaLabel = 'What to build';
  for (const [group, [icon, label]] of SHELVES.entries()) {
    const codes = codesOf(group);
    const press = () => {
      const [first = ''] = codes;
      if (codes.length === 1) return pick(first);
      open = open === group ? null : group;
      // A tap on the map has to build something of the highlighted group.
      if (open && !isInHand) takeTool('place', first);
      else toolBar();
    };
    const isInHand = MC.tool === 'place' && codes.includes(MC.pick);
    handTab(row, icon, label, press).ariaPressed = String(open ? open === group : isInHand);
  }
  return row;
}

function codesOf(group: number) {
  return MCCAT[group]?.[1].split(' ') ?? [];
}

function shelfOf(group: number) {
  const row = el('div', 'handshelf');
  row.append(...codesOf(group).map(tileOf));
  return row;
}

function tileOf(code: string) {
  const tile = el('button', 'handtile');
  tile.type = 'button';
  tile.title = mcName(code);
  tile.ariaLabel = tile.title;
  tile.ariaPressed = String(MC.tool === 'place' && MC.pick === code);
  tile.append(itemIcon(code));
  tile.onclick = () => pick(code);
  return tile;
}

function scoreButton(city: MyZezoCity) {
  const next = nextMilestone(city);
  const button = el('button', 'handpurse', `⭐ ${pts(city.score)}`);
  if (next) button.append(el('span', 'mcgoal', ` / ${pts(next.s)} → +${coins(next.c)}`));
  if (MC.saving === 'later') button.append(' · not saved yet');
  button.type = 'button';
  button.title = 'Score, tax and land';
  button.ariaLabel = button.title;
  button.onclick = () => showScreen('mycity');
  return button;
}

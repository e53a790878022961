import type { ParkRow } from '../../../../records/park/park.ts';
import { slot } from '../../../core/slot.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { titleOf, v3Btn } from '../../../panel/kit.ts';
import { ways } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';

/** Opens a player's theme park, the own one without a handle. */
export const pkOpen = slot((_owner?: string) => {});

/** Reads all parks, the best first. */
export const pkTop = slot(async (): Promise<ParkRow[]> => []);

const ICONS = ['🎡', '🎢', '🎠', '🎪', '🎟️', '🏰', '🎯', '🛝'];
const MEDALS = ['🥇', '🥈', '🥉'];

/** All theme parks, the best first. There is no list until parks can be entered. */
export function install() {
  if (!pkOpen.layers.length) return;
  V3P.parks = vParks;
  CG_IT.park = {
    icon: '🎢',
    title: 'My theme park',
    subtitle: 'Build rides and a rollercoaster, visit other parks',
    words: 'theme park rides rollercoaster',
    groups: { travel: 60 },
  };
  ways.park = () => {
    pkOpen();
    return true;
  };
}

export function vParks(body: HTMLElement) {
  titleOf(body, '🎡 Ruro Redur', "Every player's theme park. Tap one to visit it.");
  v3Btn(body, '🎢 My Zire Vivi', () => pkOpen());
  const grid = el('div', 'cqs', 'Loading parks…');
  body.append(grid);
  fill(grid);
}

async function fill(grid: HTMLElement) {
  try {
    const parks = await pkTop();
    if (parks.length) grid.replaceChildren(...parks.map(parkTile));
    else grid.textContent = 'No parks yet. Be the first!';
  } catch (error) {
    grid.textContent = `Could not load the parks: ${cErr(error)}`;
  }
}

function parkTile({ owner, name, rating, rides, visits }: ParkRow, rank: number) {
  const isMine = owner.toLowerCase() === myKey();
  const tile = el('button', isMine ? 'cq me' : 'cq');
  tile.type = 'button';
  const figures = `${stars(rating)} · ${pts(rides)} rides · ${pts(visits)} visits`;
  tile.append(
    el('span', 'qi', iconOf(owner)),
    el('b', null, `${MEDALS[rank] ?? ''} ${name || `${owner}'s park`}`.trim()),
    el('small', null, `${owner}${isMine ? ' · you' : ''}`),
    el('small', null, figures),
  );
  tile.onclick = () => (isMine ? pkOpen() : pkOpen(owner));
  return tile;
}

/** Always five, as many of them filled as the rating says. */
export function stars(rating: number) {
  const filled = Math.min(
    5,
    Math.max(0, rating > 5 ? Math.floor(Math.round(rating) / 20) : Math.round(rating)),
  );
  return '★'.repeat(filled) + '☆'.repeat(5 - filled);
}

/** A player's park keeps its icon. */
function iconOf(owner: string) {
  let sum = 0;
  for (let index = 0; index < owner.length; index++) sum = (sum * 31 + owner.charCodeAt(index)) >>> 0;
  return ICONS[sum % ICONS.length];
}

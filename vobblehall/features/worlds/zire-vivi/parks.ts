import { MEDALS } from '../../../../records/contests/medals.ts';
import { KNOWN_PARKS, type ParkRow } from '../../../../records/worlds/zire-vivi/park.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { textHash } from '../../../map/plots/hash.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { headOf, v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';

export interface ParkVisit {
  /** The tool that is picked on arrival in the player's own park. */
  tool?: string;
  /** The price of the ticket that the player has seen. */
  fee?: number;
}

/** Opens a player's theme park, or the current player's own without a handle. */
export const pkOpen = slot((_owner?: string, _visit?: ParkVisit): Promise<unknown> | undefined => undefined);

/** The best parks, in order. */
export const bestParks = slot(async (): Promise<ParkRow[]> => []);

const PARKS = cachedAnswer('parks', () => bestParks());

const ICONS = ['🎡', '🎢', '🎠', '🎪', '🎟️', '🏰', '🎯', '🛝'];

/** Adds the list of parks, if parks can be entered. */
export function install() {
  if (!pkOpen.layers.length) return;
  V3P.parks = vParks;
  CG_IT.parks = {
    icon: '🎡',
    title: 'Ruro Redur',
    subtitle: "Visit any player's theme park",
    words: 'theme park rides rollercoaster visit',
    groups: { travel: 110 },
    picture: 'bullparks',
  };
}

export function ticketText(fee: number) {
  return fee ? `🎟️ ${coins(fee)}` : 'free';
}

/** Adds a button to a player's park, with the price of a ticket below. */
export function visitButton(
  row: HTMLElement,
  text: string,
  title: string,
  { owner, fee }: Pick<ParkRow, 'owner' | 'fee'>,
) {
  const place = el('span', 'pkvisit');
  const button = v3Btn(place, text, () => pkOpen(owner, { fee }), 'ghost');
  button.title = title;
  button.ariaLabel = `Visit the park of ${owner}`;
  if (fee) place.append(el('small', null, ticketText(fee)));
  row.append(place);
}

/** Adds a button to the player's own park. Guests have none. */
export function addOwnParkButton(parent: HTMLElement, text = '🎢 My Zire Vivi', look?: string) {
  disableFor(
    v3Btn(parent, text, () => pkOpen(), look),
    !verified() && 'sign_in',
  );
}

export function vParks(body: HTMLElement) {
  headOf(body, '🎡 Ruro Redur', "Every player's theme park. Tap one to visit it.");
  addOwnParkButton(body);
  const area = el('div');
  body.append(area);
  PARKS.show(area, (parks) => fill(area, parks), 'Loading parks…', 'Could not load the parks.');
}

function fill(area: HTMLElement, parks: ParkRow[]) {
  if (!parks.length) return void area.append(el('p', 'cnone', 'No parks yet. Be the first!'));
  const grid = el('div', 'cqs cparks');
  grid.append(...parks.map(parkTile));
  area.append(grid);
  if (parks.length >= KNOWN_PARKS)
    area.append(el('p', 'cnote', 'These are the best ones. Players show theirs on their profiles.'));
}

function parkTile({ owner, name, rating, rides, visits, fee }: ParkRow, rank: number) {
  const isMine = owner.toLowerCase() === myKey();
  const tile = el('button', isMine ? 'cq me' : 'cq');
  tile.type = 'button';
  const rated = el('small', 'gold', stars(rating));
  // Line icons would make filled stars look empty.
  rated.dataset.noicon = '';
  tile.append(
    el('span', 'qi', iconOf(owner)),
    el('b', null, `${MEDALS[rank] ?? ''} ${name || `${owner}'s park`}`.trim()),
    el('small', null, `${owner}${isMine ? ' · you' : ''}`),
    rated,
    el('small', null, `${counted(rides, 'ride')} · ${counted(visits, 'visit')}`),
  );
  if (!isMine) tile.append(el('em', null, ticketText(fee)));
  tile.onclick = () => (isMine ? pkOpen() : pkOpen(owner, { fee }));
  return tile;
}

/** Returns five stars for a rating of up to 5 or up to 100. */
export function stars(rating: number) {
  const filled = Math.min(
    5,
    Math.max(0, rating > 5 ? Math.floor(Math.round(rating) / 20) : Math.round(rating)),
  );
  return '★'.repeat(filled) + '☆'.repeat(5 - filled);
}

/** Always picks the same icon for a player. */
function iconOf(owner: string) {
  return ICONS[textHash(owner) % ICONS.length];
}

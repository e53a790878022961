import type { ParkRow } from '../../../../../records/worlds/zire-vivi/park.ts';
import { rpc } from '../../../../core/backend.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { iconButton } from '../../../players/social/player-buttons.ts';
import { bestParks, pkOpen, ticketText } from '../parks.ts';

const MAX_AGE_MS = 60_000;

let parks: Promise<ParkRow[]> = Promise.resolve([]);
let requestedAt = 0;
/** Parks that aren't among the best. Cached, as profiles are often rebuilt. */
const others = new Map<string, Promise<ParkRow | undefined>>();

/** Returns a player's park if it is one of the best. */
async function bestParkOf(handle: string) {
  if (Date.now() - requestedAt > MAX_AGE_MS) {
    requestedAt = Date.now();
    others.clear();
    parks = bestParks().catch(() => []);
  }
  const key = handle.toLowerCase();
  return (await parks).find(({ owner }) => owner.toLowerCase() === key);
}

/** Returns any player's park, unless it is empty. */
async function parkOf(handle: string) {
  const best = await bestParkOf(handle);
  if (best) return best;
  const request = others.get(handle) ?? readPark(handle);
  others.set(handle, request);
  return request;
}

async function readPark(p_handle: string) {
  const [park] = await rpc('empire_park_top', { p_handle }).catch(() => []);
  return park;
}

export async function screen(body: HTMLElement, handle: string) {
  const park = await parkOf(handle);
  if (park && handle.toLowerCase() === myKey()) v3Btn(body, '🎢 My Zire Vivi', () => pkOpen(), 'ghost');
  else if (park)
    v3Btn(body, `🎢 Visit their Zire Vivi · ${ticketText(park.fee)}`, () => pkOpen(handle, park), 'ghost');
}

/** Adds a link to a player's park in lists. Only for the best parks, which need no request for each player. */
export async function addParkLink(links: HTMLElement, handle: string) {
  const park = await bestParkOf(handle);
  if (park)
    iconButton(links, `🎢 ${ticketText(park.fee)}`, `Visit the theme park of ${handle}`, () =>
      pkOpen(handle, park),
    );
}

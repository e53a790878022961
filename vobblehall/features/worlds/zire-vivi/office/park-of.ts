import type { ParkRow } from '../../../../../records/worlds/zire-vivi/park.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { wayTo } from '../../../players/social/ways.ts';
import { bestParks, pkOpen, ticketText } from '../parks.ts';

const FRESH = 60_000;

let parks: Promise<ParkRow[]> = Promise.resolve([]);
let askedAt = 0;

/** A player's park, where there is something to see. */
async function parkOf(handle: string) {
  if (Date.now() - askedAt > FRESH) {
    askedAt = Date.now();
    parks = bestParks().catch(() => []);
  }
  const key = handle.toLowerCase();
  return (await parks).find(({ owner }) => owner.toLowerCase() === key);
}

/** Adds the way into a player's park to their profile. */
export async function screen(body: HTMLElement, handle: string) {
  const park = await parkOf(handle);
  if (park)
    v3Btn(body, `🎢 Visit their Zire Vivi · ${ticketText(park.fee)}`, () => pkOpen(handle, park), 'ghost');
}

/** The same wherever players are listed. */
export async function wayToPark(ways: HTMLElement, handle: string) {
  const park = await parkOf(handle);
  if (park)
    wayTo(ways, `🎢 ${ticketText(park.fee)}`, `Visit the theme park of ${handle}`, () =>
      pkOpen(handle, park),
    );
}

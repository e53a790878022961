import '../../../../../page/look/worlds/small-city.css';
import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { rpc } from '../../../../core/backend.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { kv } from '../../../../panel/label-row.ts';
import { pts } from '../../../../shared/format.ts';
import { iconButton } from '../../../players/social/player-buttons.ts';
import { mcVisit } from '../visit.ts';
import { badgeRow } from './badges.ts';
import { readCities } from './cities.ts';

const MAX_AGE_MS = 30_000;

/** Cached, as the profile is often rebuilt. */
let cached: { key: string; at: number; city: Promise<MyZezoCity | undefined> } | undefined;

function cityOf(handle: string) {
  const key = handle.toLowerCase();
  if (cached?.key !== key || Date.now() - cached.at > MAX_AGE_MS) {
    const city = rpc('empire_mycity_get', { p_handle: handle }).catch(() => undefined);
    cached = { key, at: Date.now(), city };
  }
  return cached.city;
}

export async function screen(body: HTMLElement, handle: string) {
  const city = await cityOf(handle);
  const isMine = handle.toLowerCase() === myKey();
  const box = v3Box(body, isMine ? 'Your small city' : 'Their small city');
  if (city?.version) kv(box, 'Zezo Score', pts(city.score));
  badgeRow(box, city?.badges ?? []);
  v3Btn(box, isMine ? '🏙️ My city' : '🏙️ Visit city', () => mcVisit(handle), 'ghost');
}

/** Adds a link to a player's city in lists of players. */
export async function addCityLink(links: HTMLElement, handle: string) {
  const cities = await readCities().catch(() => []);
  const key = handle.toLowerCase();
  if (cities.some((city) => city.handle.toLowerCase() === key))
    iconButton(links, '🏙️', `Visit the small city of ${handle}`, () => mcVisit(handle));
}

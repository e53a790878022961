import type { CatalogItem, ClanDistrict, PlotTile } from '../../../records/city.ts';
import { WEEK } from '../../../records/time.ts';
import { ls, lss } from '../../shared/device.ts';

export interface CityRows {
  items: CatalogItem[];
  map: PlotTile[];
  dist: ClanDistrict[];
}

interface Copy extends CityRows {
  v: number;
  /** When it was written. */
  t: number;
}

const KEY = 'korl-city-cache';
const VERSION = 1;
const MIN_INTERVAL_MS = 120_000;
/** Characters. Some browsers give a page 5 MB, with two bytes for each. */
const MAX_LENGTH = 2_500_000;

let writtenAt = Number.NEGATIVE_INFINITY;

/** The city from the last visit on this device, unless that is too long ago. */
export function readStoredCity(): CityRows | null {
  const copy = ls<Copy | null>(KEY, null);
  return copy?.v === VERSION && Date.now() - copy.t < WEEK ? copy : null;
}

/** Stores the city for the next visit, every two minutes at most. */
export function storeCity({ items, map, dist }: CityRows) {
  const now = Date.now();
  if (now - writtenAt <= MIN_INTERVAL_MS) return;
  writtenAt = now;
  const copy: Copy = { v: VERSION, t: now, items, map: map.map(withoutBlanks), dist };
  const text = JSON.stringify(copy);
  try {
    // Deletes the old copy first, as there may be no room for two.
    localStorage.removeItem(KEY);
    if (text.length < MAX_LENGTH) localStorage.setItem(KEY, text);
  } catch {
    // The next visit waits for the server.
  }
}

/** Stores data that only this device has. If there is no room, deletes the copy of the city. */
export function storeOwn(key: string, value: unknown) {
  if (lss(key, value)) return true;
  lss(KEY, null);
  return lss(key, value);
}

function withoutBlanks(tile: PlotTile) {
  const filled: Record<string, unknown> = {};
  for (const field in tile) {
    const value = tile[field as keyof PlotTile];
    if (value !== null && value !== '') filled[field] = value;
  }
  return filled as unknown as PlotTile;
}

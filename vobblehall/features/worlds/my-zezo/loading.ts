import type { MyZezoCity } from '../../../../records/worlds/my-zezo/city.ts';
import { rpc } from '../../../core/backend.ts';
import { versionsOf } from '../../../core/news/news.ts';
import { AUTH, verified } from '../../../core/player.ts';
import { applyServerVersion, clearCity, saveCity, showNewest } from './saving/saving.ts';
import { cityChanged, MC } from './state.ts';

/** Milliseconds before the city on screen is checked for changes. */
const REFRESH_MS = 10_000;

/** The owner of the city that was requested last, or empty for the player's own. */
let requestedOwner = '';
let reading: Promise<void> | undefined;

/**
 * Shows a player's city, or the current player's own without a handle. If that fails, the last city stays on screen.
 */
export async function mcLoad(handle = '') {
  requestedOwner = handle;
  if (!handle) {
    const isVisit = MC.view !== null;
    MC.view = null;
    if (isVisit) cityChanged();
    await readOwn();
    return;
  }
  const city = await rpc('empire_mycity_get', { p_handle: handle });
  // Ignores the answer if the player has gone elsewhere.
  if (requestedOwner === handle) show(city);
}

function show(city: MyZezoCity) {
  if (city.mine) applyServerVersion(city);
  MC.view = city.mine ? null : city;
  cityChanged();
}

let requestedAt = 0;
/** The server's version marks when the player's own city was last read. */
let versions: string | undefined;

/** Checks for changes by the owner, or by the player on another device. Called in every frame. */
export function refreshIfStale() {
  if (Date.now() - requestedAt <= REFRESH_MS) return;
  if (MC.view) void refreshVisitedCity(MC.view);
  else if (MC.me && MC.saving === 'saved' && hasNews()) readOwn().catch(() => {});
}

/** Checks for changes when the player returns to the page. */
export function install() {
  document.addEventListener('visibilitychange', () => {
    requestedAt = 0;
  });
}

/** Always true if the server can't notify this page of changes. */
function hasNews() {
  const now = versionsOf('own_works');
  return !now || now !== versions;
}

async function refreshVisitedCity(visited: MyZezoCity) {
  requestedAt = Date.now();
  const city = await rpc('empire_mycity_get', { p_handle: visited.handle }).catch(() => visited);
  if (MC.view !== visited) return;
  if (city.version !== visited.version) show(city);
}

/** Reads the player's own city, and throws if that fails. Nothing can be built before. Guests see the best city. */
export async function readOwn() {
  if (!verified()) return showBest();
  reading ??= fetchOwn().finally(() => {
    reading = undefined;
  });
  await reading;
}

async function showBest() {
  const [best] = MC.view ? [] : await rpc('empire_mycity_list');
  if (best && !requestedOwner) await mcLoad(best.handle);
}

async function fetchOwn() {
  // Saves first, so that the answer includes everything that was built here.
  await saveCity().catch(() => {});
  requestedAt = Date.now();
  versions = versionsOf('own_works');
  const city = await rpc('empire_mycity_get', {});
  if (city.handle === AUTH?.handle) showNewest(city);
}

/** Call this when another player signs in. */
export function resetCity() {
  requestedOwner = '';
  MC.view = null;
  clearCity();
  cityChanged();
}

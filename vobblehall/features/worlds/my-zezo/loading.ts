import type { MyZezoCity } from '../../../../records/worlds/my-zezo/city.ts';
import { rpc } from '../../../core/backend.ts';
import { marksOf } from '../../../core/news/news.ts';
import { AUTH, verified } from '../../../core/player.ts';
import { forgetCity, saveCity, showNewest, takeIn } from './saving/saving.ts';
import { cityChanged, MC } from './state.ts';

/** In milliseconds: so long a city is believed to stand as it did. */
const FRESH = 10_000;

/** Whose city the player wants to see; the own one without a name. */
let wanted = '';
let reading: Promise<void> | undefined;

/** Brings a city on screen, the player's own one without a name. What was seen stays when it can't be read. */
export async function mcLoad(handle = '') {
  wanted = handle;
  if (!handle) {
    const isVisit = MC.view !== null;
    MC.view = null;
    if (isVisit) cityChanged();
    await readOwn();
    return;
  }
  const city = await rpc('empire_mycity_get', { p_handle: handle });
  // Somebody who went on meanwhile stays where they are.
  if (wanted === handle) show(city);
}

function show(city: MyZezoCity) {
  if (city.mine) takeIn(city);
  MC.view = city.mine ? null : city;
  cityChanged();
}

let askedAt = 0;
/** What the server told then of the player's own works. */
let marks: string | undefined;

/** For each frame over a city: its owner may be building, the player on another device. */
export function stayFresh() {
  if (Date.now() - askedAt <= FRESH) return;
  if (MC.view) void lookAgain(MC.view);
  else if (MC.me && MC.saving === 'saved' && hasNews()) readOwn().catch(() => {});
}

/** Whoever comes back to the page may have been building elsewhere. */
export function install() {
  document.addEventListener('visibilitychange', () => {
    askedAt = 0;
  });
}

/** Where the server isn't heard, there may always be some. */
function hasNews() {
  const now = marksOf('own_works');
  return !now || now !== marks;
}

async function lookAgain(seen: MyZezoCity) {
  askedAt = Date.now();
  const city = await rpc('empire_mycity_get', { p_handle: seen.handle }).catch(() => seen);
  if (MC.view !== seen) return;
  if (city.version !== seen.version) show(city);
}

/** Reads the player's own city; throws where that can't be. Nothing can be built before. Guests see the best one. */
export async function readOwn() {
  if (!verified()) return showBest();
  reading ??= askForOwn().finally(() => {
    reading = undefined;
  });
  await reading;
}

async function showBest() {
  const [best] = MC.view ? [] : await rpc('empire_mycity_list');
  if (best && !wanted) await mcLoad(best.handle);
}

async function askForOwn() {
  // It shall tell of all that was built here.
  await saveCity().catch(() => {});
  askedAt = Date.now();
  marks = marksOf('own_works');
  const city = await rpc('empire_mycity_get', {});
  if (city.handle === AUTH?.handle) showNewest(city);
}

/** Somebody else plays now. */
export function startAnew() {
  wanted = '';
  MC.view = null;
  forgetCity();
  cityChanged();
}

import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../records/worlds/zire-vivi/park.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { get, rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { readAfterTaps } from '../../leisure/taps.ts';
import { bestParks } from './parks.ts';
import { PARK, parkChanged, parkOpened } from './state.ts';

/** Milliseconds between checks for changes by guests and visitors. */
const REFRESH_MS = 20_000;

/** Each park has its own reader, so that late answers for the last park are ignored. */
function parkReader(owner: string) {
  const last = createAnswerCache<ParkView>();
  return cachedReader(
    last,
    () => readAfterTaps(() => rpc('empire_park_view', { p_handle: owner })),
    REFRESH_MS,
  );
}

let readPark = parkReader('');
let catalogue: Promise<void> | undefined;

/** Loads the park on screen, and updates it after changes. Guests see the best one. */
export async function pkLoad(force = false) {
  if (!PARK.owner && !verified()) {
    const [best] = await bestParks();
    if (best && !PARK.owner) switchPark(best.owner);
  }
  const load = readPark;
  const [view] = await Promise.all([load(force), loadCatalogue()]);
  if (load === readPark && view !== PARK.view) show(view);
}

export function switchPark(owner: string) {
  readPark = parkReader(owner);
  Object.assign(PARK, { owner, view: null, tool: null, sel: null });
  parkChanged();
}

let requestedAt = 0;

/** Called in every frame. Also waits between requests after a failure. */
export function refreshIfStale() {
  if (Date.now() - requestedAt < REFRESH_MS) return;
  requestedAt = Date.now();
  pkLoad().catch(() => {});
}

function loadCatalogue() {
  catalogue ??= readCatalogue().catch((failure) => {
    catalogue = undefined;
    throw failure;
  });
  return catalogue;
}

async function readCatalogue() {
  const cat = await get<ParkCatalogItem[]>('empire_park_cat?select=*&order=sort');
  Object.assign(PARK, { cat, byCode: new Map(cat.map((entry) => [entry.code, entry])) });
}

function show(view: ParkView) {
  const isOther = !PARK.view;
  const selected = PARK.view?.items.find(({ id }) => id === PARK.sel);
  const stoodThere = mapContents(PARK.view);
  // Includes changes by the player that the server may have refused.
  const wasShown = JSON.stringify(PARK.view);
  PARK.view = view;
  // The server may have numbered the selected object since.
  PARK.sel = view.items.find((item) => selected && isSame(item, selected))?.id ?? null;
  if (mapContents(view) !== stoodThere) parkChanged();
  if (JSON.stringify(view) !== wasShown) refreshScreen('park');
  if (isOther) parkOpened();
}

/** A cache key for what the map shows. The gate has the park's name on it. */
function mapContents(view: ParkView | null) {
  return view && [view.name, ...view.items.map(({ code, x, y, rot }) => [code, x, y, rot].join())].join(' ');
}

export function isSame(one: ParkItem, other: ParkItem) {
  return one.id === other.id || (one.code === other.code && one.x === other.x && one.y === other.y);
}

import type {
  BoardRow,
  CarModel,
  CatalogItem,
  ClanDistrict,
  LevelInfo,
  MeRecord,
  PlotTile,
  TrafficRow,
} from '../../../records/city.ts';
import { plotKey } from '../../../records/plots.ts';
import { cachedReader, createAnswerCache } from '../../core/answer-cache.ts';
import { get, rpc } from '../../core/backend.ts';
import { whenIdle } from '../../core/idle.ts';
import { hasChanged } from '../../core/news/news.ts';
import { signOut, verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { $, el } from '../../shared/elements.ts';
import { withJobs } from '../plots/building-jobs.ts';
import { myKey, v3Mine } from '../plots/identity.ts';
import { zezoDraw, zezoPanel } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { cv, middleOfView, zezoHome } from '../view/camera.ts';
import { type CityRows, readStoredCity, storeCity } from './device-copy.ts';
import { sinceLastVisit } from './last-visit.ts';

const MAX_AGE_MS = 25_000;
export const UNREACHABLE = "Korl Zezo can't be reached right now. Try again in a minute.";

/** Signs that report changes of the player's own record. */
export const PLAYER_CHANGES = ['purse', 'dealings'];

/** The player's own record. It expires soon, as rent keeps growing. */
const ME = createAnswerCache<MeRecord>();
const fetchMe = cachedReader(ME, readMe, 0, { follows: PLAYER_CHANGES, maxAge: 55_000 });

let running: Promise<void> | null = null;
/** The number of forced loads, by which a running load notices a newer one. */
let forcedLoads = 0;

/**
 * Reloads the city, unless that was just done. `force` always reloads, after the current load, so that the player's own
 * change is included. Features load their data at the same time.
 */
export const zezoLoad = slot(async (force = false) => {
  if (force) forcedLoads++;
  while (force && running) await running;
  await zezoLoad0(force);
});

/** The load itself. Never fails: what can't be loaded stays as it was. */
export const zezoLoad0 = slot(async (force = false) => {
  const isFresh = Date.now() - ZEZO.at < MAX_AGE_MS;
  if (running || (isFresh && !force)) return;
  ZEZO.loading = true;
  running = load(force)
    .catch(showUnreachable)
    .finally(() => {
      ZEZO.loading = false;
      running = null;
    });
  await running;
});

/** Reloads what has changed according to the server. The current load may have started too early for that. */
export async function zezoLoadNews() {
  while (running) await running;
  // The first report may be about what was just being loaded.
  if (ZEZO.ready && !['empire_map', ...PLAYER_CHANGES].some(hasChanged)) return;
  ZEZO.at = 0;
  await zezoLoad();
}

/** Reloads the city. If another load is already running, waits for that. */
export async function reloadCity(force = false) {
  await zezoLoad(force);
  while (running) await running;
}

/** Waits until the city is loaded, and returns whether that has succeeded. */
export async function cityReady() {
  if (!ZEZO.ready && !running) await zezoLoad();
  while (!ZEZO.ready && running) await running;
  return ZEZO.ready;
}

/** Runs when the whole city is loaded, before it is shown. Features prepare their data here. */
export const cityLoaded = slot((_traffic: TrafficRow[]) => {});

async function load(force: boolean) {
  const request = forcedLoads;
  const reading = readCity(force);
  const others = Promise.all([readBoard(), readOwn(force), readCarModels(), readTraffic()]);
  if (!ZEZO.ready) {
    showEarly(readStoredCity());
    reading.then(showEarly, () => {});
  }
  const city = await reading;
  const [board, me, carModels, traffic] = await others;
  whenIdle(() => storeCity(city));
  const isStale = forcedLoads > request;
  if (isStale && ZEZO.ready) return;
  applyCity(city);
  // If the empire couldn't be loaded, the next load retries.
  const at = isStale || me.meErr !== null ? 0 : Date.now();
  Object.assign(ZEZO, { ...me, board, carModels, at, ready: true });
  if (ZEZO.me) sinceLastVisit(ZEZO.me);
  cityLoaded(traffic);
  showFirstView();
  zezoPanel();
  zezoDraw();
}

async function readCity(force: boolean): Promise<CityRows> {
  const wasLoaded = ZEZO.ready && ZEZO.items.length > 0;
  const [items, map, dist] = await Promise.all([
    wasLoaded ? ZEZO.items : get<CatalogItem[]>('empire_items?select=*&order=sort'),
    withJobs(get<PlotTile[]>('empire_map?select=*'), force),
    get<ClanDistrict[]>('empire_district_map?select=*'),
  ]);
  return { items, map, dist };
}

/** The first view, if it contained none of the player's plots. */
let guess = '';

/** Starts with the player's own plots. Repeats that after the load, unless the player has moved the map. */
export function showFirstView() {
  if ((ZEZO.cam && view() !== guess) || !cv()?.clientWidth) return;
  zezoHome();
  guess = ZEZO.ready || Object.values(ZEZO.map).some(v3Mine) ? '' : view();
}

function view() {
  const { x = 0, y = 0 } = middleOfView() ?? {};
  return [ZEZO.zoom, Math.round(x), Math.round(y)].join();
}

export const KNOWN_EMPIRES = 200;

function readBoard() {
  const largest = `is_bot=not.is.true&order=value.desc&limit=${KNOWN_EMPIRES}`;
  const rows = get<BoardRow[]>(`empire_board?select=*&${largest}`);
  return rows.catch(() => ZEZO.board);
}

function readCarModels() {
  return ZEZO.carModels ?? get<CarModel[]>('empire_car_models?select=*&order=sort').catch(() => undefined);
}

function readTraffic() {
  return get<TrafficRow[]>('empire_traffic?select=*').catch(() => []);
}

async function readOwn(force: boolean) {
  if (!verified()) return { me: null, meErr: null };
  try {
    return { me: await fetchMe(force), meErr: null };
  } catch (error) {
    const meErr = String((error as Error).message).slice(0, 160);
    // The last record is still valid, unless the player has changed.
    const isValid = ZEZO.me?.handle.toLowerCase() === myKey() && !isSignInOver(meErr);
    return isValid ? {} : { me: null, meErr };
  }
}

export function isSignInOver(failure: string) {
  return /sign_in|jwt|401|expired/i.test(failure);
}

async function readMe() {
  const level = rpc('empire_level_info').catch(() => null);
  return withLevel(await rpc('empire_me'), await level);
}

function withLevel(me: MeRecord, info: LevelInfo | null): MeRecord {
  if (info?.built == null) return me;
  const { built, level, cur, next } = info;
  return { ...me, built: Number(built), level: Number(level) || me.level, cur, next };
}

/** Shows the stored copy, or the first responses, while the rest is still loading. */
function showEarly(city: CityRows | null) {
  if (ZEZO.ready || !city) return;
  try {
    if (!city.map.length) return;
    applyCity(city);
    showFirstView();
    zezoDraw();
  } catch (error) {
    console.error('The first part of the city could not be shown', error);
  }
}

function applyCity({ items, map, dist }: CityRows) {
  ZEZO.items = items;
  ZEZO.byCode = indexBy(items, (item) => item.code);
  ZEZO.map = indexBy(map, (tile) => plotKey(tile.x, tile.y));
  ZEZO.dist = indexBy(dist, (district) => String(district.block));
  ZEZO.land = {};
  ZEZO.rate = {};
}

/** Without a prototype, so that a code like "constructor" finds nothing. */
function indexBy<T>(rows: T[], key: (row: T) => string) {
  const table: Record<string, T> = Object.create(null);
  for (const row of rows) table[key(row)] = row;
  return table;
}

function showUnreachable(error: unknown) {
  console.error('The city could not be read', error);
  if (ZEZO.ready) return;
  $('cpanel')?.replaceChildren(el('p', 'empty', UNREACHABLE));
}

export function install() {
  // Comes first, as features look at `ZEZO.me` when the player signs out.
  signOut.wrap('city', (inner) => (silent) => {
    const hadCity = ZEZO.me;
    ZEZO.me = null;
    inner(silent);
    if (!hadCity) return;
    zezoPanel();
    void zezoLoad(true);
  });
}

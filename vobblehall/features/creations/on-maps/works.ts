import type { HouseDesign } from '../../../../records/city.ts';
import type { StandingDesign, StandingWorks } from '../../../../records/creations/on-maps.ts';
import { readVoxels, vxDec } from '../../../../records/creations/voxels.ts';
import { rpc } from '../../../core/backend.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { cv } from '../../../map/view/camera.ts';
import { repaintSoon } from './repainting.ts';
import { cacheEntry, readCached } from './work-cache.ts';

export interface StandingWork {
  /** The cache key of its pictures. */
  key: string;
  id: number;
  name: string;
  creator: string;
  design: StandingDesign;
}

/** A work on a map, which may not be loaded yet. */
export interface PlacedWork {
  key: string;
  id: number;
  /** Undefined until it is loaded. Null if it no longer exists. */
  work?: StandingWork | null;
  /** Where it was last drawn on a map, in world pixels. Missing if it is needed wherever it is. */
  place?: Plot | undefined;
  askedAt: number;
}

const placed = new Map<string, PlacedWork>();
const missing = new Set<PlacedWork>();

/** Milliseconds until a missing work is requested again. */
const RETRY_DELAY_MS = 30_000;
/** Milliseconds to wait for a response before other works are requested. */
const RESPONSE_TIMEOUT_MS = 5000;
/** Milliseconds of work before yielding to the map. */
const SLICE_MS = 8;
/** The maximum number of works per request. */
const MAX_PER_REQUEST = 40;
/**
 * The maximum distance from the middle of the screen, in screens. 0.5 is its edge; the rest is for when the map moves.
 */
const MAX_DISTANCE = 0.75;

/**
 * Returns the entry of the work on a plot, and requests the work if needed. Works with a `place`, in world pixels, are
 * only loaded near the screen.
 */
export function placedWork(design: HouseDesign, place?: Plot) {
  if (!design.cr) return;
  const key = keyOf(design);
  const entry = placed.get(key) ?? { key, id: design.cr, place, askedAt: 0 };
  if (entry.work !== undefined) return entry;
  placed.set(key, entry);
  missing.add(entry);
  if (place) entry.place &&= place;
  else {
    delete entry.place;
    loadNearby();
  }
  return entry;
}

/** Returns a work if it is loaded, without requesting it. */
export function loadedWork(design: HouseDesign) {
  return placed.get(keyOf(design))?.work;
}

function keyOf({ cr, at = 0 }: HouseDesign) {
  return `${cr}.${at}`;
}

let isLoadingNearby = false;

/** Loads the works around the screen, starting from its middle. Called in every frame, as the map may have moved. */
export async function loadNearby() {
  if (isLoadingNearby || !missing.size) return;
  isLoadingNearby = true;
  for (let near = nearest(); near.length; near = nearest())
    await Promise.race([load(near), new Promise((over) => setTimeout(over, RESPONSE_TIMEOUT_MS))]);
  isLoadingNearby = false;
}

function nearest() {
  const due = Date.now() - RETRY_DELAY_MS;
  const { clientWidth, clientHeight } = cv() ?? {};
  const near = [...missing].flatMap((one) => {
    const away = one.askedAt < due ? awayFrom(one.place, clientWidth, clientHeight) : MAX_DISTANCE;
    return away < MAX_DISTANCE ? { one, away } : [];
  });
  return near
    .sort((one, other) => one.away - other.away)
    .slice(0, MAX_PER_REQUEST)
    .map(({ one }) => one);
}

function awayFrom(place: Plot | undefined, width = 0, height = 0) {
  const { cam, zoom } = ZEZO;
  if (!place) return 0;
  if (!cam || !width || !height) return MAX_DISTANCE;
  const across = (cam.x + place.x * zoom) / width - 0.5;
  const down = (cam.y + place.y * zoom) / height - 0.5;
  return Math.max(Math.abs(across), Math.abs(down));
}

/** Works on chain never change, so cached ones aren't requested again. */
async function load(entries: PlacedWork[]) {
  for (const one of entries) one.askedAt = Date.now();
  const cached = await Promise.all(entries.map(({ key }) => readCached<StandingWork>(key)));
  await decode(cached.flatMap((work) => work ?? []));
  const others = entries.filter((_, index) => !cached[index]);
  if (!others.length) return;
  const answer = await rpc('empire_cr_placed', { p_ids: others.map(({ id }) => id) }).catch(() => null);
  if (!answer) return;
  const works = others.flatMap((one) => {
    const work = workIn(answer, one);
    if (!work) setWork(one, null);
    return work ?? [];
  });
  for (const work of works) void cacheEntry(work.key, work);
  await decode(works);
}

/** Decodes the models in slices, as many at once would block the map. */
async function decode(works: readonly StandingWork[]) {
  let since = performance.now();
  for (const work of works) {
    if ('vox' in work.design) vxDec(work.design.vox);
    const one = placed.get(work.key);
    if (one) setWork(one, work);
    if (performance.now() - since < SLICE_MS) continue;
    await new Promise((rested) => setTimeout(rested));
    since = performance.now();
  }
}

function setWork(one: PlacedWork, work: StandingWork | null) {
  one.work = work;
  missing.delete(one);
  repaintSoon(one);
}

function workIn({ designs, names }: StandingWorks, { key, id }: PlacedWork): StandingWork | undefined {
  const stored = designs[id];
  const vox = stored && 'vox' in stored && readVoxels(stored.vox);
  // Players can save anything, so the model may be invalid.
  const design = vox === null ? undefined : stored;
  return design && { key, id, name: '', creator: '', ...names[id], design };
}

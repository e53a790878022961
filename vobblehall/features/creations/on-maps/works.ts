import type { HouseDesign } from '../../../../records/city.ts';
import type { StandingDesign, StandingWorks } from '../../../../records/creations/on-maps.ts';
import { readVoxels, vxDec } from '../../../../records/creations/voxels.ts';
import { rpc } from '../../../core/backend.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { cv } from '../../../map/view/camera.ts';
import { keep, readKept } from './kept.ts';
import { tellSoon } from './telling.ts';

export interface StandingWork {
  /** Its pictures are kept by it. */
  key: string;
  id: number;
  name: string;
  creator: string;
  design: StandingDesign;
}

/** A work that stands somewhere, of which the page may know no more than that. */
export interface PlacedWork {
  key: string;
  id: number;
  /** Missing until it has come, and null for one that isn't there any more. */
  work?: StandingWork | null;
  /** Where it was last drawn on a map, in world pixels; missing for one that is wanted wherever it stands. */
  place?: Plot | undefined;
  /** When the page last asked for it. */
  askedAt: number;
}

const placed = new Map<string, PlacedWork>();
/** Those that haven't come. */
const missing = new Set<PlacedWork>();

/** Milliseconds until a work is asked for again that didn't come. */
const AGAIN = 30_000;
/** Milliseconds until others are asked for beside those whose answer hangs. */
const PATIENCE = 5000;
/** Milliseconds until the map goes on. */
const SLICE = 8;
/** So many come in one answer. */
const BATCH = 40;
/** From the middle of the screen, in screens: its edge, and a quarter more for whoever moves the map. */
const NEAR = 0.75;

/**
 * What is known of the work that stands on a plot. Whoever draws it on a map tells where, in world pixels: it comes once
 * that is near the screen. Without a place it comes at once.
 */
export function placedWork(design: HouseDesign, place?: Plot) {
  if (!design.cr) return;
  const key = keyOf(design);
  const known = placed.get(key) ?? { key, id: design.cr, place, askedAt: 0 };
  if (known.work !== undefined) return known;
  placed.set(key, known);
  missing.add(known);
  if (place) known.place &&= place;
  else {
    delete known.place;
    bringNear();
  }
  return known;
}

/** A work that has come already, for whoever shows none of it. */
export function knownWork(design: HouseDesign) {
  return placed.get(keyOf(design))?.work;
}

function keyOf({ cr, at = 0 }: HouseDesign) {
  return `${cr}.${at}`;
}

let isBringing = false;

/** Brings the works around the screen, those in its middle first. For every frame, as the player may have moved the map. */
export async function bringNear() {
  if (isBringing || !missing.size) return;
  isBringing = true;
  for (let near = nearest(); near.length; near = nearest())
    await Promise.race([bring(near), new Promise((over) => setTimeout(over, PATIENCE))]);
  isBringing = false;
}

function nearest() {
  const due = Date.now() - AGAIN;
  const { clientWidth, clientHeight } = cv() ?? {};
  const near = [...missing].flatMap((one) => {
    const away = one.askedAt < due ? awayFrom(one.place, clientWidth, clientHeight) : NEAR;
    return away < NEAR ? { one, away } : [];
  });
  return near
    .sort((one, other) => one.away - other.away)
    .slice(0, BATCH)
    .map(({ one }) => one);
}

function awayFrom(place: Plot | undefined, width = 0, height = 0) {
  const { cam, zoom } = ZEZO;
  if (!place) return 0;
  if (!cam || !width || !height) return NEAR;
  const across = (cam.x + place.x * zoom) / width - 0.5;
  const down = (cam.y + place.y * zoom) / height - 0.5;
  return Math.max(Math.abs(across), Math.abs(down));
}

/** On chain a work never changes: what the device has isn't asked for again. */
async function bring(wanted: PlacedWork[]) {
  for (const one of wanted) one.askedAt = Date.now();
  const kept = await Promise.all(wanted.map(({ key }) => readKept<StandingWork>(key)));
  await take(kept.flatMap((work) => work ?? []));
  const others = wanted.filter((_, index) => !kept[index]);
  if (!others.length) return;
  const answer = await rpc('empire_cr_placed', { p_ids: others.map(({ id }) => id) }).catch(() => null);
  if (!answer) return;
  const works = others.flatMap((one) => {
    const work = workIn(answer, one);
    if (!work) know(one, null);
    return work ?? [];
  });
  for (const work of works) void keep(work.key, work);
  await take(works);
}

/** Reading the cells of many models at once would halt the map. */
async function take(works: readonly StandingWork[]) {
  let since = performance.now();
  for (const work of works) {
    if ('vox' in work.design) vxDec(work.design.vox);
    const one = placed.get(work.key);
    if (one) know(one, work);
    if (performance.now() - since < SLICE) continue;
    await new Promise((rested) => setTimeout(rested));
    since = performance.now();
  }
}

function know(one: PlacedWork, work: StandingWork | null) {
  one.work = work;
  missing.delete(one);
  tellSoon(one);
}

function workIn({ designs, names }: StandingWorks, { key, id }: PlacedWork): StandingWork | undefined {
  const given = designs[id];
  const vox = given && 'vox' in given && readVoxels(given.vox);
  // Whatever others have made up, the map draws only what it can.
  const design = vox === null ? undefined : given;
  return design && { key, id, name: '', creator: '', ...names[id], design };
}

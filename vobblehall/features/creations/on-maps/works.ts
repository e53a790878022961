import type { HouseDesign } from '../../../../records/city.ts';
import type { StandingDesign, StandingWorks } from '../../../../records/creations/on-maps.ts';
import { readVoxels, vxDec } from '../../../../records/creations/voxels.ts';
import { rpc } from '../../../core/backend.ts';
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

/** Works on the maps that the page knows, or null for one that isn't there any more, and when it last asked for each. */
export const CRP = {
  d: new Map<string, StandingWork | null>(),
  at: new Map<string, number>(),
};

/** Milliseconds until a work is asked for again that didn't come. */
const AGAIN = 30_000;
/** Milliseconds until the map goes on. */
const SLICE = 8;
/** So many come in one answer. */
const BATCH = 40;

let wanted = new Map<string, number>();

/** The work that stands on a plot; nothing until it is known, and null where it is gone. */
export function workOn({ cr, at = 0 }: HouseDesign) {
  if (!cr) return null;
  const key = `${cr}.${at}`;
  const known = CRP.d.get(key);
  if (known === undefined && Date.now() - (CRP.at.get(key) ?? 0) > AGAIN) want(key, cr);
  return known;
}

function want(key: string, id: number) {
  CRP.at.set(key, Date.now());
  if (!wanted.size) setTimeout(readWanted);
  wanted.set(key, id);
}

/** On chain a work never changes: what the device has isn't asked for again. */
async function readWanted() {
  const all = [...wanted];
  wanted = new Map();
  const kept = await Promise.all(all.map(([key]) => readKept<StandingWork>(key)));
  const here = kept.flatMap((work) => work ?? []);
  if (here.length) await take(here);
  const missing = all.filter((_, index) => !kept[index]);
  for (let from = 0; from < missing.length; from += BATCH) void ask(missing.slice(from, from + BATCH));
}

async function ask(batch: [key: string, id: number][]) {
  const answer = await rpc('empire_cr_placed', { p_ids: batch.map(([, id]) => id) }).catch(() => null);
  if (!answer) return;
  const works = batch.flatMap(([key, id]) => workIn(answer, key, id) ?? []);
  for (const [key, id] of batch) if (!answer.designs[id]) CRP.d.set(key, null);
  for (const work of works) void keep(work.key, work);
  await take(works);
}

/** Reading the cells of many models at once would halt the map. */
async function take(works: readonly StandingWork[]) {
  let since = performance.now();
  for (const work of works) {
    if ('vox' in work.design) vxDec(work.design.vox);
    CRP.d.set(work.key, work);
    if (performance.now() - since < SLICE) continue;
    await new Promise((rested) => setTimeout(rested));
    since = performance.now();
  }
  tellSoon();
}

function workIn({ designs, names }: StandingWorks, key: string, id: number): StandingWork | undefined {
  const given = designs[id];
  const vox = given && 'vox' in given && readVoxels(given.vox);
  // Whatever others have made up, the map draws only what it can.
  const design = vox === null ? undefined : given;
  return design && { key, id, name: '', creator: '', ...names[id], design };
}

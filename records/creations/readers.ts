import { readAnimation } from './animations.ts';
import { readArt } from './art.ts';
import { crCat } from './categories.ts';
import { readSkin } from './clothes.ts';
import type { CreationData, WorkKind } from './creation.ts';
import { readHouseWork } from './houses.ts';
import { readPet } from './pets.ts';
import { PICTURES, readPicture } from './pictures.ts';
import { RENDERS, readRender } from './renders.ts';
import { readRide } from './rides.ts';
import { readSign } from './signs.ts';
import { readTune } from './tunes.ts';
import { readUploadedRender } from './uploaded-renders.ts';

/** Picks the fields of a work's data from untrusted input. Returns null if it is invalid. */
type Reader = (input: Record<string, unknown>) => CreationData | null;

/** By category, shared by the page and the server. Works of other categories can't be saved. */
const READERS = new Map<string, Reader>([
  ['house', readHouseWork],
  ['blueprint', readHouseWork],
  ['art', readArt],
  ...PICTURES.map((cat): [string, Reader] => [cat, readPicture]),
  ['render', readUploadedRender],
  ['pet', readPet],
  ['vehicle', readRide],
  ['sign', readSign],
  ['skin', readSkin],
  ['music', readTune],
  ['anim', readAnimation],
  ...RENDERS.map((cat): [string, Reader] => [cat, readRender]),
]);

export function readWork(kind: WorkKind, input: unknown) {
  const data = Object(input) as Record<string, unknown>;
  return READERS.get(crCat({ kind, data }))?.(data) ?? null;
}

/** Fields that cards show, besides the picture. */
const ON_CARD = ['cat', 'sub', 'studio', 'bp', 'fn', 'fp', 'draw', 'mus', 'anim'];

export function forCard(data: CreationData): CreationData {
  return Object.fromEntries(Object.entries(data).filter(([name]) => ON_CARD.includes(name)));
}

/*
 * Gathers everything that stands still in the village into one list sorted by depth, and keeps
 * that list until the map is turned or the cache is cleared. Trees, fences, homes, crops and decor
 * come from their own modules, while features, details, stalls and lanterns become objects here.
 * Each of these gets a closure that draws it later, so what depends on loaded pictures or on the
 * evening light is decided at drawing time and not when the list is built.
 */
import { type Feature, villageFeatures } from '../../../../../records/worlds/village/land.ts';
import type { Cell } from '../../../../../records/worlds/village/layout.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { hasPicture, spr } from '../../../../map/pictures/sprite-drawing.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { mRot } from '../../../../map/view/turns.ts';
import { byDepth } from '../../rotatable-grid.ts';
import { lanterns } from '../land/lanterns.ts';
import { drawFacing, objectAt } from '../places.ts';
import { VILLAGE } from '../state.ts';
import { cropThings } from './crops.ts';
import { decorThings } from './decor.ts';
import { homeThings } from './homes.ts';
import { pastureFences } from './pastures.ts';
import { treeThings } from './woods.ts';

/** Each market stall has its own goods. */
const STALLS = ['mk_farmer', 'mk_baker', 'mk_florist', 'mk_grocer', 'mk_fisher', 'mk_chef'];

/** Small objects, with their rotation in quarters. */
const DETAILS: readonly (readonly [code: string, u: number, v: number, quarters?: number])[] = [
  ['k_scarecrow', 36, 6],
  ['k_scarecrow', 12, 22],
  ['k_scarecrow', 53, 29],
  ['k_scarecrow', 8, 53],
  ['k_hives', 45, 55],
  ['k_hives', 47, 57, 1],
  ['k_hives', 27, 12.4],
  ['k_laundry', 51, 39.2],
  ['k_laundry', 37.4, 57, 1],
  ['k_laundry', 47, 39, 1],
  ...[9, 10, 11, 12, 13, 14, 15, 16].flatMap((v) => [
    ['k_wfence', 48.5, v, 1] as const,
    ['k_wfence', 59.4, v, 1] as const,
  ]),
];

/** The scale of mills. */
export const MILLS = 1.4;
/** Buildings that are drawn larger than their sprites. */
const SPRITE_SCALES = new Map([
  ['v_church', 1.6],
  ['v_barn', 1.5],
  ['v_cottage', 1.45],
  ['v_well', 1.15],
  ['v_windmill', MILLS],
  ['k_windpump', MILLS],
  ['k_stable', 1.45],
  ['k_coop', 1.3],
  ['k_silo', 1.3],
  ['k_bakery', 1.5],
  ['k_flowershop', 1.4],
  ['k_thatched', 1.5],
  ['k_fountain', 1.2],
  ['v_dock', 1.5],
]);

/**
 * Holds the list for one rotation only, so turning the map and turning it back builds it twice.
 */
let cached: { turn: number; things: readonly StaticObject[] } | undefined;

export function vStatic() {
  const turn = mRot(VILLAGE);
  // Depth depends on the rotation, so a turn needs a new order. Sorting in place is fine here, as
  // `collect` returns a fresh array. The sort is stable: objects that compare as equal keep their
  // order from `collect`.
  if (cached?.turn !== turn) cached = { turn, things: collect().sort(byDepth) };
  return cached.things;
}

/** Call this when homes or gardens have changed. */
export function clearStanding() {
  cached = undefined;
}

function collect() {
  // Counts stalls only, so goods are dealt out in the order of the features. With six kinds, the
  // seventh stall starts again with the first.
  let stall = 0;
  const features = villageFeatures().map((feature) =>
    feature.code === 'v_stall'
      ? stallAt(feature, STALLS[stall++ % STALLS.length] as string)
      : featureAt(feature),
  );
  const details = DETAILS.map(([code, u, v, quarters = 0]) => pictureAt(code, [u, v], quarters));
  return [
    ...treeThings(),
    ...pastureFences(),
    ...features,
    ...details,
    ...homeThings(),
    ...cropThings(),
    ...decorThings(),
    ...lanterns.map(lanternAt),
  ];
}

/**
 * Codes without an entry in `SPRITE_SCALES` pass undefined as their scale.
 */
function pictureAt(code: string, cell: Cell, quarters: number) {
  const draw = (surface: Surface, x: number, y: number) =>
    drawFacing(surface, code, x, y, quarters, SPRITE_SCALES.get(code));
  return objectAt(cell, draw, { nearer: 0.1, tall: 110, answers: true });
}

function featureAt({ code, u, v, isMirrored }: Feature) {
  // A mirrored feature is drawn as one turned by a quarter.
  return pictureAt(code, [u, v], Number(isMirrored));
}

function stallAt({ u, v, isMirrored }: Feature, code: string) {
  const draw = (surface: Surface, x: number, y: number) =>
    drawFacing(surface, hasPicture(code) ? code : 'v_stall', x, y, Number(isMirrored));
  return objectAt([u, v], draw, { nearer: 0.1, answers: true });
}

function lanternAt(cell: Cell) {
  const draw = (surface: Surface, x: number, y: number) => {
    spr(surface, 'k_lantern', x, y);
    // The light is read at each drawing because the cached list outlives the change from day to
    // evening. The glow has half the strength of the lamplight and sits 16 pixels above the
    // lantern's foot.
    if (lamplight()) shine(surface, glowImg(255, 200, 120), 0.5 * lamplight(), x, y - 16, 34, 30);
  };
  return objectAt(cell, draw, { tall: 40 });
}

import { keyOf } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { drawTurned } from '../../../../map/buildings/buildings.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { litc, type Rgb } from '../../../../map/light/colours.ts';
import { bar, line, type Surface } from '../../../../map/shapes/paint.ts';
import { mRot } from '../../../../map/view/turns.ts';
import { byDepth, type Cell } from '../../rotatable-grid.ts';
import { drawEntry, drawLantern } from '../drawing.ts';
import { lanterns } from '../land/lanterns.ts';
import { type Built, builtOf, facingOf, middleOf, objectAt, pkP } from '../places.ts';
import { staticRides, tappableRides } from '../rides/rides.ts';
import { ZIRE_VIVI } from '../state.ts';
import { fencePieces } from './fence.ts';
import { gateThings } from './gate.ts';
import { wildTrees } from './woods.ts';

const SIDES: readonly Cell[] = [
  [0, 1],
  [1, 0],
  [0, -1],
  [-1, 0],
];
const ROPE: Rgb = [196, 52, 52];
const POST: Rgb = [236, 190, 84];

let cached: { turn: number; things: readonly StaticObject[] } | undefined;

export function standingInPark() {
  const turn = mRot(ZIRE_VIVI);
  if (cached?.turn !== turn) cached = { turn, things: collect().sort(byDepth) };
  return cached.things;
}

/** Also includes moving objects, as players can tap them. */
export function standing() {
  const flags = builtOf('decor').filter(isWaving);
  return [...standingInPark(), ...tappableRides(), ...flags.map((built) => pictureOf(built, new Set()))];
}

function isWaving({ item }: Built) {
  return item.code === 'p_flags';
}

/** Call this when something was built or removed, or when pictures have arrived. */
export function clearStanding() {
  cached = undefined;
}

function collect() {
  const paths = new Set(builtOf('path').map(({ item }) => keyOf(item.x, item.y)));
  return [
    ...wildTrees(),
    ...fencePieces(),
    ...gateThings(),
    ...lanterns().map(lanternAt),
    ...staticRides(),
    ...[...builtOf('stall'), ...builtOf('decor')]
      .filter((built) => !isWaving(built))
      .map((built) => pictureOf(built, paths)),
    ...builtOf('path').flatMap((built) => ropesOf(built, paths)),
  ];
}

function lanternAt(cell: Cell) {
  return objectAt(cell, drawLantern, { tall: 40 });
}

function pictureOf(built: Built, paths: ReadonlySet<string>): StaticObject {
  const isMirrored = (looksRight(built, paths) ? 1 : 0) !== built.item.rot;
  const draw = (surface: Surface, x: number, y: number) =>
    drawTurned(surface, x, Number(isMirrored), () => drawEntry(surface, built.entry, x, y));
  const wide = 40 * Math.max(built.entry.w, built.entry.h);
  return objectAt(middleOf(built), draw, { wide, tall: 60 + wide, answers: true });
}

/** Whether it faces down to the right, towards its path. Pictures face down to the left. */
function looksRight({ item: { x, y } }: Built, paths: ReadonlySet<string>) {
  const open = SIDES.filter(([du, dv]) => paths.has(keyOf(x + du, y + dv)));
  const facings = open.map(([du, dv]) => facingOf(du, dv));
  return !facings.includes('pz') && (facings.includes('px') || facings[0] === 'nx');
}

function ropesOf({ item: { code, x, y } }: Built, paths: ReadonlySet<string>): StaticObject[] {
  if (code !== 'path_queue') return [];
  const open = SIDES.filter(([du, dv]) => !paths.has(keyOf(x + du, y + dv)));
  return open.map(([du, dv]) => {
    const middle: Cell = [x + 0.42 * du, y + 0.42 * dv];
    const ends = [-0.46, 0.46].map((end) => pkP(middle[0] + end * dv, middle[1] + end * du));
    const draw = (surface: Surface) => {
      const [[x0, y0], [x1, y1]] = ends as [Cell, Cell];
      line(surface, litc(ROPE, 1), 1.1, [x0, y0 - 8], [(x0 + x1) / 2, (y0 + y1) / 2 - 6], [x1, y1 - 8]);
      for (const [left, foot] of [
        [x0, y0],
        [x1, y1],
      ] as const)
        bar(surface, litc(POST, 1), left - 0.7, foot - 9, 1.4, 9.4);
    };
    return objectAt(middle, draw, { wide: 20, tall: 14 });
  });
}

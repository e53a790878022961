import { XMARK, XN, type XSpot, xGround } from '../../../../../records/worlds/far-maps/layout.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { litc } from '../../../../map/light/colours.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { gNoise, hsh } from '../../../../map/plots/hash.ts';
import { line, type Surface } from '../../../../map/shapes/paint.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { haze } from '../haze.ts';
import { objectAt, xP } from '../places.ts';
import { xOwn } from '../state.ts';
import { lampPlaces } from '../streets.ts';
import { CABLE_SIDE, CABLE_UP, PYLONS } from './lift-line.ts';
import { mountains } from './mountains.ts';
import { HELIPAD, HUTS, LAKE, VALLEY_ROAD } from './places.ts';

/** Cells of woods beyond each edge of the map, which fill any view. */
const WOODS_WIDTH = 64;

/** Objects that are always there, whatever players build. */
export function scenery(): StaticObject[] {
  const mist = haze((alpha) => litc([222, 234, 250], 1, 0.8 * alpha));
  return [...mountains(), ...woods(), ...forests(), ...lamps(), ...sights(), mist];
}

function picture(code: string, at: Cell, size = 1, more = {}) {
  const draw = (surface: Surface, x: number, y: number) => {
    if (!spr(surface, code, x, y, size) && code.startsWith('snow_pine')) tree(surface, x, y, 0, size);
  };
  return objectAt(at, draw, { wide: 90, tall: 90, ...more });
}

/** Single trees on free land and between the ski runs, where they hide nothing. */
function woods() {
  return Array.from({ length: XN * XN }, (_, index): Cell => [index % XN, Math.floor(index / XN)]).flatMap(
    ([u, v]) => {
      const h = hsh(u + 1000, v + 7);
      const kind = xGround('snow', u, v);
      const isEdge = kind === 'slope' && (u < 4 || u > 33);
      const density = isEdge ? 420 : kind === 'f' ? (gNoise(0.9 * u, 0.9 * v) > 0.42 ? 720 : 240) : 0;
      if (h >= density || hidesSomething(u, v) || isOpenLand(u, v)) return [];
      const at: Cell = [u + ((h % 30) - 15) / 60, v + ((h % 17) - 8) / 40];
      return [picture(`snow_pine_${h % 4}`, at, 0.82 + 0.07 * (h % 5))];
    },
  );
}

function hidesSomething(u: number, v: number) {
  return [0, 1, 2].some((back) => 'Lr'.includes(xGround('snow', u - back, v - back)));
}

/** Keeps trees away from the lake, the helipad, the huts and the road. */
function isOpenLand(u: number, v: number) {
  const places = [
    [LAKE.u, LAKE.v, 5.2],
    [HELIPAD.u, HELIPAD.v, 3.2],
    ...HUTS.map(([a, b]) => [a, b, 1.9]),
  ] as const;
  return Math.abs(u - VALLEY_ROAD) < 1.5 || places.some(([a, b, away]) => Math.hypot(u - a, v - b) < away);
}

function forests() {
  const groups: StaticObject[] = [];
  for (let u = -WOODS_WIDTH; u < XN + WOODS_WIDTH; u += 1.6)
    for (let v = -WOODS_WIDTH; v < XN + WOODS_WIDTH; v += 1.6) {
      const h = hsh(Math.round(10 * u), Math.round(10 * v));
      const isInside = Math.min(u, v) > -0.8 && Math.max(u, v) < XN;
      const isBehind = u + v < Math.min(Math.abs(u - v), 52) - 9;
      const isThick = gNoise(0.4 * u + 90, 0.4 * v + 40) > 0.4;
      if (isInside || isBehind || h > (isThick ? 780 : 130) || Math.abs(u - VALLEY_ROAD) < 1.4) continue;
      const at: Cell = [u + (h % 40) / 40, v + (h % 23) / 23];
      groups.push(picture(h % 29 ? `snow_pine_${h % 4}` : 'snow_rock', at, 0.9 + 0.1 * (h % 5)));
    }
  return groups;
}

function lamps() {
  const { onColumns, onRows } = lampPlaces(0.42);
  return [...onColumns, ...onRows].map((at) => picture('snow_lamp', at, 0.85));
}

function sights() {
  const gates = [6, 15, 24].flatMap((u) =>
    Array.from({ length: 6 }, (_, gate) =>
      picture(`ski_gate_${gate % 2}`, [u + (gate % 2 ? 0.32 : -0.32), 2.6 + 1.45 * gate], 0.9),
    ),
  );
  return [
    ...gates,
    ...HUTS.map((at) => picture('snow_hut', at, 1.25, { tall: 130, wide: 120 })),
    picture('snow_pad', [HELIPAD.u, HELIPAD.v], 1, { tall: 130, wide: 140, nearer: -2.5 }),
    ...SNOWMEN.map((at) => picture('snowman', at, 0.8)),
  ];
}

const SNOWMEN: readonly Cell[] = [
  [31.6, 15.4],
  [3.2, 20.6],
  [20.4, 34.6],
  [32.4, 23.8],
];

export function lifts() {
  return XMARK.snow.flatMap((lift) => (xOwn('snow', lift.slot) ? runningLift(lift) : []));
}

function runningLift({ u0, v0, dv }: XSpot) {
  const u = u0 + 0.5;
  const [summit, valley] = [v0, v0 + dv - 1];
  const cables = (surface: Surface) => {
    for (const side of [-CABLE_SIDE, CABLE_SIDE]) {
      const [[x0, y0], [x1, y1]] = [xP(u + side, summit + 0.4), xP(u + side, valley - 0.4)];
      line(surface, '#3a4152', 1.1, [x0, y0 - CABLE_UP], [x1, y1 - CABLE_UP]);
    }
  };
  const part = (code: string, v: number) => picture(code, [u, v], 1, { answers: true });
  return [
    part('lift_summit', summit),
    objectAt([u, summit + 0.1], cables, { wide: 340, tall: 60 }),
    ...PYLONS.map((share) => part('lift_pylon', summit + share * (valley - summit))),
    part('lift_valley', valley),
  ];
}

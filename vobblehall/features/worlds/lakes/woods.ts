import { CENTRE, isCentre, LN, LNU, LO, lkGround, lotAt } from '../../../../records/worlds/lakes/layout.ts';
import type { StaticObject } from '../../../map/buildings/static-objects.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { gNoise, hsh } from '../../../map/plots/hash.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { tree } from '../../../map/shapes/trees.ts';
import { lkP } from './places.ts';

/** In the park and beside the lake. */
const PROPS: [code: string, u: number, v: number, scale?: number][] = [
  ['fk_d_bench_0', 24, 20],
  ['fk_d_bench_3', 42, 41],
  ['fk_d_bench_1', 33, 45],
  ['fk_d_gazebo', 22, 42],
  ['fk_fountain', 42, 21, 1.3],
  ['fk_flowers', 40, 21],
  ['fk_flowers', 42, 23],
  ['fk_flowers', 21, 20],
  ['fk_d_playground_3', 20, 24],
  ['plane_px', 5.5, 45.4, 4],
];

/** The building in the park. It is drawn larger than in the main city, like the houses here. */
export const CENTRE_CODE = 'buildercentre';
/** The plot that a tap on it selects. */
export const CENTRE_PLOT = { x: LO + CENTRE.u, y: LO + CENTRE.v };
const CENTRE_SCALE = 1.7;

/** In world pixels. */
export const TALLEST_TREE = 130;

function picture(code: string, u: number, v: number, scale = 1): StaticObject {
  const [x, y] = lkP(u, v);
  const draw = (surface: Surface) => {
    if (!spr(surface, code, x, y, scale) && code.includes('t_')) tree(surface, x, y, 0, 2.4);
  };
  return { depth: u + v, x, y, wide: 70 * scale, tall: TALLEST_TREE * scale, draw };
}

/** Whether a tree would hide a house or a road. */
function hidesSomething(u: number, v: number) {
  return [0, 1, 2, 3, 4].some((back) => {
    const [behindU, behindV] = [u - back, v - back];
    return (
      lotAt(behindU, behindV) ||
      isCentre(behindU, behindV) ||
      (back < 4 && 'rd'.includes(lkGround(behindU, behindV)))
    );
  });
}

/** The height of its sign, in world pixels. */
export function centreHeight() {
  return CENTRE_SCALE * (IH.get(CENTRE_CODE) ?? 0) + 20;
}

function builderCentre(): StaticObject {
  const { u, v, reach } = CENTRE;
  const [x, y] = lkP(u, v);
  const draw = (surface: Surface) => spr(surface, CENTRE_CODE, x, y, CENTRE_SCALE);
  return { depth: u + v + reach, x, y, wide: 170, tall: 200, plot: CENTRE_PLOT, draw };
}

function treeAt(u: number, v: number): StaticObject[] {
  const kind = lkGround(u, v);
  const h = hsh(u + 900, v + 300);
  const density = kind === 'f' ? (gNoise(1.3 * u + 7, 1.3 * v) > 0.45 ? 620 : 170) : kind === 'p' ? 90 : 0;
  if (h >= density || hidesSomething(u, v)) return [];
  const [aside, down] = [(h % 30) / 100 - 0.15, (h % 17) / 100 - 0.08];
  const code = ['fk_t_pine', 'fk_t_round', 'fk_tree', 'fk_t_round'][h % 4] as string;
  return [picture(code, u + aside, v + down, 0.85 + (h % 6) * 0.05)];
}

let still: StaticObject[] | undefined;

/** Woods and the park, which never change. */
export function lkStatic() {
  still ??= [
    ...Array.from({ length: LNU * LN }, (_, cell) => treeAt(cell % LNU, Math.floor(cell / LNU))).flat(),
    ...PROPS.map((prop) => picture(...prop)),
    ...lamps(),
    builderCentre(),
  ];
  return still;
}

const HILLS = [54, 66, 78, 90, 102, 114];

/** Along the inner side of the ring road, and beside the roads of the hills. */
export const LAMPS: readonly (readonly [u: number, v: number])[] = [
  ...[18, 25, 38, 45].flatMap(
    (place) =>
      [
        [place, 15.2],
        [place, 47.8],
        [15.2, place],
        [47.8, place],
      ] as const,
  ),
  ...HILLS.flatMap(
    (u) =>
      [
        [u, 15.2],
        [u, 47.8],
      ] as const,
  ),
];

function lamps() {
  return LAMPS.map(([u, v]) => picture('fk_lamp', u, v));
}

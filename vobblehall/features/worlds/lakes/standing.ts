import { storeysOf } from '../../../../records/lakes/house-design.ts';
import {
  type LakesLot,
  LN,
  LNU,
  LOTS,
  LS,
  lkGround,
  lkLot,
  lotAt,
} from '../../../../records/lakes/layout.ts';
import { attemptEach } from '../../../map/pictures/attempt.ts';
import type { Part } from '../../../map/pictures/painted-squares.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { gNoise, hsh } from '../../../map/plots/hash.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import { tree } from '../../../map/shapes/trees.ts';
import { ZEZO } from '../../../map/state.ts';
import { STOREY } from '../../houses/drawing/grid.ts';
import { lkHouse } from '../../houses/drawing/house.ts';
import { lkP } from './places.ts';
import { canBuild, LK, lkData, lkSelected, looked } from './state.ts';

/** From here on houses are open, so that everybody can look into their rooms. */
export const OPEN = 1.25;

interface Standing {
  near: number;
  x: number;
  y: number;
  /** How far it reaches around its place, in world pixels. */
  wide: number;
  tall: number;
  draw(surface: Surface): void;
}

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

function picture(code: string, u: number, v: number, scale = 1): Standing {
  const [x, y] = lkP(u, v);
  const draw = (surface: Surface) => {
    if (!spr(surface, code, x, y, scale) && code.includes('t_')) tree(surface, x, y, 0, 2.4);
  };
  return { near: u + v, x, y, wide: 70 * scale, tall: 130 * scale, draw };
}

/** Trees hide no house, and nothing of the roads. */
function hidesSomething(u: number, v: number) {
  return [1, 2, 3, 4].some(
    (back) => lotAt(u - back, v - back) || (back < 4 && 'rd'.includes(lkGround(u - back, v - back))),
  );
}

function treeAt(u: number, v: number): Standing[] {
  const kind = lkGround(u, v);
  const h = hsh(u + 900, v + 300);
  const density = kind === 'f' ? (gNoise(1.3 * u + 7, 1.3 * v) > 0.45 ? 620 : 170) : kind === 'p' ? 90 : 0;
  if (h >= density || hidesSomething(u, v)) return [];
  const [aside, down] = [(h % 30) / 100 - 0.15, (h % 17) / 100 - 0.08];
  const code = ['fk_t_pine', 'fk_t_round', 'fk_tree', 'fk_t_round'][h % 4] as string;
  return [picture(code, u + aside, v + down, 0.85 + (h % 6) * 0.05)];
}

let still: Standing[] | undefined;

/** Woods and what the park has, which stay as they are. */
function lkStatic() {
  still ??= [
    ...Array.from({ length: LNU * LN }, (_, cell) => treeAt(cell % LNU, Math.floor(cell / LNU))).flat(),
    ...PROPS.map((prop) => picture(...prop)),
    ...lamps(),
  ];
  return still;
}

/** Along the inner side of the ring road. */
function lamps() {
  const along = [18, 25, 38, 45];
  return along.flatMap((place) => [
    picture('fk_lamp', place, 15.2),
    picture('fk_lamp', place, 47.8),
    picture('fk_lamp', 15.2, place),
    picture('fk_lamp', 47.8, place),
  ]);
}

function lotThings(lot: LakesLot, isOpen: boolean): Standing[] {
  const { id, u0, v0 } = lot;
  const state = lkData(id);
  const [x, y] = lkP(u0 + LS / 2 - 0.5, v0 + LS / 2 - 0.5);
  const [cornerX, cornerY] = lkP(u0 - 0.5, v0 - 0.5);
  const near = u0 + v0 + LS - 1;
  if (!state) return LK.d && canBuild() ? [saleSign(lot)] : [];
  const { design } = state;
  if (!design) return [];
  const storey = lkSelected()?.id === id ? looked.storey : 0;
  const draw = (surface: Surface) => {
    surface.save();
    surface.translate(cornerX, cornerY);
    lkHouse(surface, design, isOpen ? storey : undefined);
    surface.restore();
  };
  return [{ near, x, y, wide: 400, tall: 300 + STOREY * storeysOf(design).length, draw }];
}

/** A board beside the road. */
function saleSign({ u0, v0, face }: LakesLot): Standing {
  const [u, v] =
    face === 'e' ? [u0 + LS - 0.8, v0 + 3] : face === 's' ? [u0 + 3, v0 + LS - 0.8] : [u0 + 3, v0 + 0.4];
  const [x, y] = lkP(u, v);
  const draw = (surface: Surface) => {
    spot(surface, 'rgba(10,30,5,.2)', x + 6, y + 1, 44, 8);
    for (const post of [-34, 30]) bar(surface, '#8a5f38', x + post, y - 40, 5, 41);
    bar(surface, '#b3272d', x - 44, y - 66, 88, 34);
    bar(surface, '#fffaf0', x - 41, y - 63, 82, 28);
    surface.fillStyle = '#b3272d';
    surface.font = '800 14px "DM Sans", sans-serif';
    surface.textAlign = 'center';
    surface.fillText('FOR SALE', x, y - 44);
  };
  return { near: u + v, x, y, wide: 50, tall: 80, draw };
}

/** Paints houses, gardens and woods, from back to front. */
export function paintStanding(
  surface: Surface,
  { left, top, right, bottom }: Part,
  isOpen = ZEZO.zoom >= OPEN,
) {
  const seen = [...lkStatic(), ...LOTS.flatMap((lot) => lotThings(lot, isOpen))]
    .filter(
      ({ x, y, wide, tall }) => x + wide > left && x - wide < right && y + wide > top && y - tall < bottom,
    )
    .sort((one, other) => one.near - other.near);
  attemptEach(surface, 'something at Korl Lakes', seen, ({ draw }) => draw(surface));
}

/** Where the name of whoever lives there stands. */
export function aboveHouse(id: number) {
  const lot = lkLot(id);
  const design = lkData(id)?.design;
  if (!lot || !design) return;
  const [x, y] = lkP(lot.u0 + LS / 2 - 0.5, lot.v0 + LS / 2 - 0.5);
  const height = ZEZO.zoom >= OPEN ? 90 : STOREY * storeysOf(design).length + 70;
  return { x, y: y - height };
}

import { keyOf, PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { pkIsPath } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { builtOf, onGround, pkP, pkR } from '../places.ts';
import { STYLES } from './stones.ts';

interface Stone {
  /** Its position after the map's rotation. */
  a: number;
  b: number;
  style: string;
  /** Whether each corner is round, clockwise from the top left. Only corners without a neighbour are. */
  round: readonly boolean[];
}

/** The scale from which single stones are visible. */
const STONES_FROM_SCALE = 0.5;
/** The paving in front of the gate, which paths connect to. */
const GATE_PAVING = [22, 23, 24, 25].map((u) => [u, PARK_SIDE] as const);
const EDGES = [
  [0.12, 'rgba(52,74,22,.26)'],
  [0.05, '#f1e6cd'],
  [0.015, 'rgba(96,70,36,.5)'],
] as const;

/** Marks the ground of rides until their sprites are loaded. */
export function drawRideGrounds(surface: Surface) {
  for (const [less, colour] of [
    [0.05, '#efe0c2'],
    [0.12, '#8fc35c'],
  ] as const) {
    onGround(surface, () => {
      surface.beginPath();
      for (const { item, entry } of builtOf('ride')) {
        const corners = [pkR(item.x, item.y), pkR(item.x + entry.w - 1, item.y + entry.h - 1)];
        const [a, b] = [0, 1].map((axis) => Math.min(...corners.map((corner) => corner[axis as 0 | 1])));
        const [toA, toB] = [0, 1].map((axis) => Math.max(...corners.map((corner) => corner[axis as 0 | 1])));
        if (a === undefined || b === undefined || toA === undefined || toB === undefined) continue;
        surface.roundRect(
          a - 0.5 + less,
          b - 0.5 + less,
          toA - a + 1 - 2 * less,
          toB - b + 1 - 2 * less,
          0.5 - less,
        );
      }
    });
    surface.fillStyle = colour;
    surface.fill();
  }
}

export function drawPaths(surface: Surface, part: Bounds) {
  const stones = stonesIn(part);
  for (const [wider, colour] of EDGES) {
    traceStones(surface, stones, wider);
    surface.fillStyle = colour;
    surface.fill();
  }
  for (const [style, [colour, draw]] of STYLES) {
    const own = stones.filter((stone) => stone.style === style);
    if (!own.length) continue;
    traceStones(surface, own, -0.02);
    surface.fillStyle = colour;
    surface.fill();
    if (surface.getTransform().a < STONES_FROM_SCALE) continue;
    onGround(surface, () => {
      for (const { a, b } of own) draw(surface, a, b);
    });
  }
  traceStones(surface, stones, 0);
  surface.fillStyle = CUR.w === 'snow' ? 'rgba(242,247,255,.62)' : mkTex().pave;
  surface.globalAlpha = CUR.w === 'snow' ? 1 : 0.08;
  surface.fill();
  surface.globalAlpha = 1;
}

function traceStones(surface: Surface, stones: readonly Stone[], wider: number) {
  onGround(surface, () => {
    surface.beginPath();
    for (const { a, b, round } of stones) {
      const corners = round.map((isRound) => (isRound ? 0.24 + wider : 0));
      // Overlaps the next cell, so that there is no gap.
      const grown = Math.max(wider, 0.004);
      surface.roundRect(a - 0.5 - grown, b - 0.5 - grown, 1 + 2 * grown, 1 + 2 * grown, corners);
    }
  });
}

function stonesIn({ left, top, right, bottom }: Bounds): Stone[] {
  const styles = new Map(
    builtOf('path').map(({ item }) => [keyOf(item.x, item.y), pkIsPath(item.code) ? item.code : 'path']),
  );
  const paved = new Set([...styles.keys(), ...GATE_PAVING.map(([u, v]) => keyOf(u, v))]);
  const sides = [
    [1, 0],
    [0, 1],
    [-1, 0],
    [0, -1],
  ] as const;
  for (const { item } of builtOf('stall')) {
    const neighbour = sides.map(([du, dv]) => styles.get(keyOf(item.x + du, item.y + dv))).find(Boolean);
    if (neighbour) paved.add(keyOf(item.x, item.y));
  }
  const stalls = builtOf('stall').flatMap(({ item: { x, y } }) => {
    const style = sides.map(([du, dv]) => styles.get(keyOf(x + du, y + dv))).find(Boolean);
    return style ? [[keyOf(x, y), style] as const] : [];
  });
  return [...styles, ...stalls].flatMap(([key, style]) => {
    const [u, v] = key.split(',').map(Number) as [number, number];
    const [x, y] = pkP(u, v);
    if (x < left - TW || x > right + TW || y < top - TH || y > bottom + TH) return [];
    const [a, b] = pkR(u, v);
    const joins = sides.map(([du, dv]) => {
      const [toA, toB] = pkR(u + du, v + dv);
      return paved.has(keyOf(u + du, v + dv)) ? `${toA - a},${toB - b}` : '';
    });
    const isOpen = (da: number, db: number) => !joins.includes(`${da},0`) && !joins.includes(`0,${db}`);
    return [{ a, b, style, round: [isOpen(-1, -1), isOpen(1, -1), isOpen(1, 1), isOpen(-1, 1)] }];
  });
}

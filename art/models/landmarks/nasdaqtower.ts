import { curtainWall } from '../../kit/facades.ts';
import { DARK, type Material, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, vent } from '../../kit/rooftop.ts';
import { frontGardens, square } from '../../kit/square.ts';
import { onWalls, steps, WARM_LIGHT } from '../../kit/walls.ts';

const UP = material('#35c07a', { gloss: 0.4, glow: '#1fe08a', strength: 1 });
const DOWN = material('#e2503f', { gloss: 0.4, glow: '#ff4a36', strength: 1 });
const ARROW = material('#ffd23f', { gloss: 0.6, glow: '#ffc022', strength: 1.1 });
const FLOOR = 2.4;
const BAR = 7;
const DEPTH = 13;
const APART = 8.6;
/** Floors of each bar of the chart. */
const FLOORS = [5, 9, 7, 13, 19];
const PODIUM = 6;

/** Offices in the form of a bar chart. It falls from left to right, as the game shows the mirrored picture. */
export default function nasdaqTower(model: Model): void {
  square(model);
  frontGardens(model, 17, [13, 7]);
  model.at({ z: -6 }, () => {
    drawPodium(model);
    const tops = FLOORS.map((floors, bar): FlatPoint => {
      const x = (2 - bar) * APART;
      return [x, drawBar(model, floors, x, floors < (FLOORS[bar - 1] ?? 0))];
    });
    drawArrow(model, tops);
  });
}

/** Returns the height of the roof. */
function drawBar(model: Model, floors: number, x: number, isFalling: boolean): number {
  const paint = isFalling ? DOWN : UP;
  const height = floors * FLOOR + 0.4;
  model.at({ x, y: PODIUM }, () => {
    model.box([BAR, height, DEPTH], DARK);
    onWalls(model, [BAR, DEPTH], (length) => {
      const panes = { columns: Math.round(length / 1.2), rows: floors, floor: FLOOR, y: 0.2 };
      const tint = isFalling ? '#c26a5c' : '#2c9c8c';
      curtainWall(model, length, panes, { tint, frame: WHITE, every: 3, bar: 0.14, band: 0.24 });
      for (const edge of [-length / 2, length / 2]) model.box([0.55, height + 0.5, 0.5], paint, { x: edge });
    });
    flatRoof(model, [BAR + 0.5, DEPTH + 0.5], height, paint, { height: 0.7 });
    airConditioner(model, { x: -1.4, y: height + 0.1, z: -4 });
    vent(model, { x: 1.6, y: height + 0.1, z: -4.4 });
  });
  return PODIUM + height;
}

/** From roof to roof, and up into the sky. */
function drawArrow(model: Model, tops: readonly FlatPoint[]): void {
  const z = 3.2;
  const path = tops.map(([x, y]): Point => [x, y + 4, z]);
  const [last, tip]: [Point, Point] = [path.at(-1) as Point, [-2.8 * APART, (tops.at(-1)?.[1] ?? 0) + 13, z]];
  for (const [index, point] of path.entries()) {
    const [x, y] = point;
    model.bar([x, y - 4, z], point, 0.22, STEEL, 6);
    model.ball(1.05, ARROW, { x, y, z });
    model.bar(point, path[index + 1] ?? tip, 0.62, ARROW, 12);
  }
  const angle = Math.atan2(tip[1] - last[1], tip[0] - last[0]);
  model.at({ x: tip[0], y: tip[1], z, roll: angle - Math.PI / 2 }, () =>
    model.cylinder([2.1, 0.05], 4, ARROW, {}, 20),
  );
}

function drawPodium(model: Model): void {
  const size = [44, 17] as const;
  steps(model, [size[0] - 4, size[1] + 3], 3, {}, WHITE);
  model.box([size[0], PODIUM, size[1]], DARK);
  onWalls(model, size, (length, side) => {
    const panes = { columns: Math.round(length / 1.9), rows: 1, floor: 3.2, y: 0.4 };
    curtainWall(model, length - 0.6, panes, { lit: 0.95, light: WARM_LIGHT, tint: '#5aa5b4', frame: STEEL });
    model.box([length + 0.9, 1.9, 0.6], material('#1d2836', { glow: '#16304a', strength: 0.5 }), {
      y: 3.8,
      z: 0.25,
    });
    drawPrices(model, length, side < 2 ? 0.85 : 0.7);
    for (const x of [-length / 3, 0, length / 3]) model.light(8, { x, y: 2.6, z: 2.4 }, '#ffbe70', 1.1);
  });
  flatRoof(model, [size[0] + 0.8, size[1] + 0.8], PODIUM - 0.1, WHITE, { height: 0.5 });
}

/** Candlesticks of a price chart. */
function drawPrices(model: Model, length: number, step: number): void {
  const count = Math.floor(length / step);
  let level = 0.5;
  for (let candle = 0; candle < count; candle++) {
    const change = (model.random() - 0.46) * 0.7;
    const next = Math.min(1.1, Math.max(0.1, level + change));
    const paint: Material = next < level ? DOWN : UP;
    const x = ((candle + 0.5) / count - 0.5) * length;
    model.box([step * 0.55, Math.abs(next - level) + 0.16, 0.08], paint, {
      x,
      y: 4.05 + Math.min(level, next),
      z: 0.58,
    });
    level = next;
  }
}

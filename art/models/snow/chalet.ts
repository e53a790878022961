import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { dormer, gableRoof } from '../../kit/roofs.ts';
import { snowyPine, TRODDEN, underSnow } from '../../kit/snow.ts';
import { logWalls } from '../../kit/timber.ts';
import { door, onWalls, steps, wallLamp, wallWindow, windowRows } from '../../kit/walls.ts';
import { firewood, stringLights } from '../../kit/yard.ts';
import {
  CARVED,
  fireBowl,
  gallery,
  hotTub,
  LOG,
  SCALE,
  skiRack,
  stoneChimney,
  terraceRail,
} from './alpine.ts';

const HOUSE = [21, 18] as const;
const WING = [13, 11] as const;
const BASE = 3.6;
const LOGS = 6.4;
const STONES = material('#c4b8a4', { pattern: 'stone', size: 0.7 });
const SHINGLES = material('#a8543a', { pattern: 'tile', size: 0.7 });
const FRAME = material('#f6e6c4');
const SHUTTERS = material('#c23a2c');
const DECK = material('#a9713f', { pattern: 'plank', size: 0.5 });

/** A log house on two floors with a wide gable, balconies, and a hot tub on the terrace. */
export default function chalet(model: Model): void {
  underSnow(model, () =>
    model.at({ scale: SCALE }, () => {
      model.box([45, 0.2, 45], TRODDEN);
      model.at({ x: -4.5, z: -5 }, () => drawHouse(model));
      model.at({ x: 13, z: -8.5 }, () => drawWing(model));
      stoneChimney(model, 20, { x: 3, z: -6.7 });
      drawTerrace(model);
      for (const [x, z, scale] of [
        [-20, -19, 1.6],
        [-20.4, -12, 1.2],
        [20.5, -19.5, 1.5],
        [-20, 16, 1.1],
        [-13, -20.6, 1.3],
      ] as const)
        snowyPine(model, { x, z, scale });
    }),
  );
}

function drawHouse(model: Model): void {
  const [width, depth] = HOUSE;
  const top = BASE + LOGS;
  model.box([width + 0.6, BASE, depth + 0.6], STONES);
  model.at({ y: BASE }, () => logWalls(model, HOUSE, LOGS, LOG));
  onWalls(model, HOUSE, (length, side) => {
    if (side > 1) return;
    const columns = side ? 5 : 6;
    const style = { frame: FRAME, bars: 2, lit: 0.9, shutters: SHUTTERS } as const;
    model.at({ z: 0.3 }, () =>
      windowRows(model, length, { columns, rows: 2, floor: LOGS / 2, y: BASE }, [1.35, 1.6], () => style),
    );
    gallery(model, length + 1.4, { y: BASE + 0.2, z: 0.2 });
    if (!side) gallery(model, length + 1.4, { y: BASE + LOGS / 2 + 0.2, z: 0.2 });
    for (const x of side ? [-6, -2, 2, 6] : [-8, -4.6, 4.6, 8])
      wallWindow(model, [1.5, 1.5], { x, y: 1, z: 0.32 }, { frame: FRAME, bars: 2, lit: 0.9 });
    if (side) return;
    door(model, [2.2, 2.7], SHUTTERS, { z: 0.32, y: 0.2 }, FRAME);
    for (const x of [-1.9, 1.9]) wallLamp(model, { x, y: 2, z: 0.3 });
    drawGable(model, top);
  });
  const roof = { y: top - 0.1, turn: Math.PI / 2 };
  gableRoof(model, [depth, width], 7.4, SHINGLES, LOG, roof, { over: 2.2, trim: CARVED });
  for (const z of [-5.5, 0, 5.5])
    model.at({ x: 7.8, y: top + 1.2, z, turn: Math.PI / 2 }, () =>
      dormer(model, [2.6, 2.4], SHINGLES, LOG, {}, { frame: FRAME, lit: 1 }),
    );
}

function drawGable(model: Model, top: number): void {
  for (const x of [-3.6, 0, 3.6])
    wallWindow(model, [1.5, x ? 1.6 : 2.6], { x, y: top + 0.9, z: 0.08 }, { frame: FRAME, bars: 2, lit: 1 });
  gallery(model, 10.4, { y: top + 0.5, z: 0.1 });
  for (const side of [-1, 1]) model.bar([side * 9.6, top - 2, 0.2], [side * 9.6, top, 2], 0.2, CARVED, 5);
}

/** The garage and ski room. */
function drawWing(model: Model): void {
  model.box([WING[0] + 0.4, BASE, WING[1] + 0.4], STONES);
  model.at({ y: BASE }, () => logWalls(model, WING, 3, LOG));
  onWalls(model, WING, (length, side) => {
    if (side > 1) return;
    const style = { frame: FRAME, bars: 2, lit: 0.9, shutters: SHUTTERS } as const;
    for (const x of [-length / 3.4, length / 3.4])
      wallWindow(model, [1.4, 1.5], { x, y: BASE + 0.7, z: 0.3 }, style);
    if (side) return;
    for (const x of [-3, 3]) model.box([4, 2.8, 0.2], shaded(DECK, 0.8), { x, y: 0.2, z: 0.24 });
    wallLamp(model, { y: 2.4, z: 0.3 });
  });
  gableRoof(model, WING, 4, SHINGLES, LOG, { y: BASE + 2.9 }, { over: 1.4, trim: CARVED });
}

function drawTerrace(model: Model): void {
  steps(model, [3, 1.4], 2, { x: -4.5, z: 6.2 });
  model.at({ x: 12, z: 11 }, () => {
    model.box([18, 0.8, 15], DECK);
    hotTub(model, 2.7, { x: 3.4, y: 0.8, z: 0.6 });
    fireBowl(model, { x: -4.6, y: 0.8, z: 1 });
    terraceRail(model, 18, { y: 0.8, z: 7.3 }, LOG);
    terraceRail(model, 15, { x: 8.8, y: 0.8, turn: Math.PI / 2 }, LOG);
    for (const x of [-8.6, 8.6]) model.box([0.24, 5, 0.24], CARVED, { x, z: 7.2 });
    model.box([0.24, 5, 0.24], CARVED, { x: 8.6, z: -7 });
    stringLights(model, [-8.6, 5, 7.2], [8.6, 5, 7.2], 1.2);
    stringLights(model, [8.6, 5, 7.2], [8.6, 5, -7], 1.2);
  });
  skiRack(model, 7, { x: -12, z: 7.4 });
  firewood(model, 9, { x: -18, z: 3, turn: Math.PI / 2, scale: 1.2 });
  snowyPine(model, { x: -11, z: 18, scale: 0.8 });
}

import { planter } from '../../kit/garden.ts';
import { CREAM, DARK, type Material, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, solarPanels, stairHead, vent } from '../../kit/rooftop.ts';
import { bench, parasol, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { awning, cornice, dentils, door, onWalls, wallWindow, windowRows } from '../../kit/walls.ts';

export interface CornerShop {
  readonly wall: Material;
  readonly front: Material;
  readonly cloth: string;
  readonly parasols: readonly [string, string];
  /** Colours of the goods in the windows. */
  readonly goods: readonly string[];
  /** Draws on the edge of the roof. Use no letters, as the game mirrors pictures. */
  readonly drawSign: (model: Model) => void;
}

const WIDTH = 11;
const DEPTH = 9.6;

/** A shop with awnings towards both streets, flats above and tables outside. */
export function cornerShop(model: Model, shop: CornerShop): void {
  const { wall, parasols, drawSign } = shop;
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.8, z: -1.2 }, () => {
    model.box([WIDTH, 7.6, DEPTH], wall, { y: 0.16 });
    onWalls(model, [WIDTH, DEPTH], (length, side) => {
      if (side < 2) drawShopfront(model, shop, length, side);
      else drawYard(model, length);
      const rows = { columns: side % 2 ? 3 : 4, rows: 1, floor: 3.1, y: 4.25 };
      windowRows(model, length, rows, [1.35, 1.75], () => {
        const flowers = side < 2 && model.random() < 0.6;
        return { bars: 2, lintel: CREAM, frame: CREAM, lit: 0.7, flowers };
      });
    });
    const roof = cornice(model, [WIDTH, DEPTH], 7.6);
    dentils(model, [WIDTH + 0.4, DEPTH + 0.4], 7.35, CREAM, 0.8);
    flatRoof(model, [WIDTH + 0.9, DEPTH + 0.9], roof, wall, { height: 0.5, cap: CREAM });
    model.at({ y: roof + 0.5, z: DEPTH / 2 + 0.1 }, () => {
      for (const x of [-0.9, 0.9]) model.box([0.14, 0.7, 0.14], DARK, { x });
      model.at({ y: 1.75 }, () => drawSign(model));
    });
    model.at({ y: roof + 0.1 }, () => drawRoof(model, wall));
  });
  parasol(model, parasols[0], { x: -5.2, z: 6.1 });
  parasol(model, parasols[1], { x: 1.4, z: 6.3 });
  planter(model, { x: -2.1, z: 5.5, scale: 0.7 });
  planter(model, { x: 6.4, z: 6.5, scale: 0.9 });
  roundTree(model, { x: 6.6, z: -6, scale: 0.66 });
  streetLamp(model, { x: 6.7, z: 1.2 });
  bench(model, { x: 6.5, z: -2.2, turn: Math.PI / 2 });
}

function drawShopfront(
  model: Model,
  { front, cloth, goods }: CornerShop,
  length: number,
  side: number,
): void {
  model.box([length, 0.7, 0.2], front, { y: 0.16, z: 0.1 });
  model.box([length, 0.9, 0.3], front, { y: 3.25, z: 0.1 });
  const bays = side ? 3 : 4;
  const bay = length / bays;
  for (let index = 0; index <= bays; index++) {
    const inside = index === 0 ? 0.2 : index === bays ? -0.2 : 0;
    model.box([0.4, 3.4, 0.32], front, { x: index * bay - length / 2 + inside, y: 0.16, z: 0.1 });
  }
  for (let index = 0; index < bays; index++) {
    const x = (index + 0.5) * bay - length / 2;
    if (side === 0 && index === 2) door(model, [1.4, 2.55], material('#8a4a2b'), { x, y: 0.16 }, front);
    else model.at({ x }, () => drawShopWindow(model, bay, goods));
  }
  awning(model, [length - 0.3, 1.75], cloth, { y: 3.3 }, { stripe: 1.5 });
  model.light(7.5, { y: 2.2, z: 2.2 }, '#ffb45c', 1.3);
  model.light(5, { x: length * 0.3, y: 2, z: 1.6 }, '#ffb45c', 0.7);
}

function drawYard(model: Model, length: number): void {
  door(model, [1.2, 2.3], material('#6d5a48'), { x: -length / 4, y: 0.16 }, CREAM);
  for (const x of [0.6, 3]) wallWindow(model, [1.3, 1.3], { x, y: 1.5 }, { frame: CREAM, bars: 2, lit: 0.8 });
}

function drawShopWindow(model: Model, bay: number, goods: readonly string[]): void {
  wallWindow(model, [bay - 0.75, 2.1], { y: 0.95 }, { frame: CREAM, bars: 0, lit: 1, strength: 1.25 });
  model.box([bay - 0.9, 0.25, 0.16], material('#c98a4a'), { y: 1, z: 0.12 });
  for (let piece = 0; piece < 5; piece++) {
    const paint = material(model.pick(goods), { glow: '#ffb860', strength: 0.8 });
    model.ball(0.19, paint, { x: (piece - 2) * bay * 0.13, y: 1.34, z: 0.13, scale: [1, 0.8, 1] }, 1);
  }
}

function drawRoof(model: Model, wall: Material): void {
  airConditioner(model, { x: 2.7, z: -2.2 });
  vent(model, { x: -3.2, z: 1.2 });
  vent(model, { x: -2.4, z: 1.7 });
  stairHead(model, wall, { x: -2.4, z: -2.4 });
  solarPanels(model, 2, { x: 1.2, z: 1.5 });
}

import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { type Material, material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

/** Goods on the market, each a full crate. */
export type Good = 'bread' | 'fish' | 'flowers' | 'fruit' | 'meal' | 'veg' | 'wheat';

const CRATE = shaded(WOOD, 1.35);
const LEAF = material('#58a83a', { pattern: 'leaf' });
const CRUST = material('#dc9440', { gloss: 0.2 });
const SCALES = ['#7f9fb8', '#a9c4d6', '#e8927a'].map((color) => material(color, { gloss: 0.7 }));
const FRUIT = ['#e2332b', '#ff9a1f', '#e2332b', '#8fc83a', '#ffd23a'].map((color) =>
  material(color, { gloss: 0.4 }),
);
const BLOSSOMS = ['#ff5f94', '#ffd23a', '#a05fe0', '#ffffff', '#ff8a3a'];
const CARROT = material('#f5862a', { gloss: 0.2 });

const GOODS: Record<Good, (model: Model) => void> = {
  bread: drawBread,
  fish: drawFish,
  flowers: drawFlowers,
  fruit: drawFruit,
  meal: drawMeal,
  veg: drawVegetables,
  wheat: drawWheat,
};

/** A crate of 3.4 × 2.8 m, tilted towards the buyer. */
export function goods(model: Model, good: Good, place: Placement): void {
  model.at(place, () => {
    if (good !== 'meal') drawCrate(model);
    GOODS[good](model);
  });
}

/** The same as a picture of its own. */
export function pileOf(good: Good): (model: Model) => void {
  return (model) => {
    model.lot = 3.4;
    goods(model, good, {});
    model.light(6, { x: 2, y: 4, z: 2 }, '#ffc890', 1.3);
  };
}

function drawCrate(model: Model): void {
  const [width, height, depth] = [3.4, 1.1, 2.8];
  model.box([width, 0.7, depth], shaded(WOOD, 0.6));
  for (const side of [-1, 1]) {
    for (const y of [0, 0.6]) {
      model.box([width, height * 0.42, 0.16], CRATE, { y, z: (side * depth) / 2 });
      model.box([0.16, height * 0.42, depth], CRATE, { x: (side * width) / 2, y });
    }
    for (const end of [-1, 1])
      model.box([0.26, height + 0.1, 0.26], CRATE, { x: (side * width) / 2, z: (end * depth) / 2 });
  }
}

function drawBread(model: Model): void {
  for (const [x, y, z, turn] of [
    [-0.7, 1.2, -0.5, 0.2],
    [0.8, 1.2, -0.3, -0.3],
    [0, 1.3, 0.7, 0.05],
    [0.1, 2, 0, 0.5],
  ] as const)
    drawLoaf(model, { x, y, z, turn });
}

function drawLoaf(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ball(0.72, CRUST, { scale: [1.6, 0.8, 0.9] }, 2);
    for (const x of [-0.5, 0, 0.5])
      model.box([0.16, 0.1, 0.8], material('#fbe3ae'), { x, y: 0.5 - 0.14 * Math.abs(x), turn: 0.5 });
  });
}

function drawFish(model: Model): void {
  const ice = material('#e6f5ff', { gloss: 0.8 });
  for (let cube = 0; cube < 26; cube++)
    model.box([0.4, 0.4, 0.4], ice, {
      x: -1.3 + (cube % 6) * 0.52,
      y: 0.7,
      z: -1 + Math.floor(cube / 6) * 0.5,
      turn: cube,
    });
  for (const [fish, z] of [-0.85, 0, 0.85].entries())
    drawOneFish(model, cycle(SCALES, fish), { y: 1.35, z, turn: 0.3 - fish * 0.2 });
}

/** A lying fish that faces +x. */
export function drawOneFish(model: Model, skin: Material, place: Placement): void {
  model.at(place, () => {
    model.ball(0.52, skin, { scale: [2.3, 0.8, 0.72] }, 2);
    model.ball(0.4, WHITE, { y: -0.12, scale: [2.4, 0.7, 0.75] }, 2);
    for (const side of [-1, 1]) {
      model.ball(
        0.3,
        shaded(skin, 0.85),
        { x: -1.5, y: side * 0.22, roll: -side * 0.7, scale: [1.4, 0.5, 0.35] },
        1,
      );
      model.ball(0.1, material('#1f2430'), { x: 0.8, y: 0.1, z: side * 0.31 }, 1);
    }
    model.ball(0.3, shaded(skin, 0.85), { y: 0.42, roll: 0.3, scale: [1.3, 0.6, 0.25] }, 1);
  });
}

function drawFlowers(model: Model): void {
  for (let flower = 0; flower < 22; flower++) {
    const [angle, reach] = [flower * 2.4, Math.sqrt(flower / 22) * 1.6];
    const place = { x: reach * Math.cos(angle), y: 2.2 - reach * 0.35, z: reach * Math.sin(angle) * 0.85 };
    model.ball(0.45, LEAF, { ...place, y: place.y - 0.6 }, 0);
    drawBlossom(model, 0.42, cycle(BLOSSOMS, flower), place);
  }
}

export function drawBlossom(model: Model, radius: number, color: string, place: Placement): void {
  const petal = material(color);
  model.at(place, () => {
    for (const [x, , z] of ringOf(5, radius * 0.62, 0))
      model.ball(radius * 0.48, petal, { x, z, scale: [1, 0.6, 1] }, 1);
    model.ball(radius * 0.36, material(color === '#ffd23a' ? '#c9742a' : '#ffc62e'), { y: radius * 0.2 }, 1);
  });
}

function drawFruit(model: Model): void {
  for (let row = 0; row < 3; row++)
    for (let piece = 0; piece < (4 - row) * (3 - row); piece++) {
      const [column, line] = [piece % (4 - row), Math.floor(piece / (4 - row))];
      const place = {
        x: (column - (3 - row) / 2) * 0.84,
        y: 1 + row * 0.62,
        z: (line - (2 - row) / 2) * 0.86,
      };
      model.ball(0.47, cycle(FRUIT, piece + row * 2), place, 2);
      model.bar([place.x, place.y + 0.4, place.z], [place.x + 0.1, place.y + 0.62, place.z], 0.05, WOOD, 4);
    }
}

function drawMeal(model: Model): void {
  const steam = material('#ffffff', { glow: '#ffe8c8', strength: 0.25 });
  model.cylinder([1.2, 2], 0.3, WHITE, {}, 28);
  model.revolve(
    [
      [0.8, 0.3],
      [1.5, 0.8],
      [1.7, 1.5],
      [1.5, 1.5],
      [1.4, 1.2],
    ],
    material('#3f7fc0', { gloss: 0.5 }),
  );
  model.cylinder(1.45, 0.1, material('#e8792a', { gloss: 0.5 }), { y: 1.2 }, 24);
  for (let piece = 0; piece < 9; piece++) {
    const [angle, reach] = [piece * 2.4, 0.4 + (piece % 3) * 0.35];
    model.ball(
      0.24,
      cycle([LEAF, CARROT, CRUST], piece),
      { x: reach * Math.cos(angle), y: 1.34, z: reach * Math.sin(angle) },
      1,
    );
  }
  for (const x of [-0.6, 0, 0.6]) {
    const wisp = [0, 1, 2, 3].map(
      (step): Point => [x + 0.22 * Math.sin(step * 1.8 + x), 1.9 + step * 0.6, -x * 0.8],
    );
    tube(model, wisp, 0.1, steam);
  }
}

function drawVegetables(model: Model): void {
  for (let root = 0; root < 6; root++) {
    const [x, y, z] = [-1.15 + (root % 3) * 0.62, 1.1 + Math.floor(root / 3) * 0.5, -0.1];
    model.bar([x, y, -0.7 + z], [x, y + 0.1, 1.2 + z], [0.36, 0.08], CARROT, 10);
    for (const side of [-0.3, 0, 0.3])
      model.bar([x, y, -0.7], [x + side, y + 0.7, -1.2], [0.1, 0.16], LEAF, 5);
  }
  const lettuce = material('#9fdc5a', { pattern: 'leaf' });
  for (const [x, , z] of ringOf(8, 0.42, 0))
    model.ball(0.5, shaded(lettuce, 0.85 + 0.3 * model.random()), { x: x + 0.95, y: 1.2, z: z - 0.4 }, 1);
  for (const [y, z] of [
    [1, 0.8],
    [1.5, 0.7],
  ] as const)
    model.ball(0.42, material('#e2332b', { gloss: 0.5 }), { x: 0.95, y, z }, 2);
}

function drawWheat(model: Model): void {
  const gold = material('#f0c04a');
  for (let stalk = 0; stalk < 34; stalk++) {
    const [angle, reach] = [stalk * 2.4, Math.sqrt(stalk / 34)];
    const [x, z] = [reach * Math.cos(angle), reach * Math.sin(angle)];
    const tip: Point = [x * 1.7, 3.6 - reach * 0.4, z * 1.4];
    model.bar([x * 0.9, 0.5, z * 0.8], [x * 0.5, 2, z * 0.5], 0.07, shaded(gold, 0.9), 4);
    model.bar([x * 0.5, 2, z * 0.5], tip, 0.07, gold, 4);
    model.ball(
      0.2,
      shaded(gold, 0.9 + 0.3 * model.random()),
      { x: tip[0], y: tip[1], z: tip[2], scale: [1, 2, 1] },
      1,
    );
  }
  model.cylinder(0.72, 0.35, material('#b5402e'), { y: 1.85 }, 14);
}

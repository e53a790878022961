import { curtainWall } from '../../kit/facades.ts';
import { glassSkin, ringOf, squareRing, tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { frontGardens, square } from '../../kit/square.ts';
import { crown } from '../../kit/trees.ts';
import { onWalls, WARM_LIGHT } from '../../kit/walls.ts';

const COPPER = material('#d98a4a', { gloss: 0.6, glow: '#ff9a3a', strength: 0.4 });
const LANTERN = material('#ffe6b4', { glow: '#ffc45e', strength: 2.4 });
const FLOOR = 2.5;
const PODIUM = 7;
/** Radius and number of floors of each part of a tower. */
const STEPS = [
  [6.9, 14],
  [5.9, 5],
  [4.6, 3],
  [3.2, 2],
] as const;
const BRIDGE_FLOOR = 9;

/** Twin towers on a market hall, with a bridge between them. */
export default function tradeCenter(model: Model): void {
  square(model);
  model.at({ x: -3, z: -3 }, () => {
    drawMarket(model);
    for (const side of [-1, 1]) drawTower(model, { x: side * 8.6, y: PODIUM, z: side * -8.6 });
    model.at({ y: PODIUM + BRIDGE_FLOOR * FLOOR, turn: Math.PI / 4 }, () => drawBridge(model));
  });
  frontGardens(model, 18.6, [12, 5.6]);
}

function drawTower(model: Model, place: Placement): void {
  model.at(place, () => {
    let y = 0;
    for (const [radius, floors] of STEPS) {
      const rings = Array.from({ length: floors + 1 }, (_, floor) =>
        ringOf(8, radius, y + floor * FLOOR, { columns: 3, turn: Math.PI / 8 }),
      );
      glassSkin(model, rings, () => tintedGlass(model, { tint: '#2a86b8', lit: 0.52 }));
      for (let floor = 0; floor <= floors; floor++) {
        model.cylinder(radius + 0.22, 0.42, WHITE, { y: y + floor * FLOOR - 0.21, turn: Math.PI / 8 }, 8);
      }
      const top = y + floors * FLOOR;
      for (const [x, , z] of ringOf(8, radius + 0.1, 0, { turn: Math.PI / 8 })) {
        model.bar([x, y, z], [x, top + 1.1, z], 0.34, WHITE, 8);
        model.ball(0.45, COPPER, { x, y: top + 1.3, z }, 1);
      }
      y = top;
    }
    model.cylinder([3, 0.5], 3.4, COPPER, { y: y + 0.2, turn: Math.PI / 8 }, 8);
    model.cylinder([0.45, 0.08], 7, COPPER, { y: y + 3.2 }, 8);
    model.ball(0.55, LANTERN, { y: y + 6 });
  });
}

function drawBridge(model: Model): void {
  const length = 12.6;
  model.box([length, 0.5, 4], WHITE, { y: -0.3 });
  onWalls(model, [length, 3.4], (wall) =>
    curtainWall(
      model,
      wall,
      { columns: Math.round(wall / 1.3), rows: 2, floor: 2.2, y: 0.2 },
      { lit: 0.95, light: WARM_LIGHT, frame: COPPER },
    ),
  );
  model.box([length, 0.5, 4], COPPER, { y: 4.5 });
  for (const side of [-1, 1]) model.bar([0, -0.3, 0], [side * 5.4, -9, 0], 0.5, WHITE);
  model.light(9, { y: 1, z: 4 }, '#ffb860', 0.9);
}

function drawMarket(model: Model): void {
  const size = [34, 34] as const;
  model.box([size[0], PODIUM - 0.6, size[1]], STEEL);
  onWalls(model, size, (length) => {
    const panes = { columns: 15, rows: 2, floor: 2.9, y: 0.4 };
    curtainWall(model, length - 1, panes, {
      lit: 0.9,
      light: WARM_LIGHT,
      tint: '#4aa3b0',
      frame: WHITE,
      every: 3,
      bar: 0.5,
      fin: 0.7,
    });
    model.box([length + 1, 0.7, 1.4], COPPER, { y: 6.1, z: 0.3 });
    for (const x of [-11, 0, 11]) model.light(9, { x, y: 3, z: 2.8 }, '#ffbe70', 1.2);
  });
  const lawn = material('#6fa84e', { pattern: 'lawn', size: 1 });
  flatRoof(model, size, PODIUM - 0.5, WHITE, { height: 0.7, floor: lawn });
  const rings = [
    squareRing(15, PODIUM, { columns: 8 }),
    squareRing(9, PODIUM + 4.5, { columns: 8 }),
    squareRing(0.2, PODIUM + 6.4, { columns: 8 }),
  ];
  model.at({ x: 8.6, z: 8.6 }, () =>
    glassSkin(model, rings, () => tintedGlass(model, { tint: '#6fc0cf', lit: 0.85, light: WARM_LIGHT })),
  );
  for (let tree = 0; tree < 14; tree++) {
    const [along, green] = [-15 + tree * 2.3, cycle(['#57a23a', '#6fb43e', '#4b9440'], tree)];
    const place = tree % 2 ? ([along, PODIUM + 1, 15.2] as const) : ([15.2, PODIUM + 1, along] as const);
    crown(model, [[...place, 0.9]], material(green, { pattern: 'leaf' }), { leaf: 0.34, leaves: 36 });
  }
}

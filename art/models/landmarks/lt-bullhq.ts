import { planter } from '../../kit/garden.ts';
import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { type Material, material, STONE, shaded } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

const HIDE = material('#8d4a2c', { gloss: 0.15 });
const MUZZLE = material('#e8bd93');
const HORN = material('#fbf0d8', { gloss: 0.5, glow: '#ffd68a', strength: 0.35 });
const GILT = material('#f5bb3c', { gloss: 0.9, glow: '#ffb52e', strength: 0.9 });
const FLOOR = 2.3;
const FLOORS = 10;
const BOTTOM = 4.4;

/** An octagonal office tower with a bull's head on top. */
export default function bullHeadquarters(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ turn: Math.PI / 8 }, () => drawTower(model));
  const top = BOTTOM + FLOORS * FLOOR;
  model.at({ y: top + 0.9, turn: Math.PI / 4 }, () => drawHead(model));
  for (const [x, z] of [
    [-6.8, 6.8],
    [6.8, -6.8],
  ] as const) {
    cypress(model, { x, z, scale: 0.7 });
  }
  planter(model, { x: 6.9, z: 6.9 });
  for (const along of [-2.6, 3.4]) {
    streetLamp(model, { x: along, z: 7.3 });
    streetLamp(model, { x: 7.3, z: along });
  }
  bench(model, { x: 0.4, z: 7.3 });
}

function drawTower(model: Model): void {
  const columns = 4;
  model.cylinder([7, 6.6], 0.6, STONE, { y: 0.16 }, 8);
  const hall = [0.7, 3.9].map((y) => ringOf(8, 6, y, { columns }));
  glassSkin(model, hall, () => tintedGlass(model, { tint: '#4aa0ae', lit: 0.95, light: WARM_LIGHT }));
  model.cylinder(6.5, 0.5, GILT, { y: 3.9 }, 8);
  const rings = Array.from({ length: FLOORS + 1 }, (_, floor) =>
    ringOf(8, 5.2, BOTTOM + floor * FLOOR, { columns }),
  );
  glassSkin(model, rings, () => tintedGlass(model, { tint: '#2f8fa6', lit: 0.55 }));
  rings.forEach((_, floor) => {
    model.cylinder(5.36, 0.5, floor % 5 ? HIDE : GILT, { y: BOTTOM + floor * FLOOR - 0.25 }, 8);
  });
  const height = FLOORS * FLOOR;
  for (const [x, , z] of ringOf(8, 5.25, 0))
    model.bar([x, BOTTOM, z], [x, BOTTOM + height, z], 0.42, shaded(HIDE, 1.25));
  model.cylinder([5.4, 6.2], 0.9, GILT, { y: BOTTOM + height }, 8);
  model.light(8, { x: 1, y: 2.4, z: 7.4 }, '#ffb860', 1.3);
  model.light(8, { x: 7.4, y: 2.4, z: 1 }, '#ffb860', 1.3);
}

function drawHead(model: Model): void {
  model.cushion([8.6, 7.4, 7.6], HIDE, {}, 1.8);
  model.cushion([3.6, 3, 1], shaded(HIDE, 0.7), { y: 5.4, z: 3.5 }, 0.5);
  model.cushion([6, 3.9, 3.4], MUZZLE, { y: 0.1, z: 4.2 }, 1.4);
  for (const side of [-1, 1]) {
    model.ball(0.52, material('#5b2f22'), { x: side * 1.5, y: 2.6, z: 5.65 });
    drawEye(model, { x: side * 2.5, y: 5, z: 3.75 });
    model.at({ x: side * 4.5, y: 4.4, z: -0.2, roll: side * -0.35 }, () =>
      model.ball(1.5, shaded(HIDE, 0.85), { x: side * 0.6, scale: [1.25, 0.62, 0.5] }),
    );
    drawHorn(model, side);
  }
  model.ring(1.25, 0.24, GILT, { y: 1, z: 6 });
}

function drawEye(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ball(0.78, material('#fff6dc', { glow: '#ffc95e', strength: 2.4 }), { scale: [1, 1, 0.4] });
    model.ball(0.36, material('#2a1a14'), { z: 0.26 }, 1);
  });
}

/** A horn that bends outwards and up, with a golden tip. */
function drawHorn(model: Model, side: number): void {
  const path: Point[] = [
    [3.2, 6.2, 0.2],
    [5.6, 6.9, 0.3],
    [7.7, 8.3, 0.5],
    [8.6, 10.4, 0.9],
    [8.2, 12.6, 1.4],
    [7.2, 14.2, 1.8],
  ];
  const radii = [1.15, 1.05, 0.9, 0.7, 0.45, 0.08];
  const at = (index: number): Point => {
    const [x, y, z] = path[index] as Point;
    return [x * side, y, z];
  };
  const paints: Material[] = [GILT, HORN, HORN, HORN, GILT];
  paints.forEach((paint, index) => {
    const [thick = 0, thin = 0] = radii.slice(index);
    model.bar(at(index), at(index + 1), [thick, thin], paint, 14);
    if (index) model.ball(thick, paint, { x: at(index)[0], y: at(index)[1], z: at(index)[2] });
  });
}

import { curtainWall } from '../../kit/facades.ts';
import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { mast } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { onWalls, WARM_LIGHT } from '../../kit/walls.ts';
import { drawPlane } from '../vehicles/plane.ts';

const APRON = material('#8f939a', { pattern: 'slab', size: 2.2 });
const ROOF = material('#f4f6f6', { gloss: 0.35 });
const ORANGE = material('#f0803a', { gloss: 0.2 });
const YELLOW = material('#ffd23f', { glow: '#ffc022', strength: 0.8 });

/** A control tower, a hall under a wave of white steel, and a plane at its gate. */
export default function airport(model: Model): void {
  paving(model, [15.7, 15.7], APRON);
  model.at({ x: 0.7, z: -3.9 }, () => drawHall(model));
  drawTower(model, { x: -5.4, z: -5 });
  drawApron(model);
  model.at({ x: 0.6, y: 1.2, z: 3.9, scale: 0.72 }, () => drawPlane(model));
}

function drawHall(model: Model): void {
  const [width, depth, height] = [13, 6.4, 4.4];
  model.box([width, height, depth], WHITE);
  onWalls(model, [width, depth], (length) => {
    const panes = { columns: Math.round(length / 1.2), rows: 2, floor: 2.1, y: 0.2 };
    curtainWall(model, length, panes, {
      lit: 0.85,
      light: WARM_LIGHT,
      tint: '#3f9cc4',
      frame: WHITE,
      every: 2,
    });
    for (const x of [-length / 4, length / 4]) model.light(6, { x, y: 2.4, z: 2 }, '#ffb860', 1);
  });
  drawWave(model, width / 2 + 0.9, depth / 2 + 1, height);
}

/** Three crests, the highest in the middle. */
function drawWave(model: Model, half: number, reach: number, bottom: number): void {
  const parts = 24;
  const at = (part: number, z: number, up = 0): Point => {
    const along = part / parts;
    const crest = Math.abs(Math.sin(along * Math.PI * 3)) * (along > 0.33 && along < 0.67 ? 2.5 : 1.5);
    return [(2 * along - 1) * half, bottom + 0.1 + crest + up, z];
  };
  for (let part = 0; part < parts; part++) {
    const [a, b, c, d] = [
      at(part, reach, 0.3),
      at(part + 1, reach, 0.3),
      at(part + 1, -reach, 0.3),
      at(part, -reach, 0.3),
    ];
    model.quad(a, b, c, d, ROOF);
    for (const z of [reach, -reach]) {
      model.quad(at(part, z), at(part + 1, z), at(part + 1, z, 0.3), at(part, z, 0.3), ORANGE);
      const wall = tintedGlass(model, { tint: '#5ab0cc', lit: 0.9, light: WARM_LIGHT });
      const inner = z * 0.76;
      model.quad(
        [at(part, 0)[0], bottom, inner],
        [at(part + 1, 0)[0], bottom, inner],
        at(part + 1, inner),
        at(part, inner),
        wall,
        true,
      );
    }
  }
}

/** Widens to a room of slanted glass from which everything can be seen. */
function drawTower(model: Model, place: Placement): void {
  const height = 20;
  model.at(place, () => {
    model.cylinder([2, 1.35], height, WHITE, {}, 24);
    for (const y of [5, 9, 13, 17])
      model.cylinder([2.02 - 0.033 * y, 1.98 - 0.033 * y], 1.1, ORANGE, { y }, 24);
    model.cylinder([1.4, 3], 1.6, WHITE, { y: height - 0.4 }, 8);
    const cab = [height + 1.2, height + 4].map((y, level) =>
      ringOf(8, 2.9 + level * 0.75, y, { columns: 2 }),
    );
    glassSkin(model, cab, () => tintedGlass(model, { tint: '#2f8fb4', lit: 0.85, light: WARM_LIGHT }));
    for (const [index, [x, y, z]] of (cab[0] ?? []).entries())
      model.bar([x, y, z], cab[1]?.[index] as Point, 0.12, WHITE, 5);
    model.cylinder([4, 3.5], 0.6, ORANGE, { y: height + 4 }, 8);
    model.cylinder(0.5, 1.2, STEEL, { y: height + 4.6 });
    model.at({ y: height + 6.2, turn: Math.PI / 4, tilt: -0.2 }, () => model.box([3.6, 1, 0.3], ORANGE));
    mast(model, 4.6, { x: -1.6, y: height + 4.6, z: 0.6 });
  });
}

function drawApron(model: Model): void {
  model.box([13.6, 0.04, 0.22], YELLOW, { x: 0.6, y: 0.17, z: 3.9 });
  for (const x of [-7, 7.4]) streetLamp(model, { x, z: 7.3 }, 4.4);
  model.box([1.2, 0.9, 4], WHITE, { x: 4, y: 2, z: 1 });
  model.box([0.3, 2, 0.3], DARK, { x: 4, z: 1.6 });
  for (const [index, x] of [-6, -4.8, -3.6].entries()) {
    model.box([0.95, 0.5, 0.8], index ? STEEL : ORANGE, { x, y: 0.3, z: 6.8 });
    model.box([0.7, 0.4, 0.6], material(index % 2 ? '#a0603a' : '#3f7fc0'), { x, y: 0.8, z: 6.8 });
  }
}

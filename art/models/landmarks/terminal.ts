import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { airConditioner, mast } from '../../kit/rooftop.ts';
import { streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';
import { drawHall, drawJetBridge, ORANGE } from './airport.ts';

const GLOBE = material('#49b7e0', { gloss: 0.7, glow: '#2f8fd0', strength: 0.9 });

/** The main hall of the airport, and the control tower. */
export default function terminal(model: Model): void {
  model.at({ x: -2, z: -7 }, () => {
    drawHall(model, { length: 41, depth: 21, floors: 3, crests: [3.4, 5.6, 3.4] });
    // The entrance, in front of the hall so that it is easy to find.
    model.at({ z: 12.2 }, () => {
      model.box([13, 0.5, 5], ORANGE, { y: 4.6 });
      for (const x of [-6, 0, 6]) model.cylinder(0.22, 4.6, WHITE, { x, z: 2 }, 10);
      model.light(9, { y: 3.4, z: 2 }, '#ffb860', 1.3);
    });
  });
  drawTower(model, { x: 19.4, z: -15.4 });
  for (const x of [-15, 11]) drawJetBridge(model, 8, { x, z: 3.4 });
  for (const x of [-18, -14, 13]) airConditioner(model, { x, z: 5.6, scale: 1.2 });
  for (const x of [-22.6, 22.6]) {
    streetLamp(model, { x, z: 6 }, 5.4);
    roundTree(model, { x, z: -21.6, scale: 0.8 });
  }
  model.at({ x: 19.4, z: 1 }, () => {
    model.cylinder([2.4, 2], 0.9, WHITE, {}, 24);
    model.ball(2.1, GLOBE, { y: 3.2 });
    for (const tilt of [0.5, -0.5]) model.ring(2.5, 0.16, ORANGE, { y: 3.2, tilt: Math.PI / 2 + tilt });
    model.light(7, { y: 2, z: 3 }, '#8fd4ff', 0.8);
  });
}

/** A control tower that widens to a room with slanted windows. */
function drawTower(model: Model, place: Placement): void {
  const height = 30;
  model.at(place, () => {
    model.box([6.4, 4, 6.4], WHITE);
    model.box([6.8, 0.5, 6.8], ORANGE, { y: 4 });
    model.cylinder([2.5, 1.8], height, WHITE, {}, 28);
    for (const y of [8, 13, 18, 23]) {
      const at = (up: number) => 2.53 - (0.7 * (y + up)) / height;
      model.cylinder([at(0), at(1.3)], 1.3, ORANGE, { y }, 28);
    }
    model.cylinder([1.9, 4], 2.2, WHITE, { y: height - 0.5 }, 10);
    const cab = [height + 1.7, height + 5.4].map((y, level) =>
      ringOf(10, 3.9 + level * 0.9, y, { columns: 2 }),
    );
    glassSkin(model, cab, () => tintedGlass(model, { tint: '#2f8fb4', lit: 0.85, light: WARM_LIGHT }));
    for (const [index, [x, y, z]] of (cab[0] ?? []).entries())
      model.bar([x, y, z], cab[1]?.[index] as Point, 0.13, WHITE, 5);
    model.cylinder([5.2, 4.5], 0.8, ORANGE, { y: height + 5.4 }, 10);
    model.cylinder(0.6, 1.5, STEEL, { y: height + 6.2 });
    model.at({ y: height + 8, turn: Math.PI / 4, tilt: -0.2 }, () => model.box([4.4, 1.3, 0.35], ORANGE));
    mast(model, 4.4, { x: -2.2, y: height + 6.2, z: 0.8 });
  });
}

/*
 * Assembles a home from two barns of different size and a flat-roofed hall, then adds a pond and
 * planting. One function draws both barns from width, depth, wall height and roof height, and
 * derives the glass, roof and solar panels from these. The glass of a gable end is made in two
 * pieces, a curtain wall below and two triangles above, which must agree in width and height.
 */
import { curtainWall } from '../../kit/facades.ts';
import { flowerBed } from '../../kit/garden.ts';
import { material, PAVING, STONE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { solarPanels } from '../../kit/rooftop.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, WARM_LIGHT, wallLamp, wallWindow } from '../../kit/walls.ts';
import { firewood, steppingStones } from '../../kit/yard.ts';

const SHELL = material('#3c4450', { pattern: 'seam', size: 0.6 });
const CEDAR = material('#d08a4c', { pattern: 'plank', size: 0.35 });
const FRAME = material('#20242b');
const STYLE = { lit: 1, light: WARM_LIGHT, tint: '#6fb8d0', frame: FRAME };

/** Two dark barns with glass gables, joined by a cedar hall beside a pond. */
export default function modernHome(model: Model): void {
  drawBarn(model, [5, 8.4], 3.6, 3.2, { x: -3, z: -1.6 });
  drawBarn(model, [4.2, 6], 3, 2.7, { x: 3.5, z: -2.8 });
  // The hall spans x -1.3 to 2.3, while the barns end at -0.5 and begin at 1.4. Its ends are
  // hidden inside them, so the joints stay closed.
  model.at({ x: 0.5, z: -2.4 }, () => {
    model.box([3.6, 3, 4], CEDAR);
    model.box([3.8, 0.25, 4.6], FRAME, { y: 3 });
    door(model, [1.4, 2.4], material('#e8a03a'), { z: 2 }, FRAME);
    wallLamp(model, { x: 1, y: 2, z: 2 });
  });
  drawPond(model);
  steppingStones(model, [0.5, 0.4], [0.5, 6.2], 1.6);
  roundTree(model, { x: 5.6, z: 1.4, scale: 0.5 }, '#8cc34a');
  roundTree(model, { x: -5.6, z: 5.2, scale: 0.42 }, '#e8832e');
  bush(model, { x: 2, z: 5.6, scale: 0.45 });
  bush(model, { x: 0.6, z: -5.6, scale: 0.6 });
  firewood(model, 5, { x: 4, z: -6.1, scale: 0.8 });
  steppingStones(model, [-3, -6], [-5.8, -6]);
  flowerBed(model, [0.7, 3], { x: -5.9, z: -3.4 }, 16);
  flowerBed(model, [2.4, 0.7], { x: -2.6, z: 5.6 }, 14);
}

function drawBarn(
  model: Model,
  [width, depth]: FlatPoint,
  height: number,
  roof: number,
  place: Placement,
): void {
  model.at(place, () => {
    model.box([width, height, depth], SHELL);
    gableRoof(
      model,
      [depth, width],
      roof,
      SHELL,
      SHELL,
      { y: height, turn: Math.PI / 2 },
      { over: 0.3, trim: FRAME },
    );
    onWalls(model, [width, depth], (length, side) => {
      // Odd walls run along the depth and get two plain windows. The even walls are the gable
      // ends, where the glass goes.
      if (side % 2) {
        for (const x of [-length / 4, length / 4])
          wallWindow(model, [1.6, 2], { x, y: 0.5 }, { lit: 1, frame: CEDAR });
        return;
      }
      curtainWall(model, width - 0.4, { columns: 3, rows: 1, floor: height, y: 0.1 }, STYLE);
      // These numbers continue the curtain wall: half its width of width - 0.4, starting at its
      // top. For the large barn that is 2.3 and 3.7, and the tip at 6.6 stays below the ridge at
      // 6.8.
      drawGlassGable(model, width / 2 - 0.2, height + 0.1, roof - 0.3);
      model.light(7, { y: 2, z: 2 }, '#ffb45c', 1.3);
    });
    // The panels go to the middle of the right slope, lifted by 0.1. For the large barn this is x
    // 1.35 and y 5.3. The tilt starts from the slope angle, about 52 degrees, less 0.5 radians.
    model.at(
      {
        x: width / 4 + 0.1,
        y: height + roof / 2 + 0.1,
        turn: Math.PI / 2,
        tilt: Math.atan2(roof, width / 2) - 0.5,
      },
      () => solarPanels(model, 2, { x: -0.8, y: -0.2 }),
    );
  });
}

function drawGlassGable(model: Model, half: number, y: number, rise: number): void {
  for (const side of [-1, 1]) {
    const corners = [0, y, 0.06, side * half, y, 0.06, 0, y + rise, 0.06];
    const light = material('#6fb8d0', { pattern: 'glass', gloss: 0.5, glow: '#ffa838', strength: 1.5 });
    // Mirroring a triangle reverses the order of its corners. Swapping the first two on the left
    // half keeps both halves facing the front.
    model.triangles(
      side > 0 ? corners : [...corners.slice(3, 6), ...corners.slice(0, 3), ...corners.slice(6)],
      light,
    );
    model.bar([side * half, y, 0.1], [0, y + rise, 0.1], 0.09, CEDAR, 4);
  }
  // This upright covers the seam where the two triangles meet.
  model.box([0.12, rise, 0.14], FRAME, { y, z: 0.08 });
}

function drawPond(model: Model): void {
  const water = material('#3fb0cf', { pattern: 'water', gloss: 0.7, glow: '#3fa8d8', strength: 0.35 });
  model.at({ x: 3.8, z: 3.8 }, () => {
    model.box([4.6, 0.16, 2.8], PAVING);
    model.box([4, 0.04, 2.2], water, { y: 0.16 });
    for (const [x, z] of [
      [-1.4, 0.4],
      [0.9, -0.5],
      [1.4, 0.5],
    ] as const) {
      // The water ends at y 0.16 + 0.04 = 0.2, so the leaves lie right on it.
      model.cylinder(0.3, 0.04, material('#5fae4a'), { x, y: 0.2, z }, 9);
      model.ball(0.13, material('#ff9ec0'), { x, y: 0.3, z }, 0);
    }
    model.ball(0.5, STONE, { x: -2.4, y: 0.2, z: 1.5, scale: [1.2, 0.7, 1] }, 1);
  });
}

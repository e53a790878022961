import { hedge } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { DARK, material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { bush } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const RED = material('#dc3a30', { gloss: 0.2 });
const CHALK = material('#fbf6ea');
const ROCK = material('#9a948c', { pattern: 'rough' });
const GRASS = material('#6cb446', { pattern: 'lawn', size: 1 });
const LANTERN = material('#fff6cf', { glow: '#ffe07a', strength: 3.6 });
const BANDS = 7;
const BAND = 3.6;

/** A red and white lighthouse on a rock, with a cottage. */
export default function lighthouse(model: Model): void {
  drawRock(model);
  model.at({ x: -1.6, y: 2, z: -1.6 }, () => drawTower(model));
  drawCottage(model, { x: 3.9, y: 1.3, z: 1.2 });
  hedge(model, [-6, 6], [-1, 6.3], 0.6, 0.5);
  bush(model, { x: -5.6, y: 1, z: 3.4, scale: 0.7 });
  bush(model, { x: 5.9, y: 1, z: -4.6, scale: 0.7 });
}

function drawRock(model: Model): void {
  model.cylinder([7.6, 6.9], 1.1, ROCK, {}, 14);
  model.cylinder([6.9, 6.5], 0.25, GRASS, { y: 1.1 }, 14);
  model.cylinder([4.2, 3.6], 1, ROCK, { x: -1.6, y: 1.1, z: -1.6 }, 9);
  for (const [index, [x, , z]] of ringOf(26, 7, 0).entries()) {
    const size = 0.7 + 0.8 * model.random();
    const place = { x, y: 0.3 + 0.3 * model.random(), z, turn: index, tilt: index * 1.7 };
    model.ball(size, shaded(ROCK, 0.8 + 0.4 * model.random()), { ...place, scale: [1, 0.75, 1] }, 0);
  }
}

function drawTower(model: Model): void {
  const radiusAt = (band: number) => 2.9 - 0.17 * band;
  for (let band = 0; band < BANDS; band++) {
    const paint = band % 2 ? RED : CHALK;
    model.cylinder([radiusAt(band), radiusAt(band + 1)], BAND, paint, { y: band * BAND }, 32);
    for (const turn of band % 2 ? [0, Math.PI] : [Math.PI / 2, -Math.PI / 2]) {
      model.at({ turn }, () =>
        wallWindow(
          model,
          [0.75, 1.3],
          { y: band * BAND + 1.1, z: radiusAt(band + 0.5) },
          { lit: 0.9, bars: 1 },
        ),
      );
    }
  }
  model.at({ z: radiusAt(0) - 0.05 }, () => door(model, [1.2, 2.2], RED, {}));
  model.at({ y: BANDS * BAND }, () => drawLamp(model));
}

function drawLamp(model: Model): void {
  model.cylinder([1.8, 2.7], 0.6, CHALK, {}, 32);
  for (const [x, , z] of ringOf(16, 2.6, 0)) model.cylinder(0.06, 1.1, DARK, { x, y: 0.6, z }, 5);
  model.ring(2.6, 0.08, DARK, { y: 1.7, tilt: Math.PI / 2 });
  model.cylinder(1.5, 2.6, LANTERN, { y: 0.6 }, 24);
  for (const [x, , z] of ringOf(8, 1.56, 0)) model.cylinder(0.09, 2.6, DARK, { x, y: 0.6, z }, 5);
  model.cylinder(2.1, 0.3, RED, { y: 3.2 }, 32);
  model.revolve(
    [
      [2, 3.5],
      [1.7, 4.2],
      [1, 4.9],
      [0.2, 5.3],
      [0.05, 6.6],
    ],
    RED,
  );
  model.ball(0.26, CHALK, { y: 5.6 }, 1);
  model.light(16, { x: 1.5, y: 1, z: 4 }, '#ffe29a', 1.5);
  model.light(16, { x: 4, y: 1, z: 1.5 }, '#ffe29a', 1.5);
}

function drawCottage(model: Model, place: Placement): void {
  const size = [5, 4.2] as const;
  model.at(place, () => {
    model.box([size[0], 2.9, size[1]], CHALK);
    onWalls(model, size, (length, side) => {
      const shutters = material('#2f6f9c');
      if (!side) {
        door(model, [1, 2], RED, { x: -0.2 });
        wallLamp(model, { x: 0.8, y: 1.7 });
      }
      for (const x of side ? [0] : [-1.7, 1.7])
        wallWindow(model, [0.7, 1.1], { x, y: 0.9 }, { lit: 1, shutters });
      model.box([length, 0.3, 0.15], shaded(ROCK, 1.1));
    });
    gableRoof(
      model,
      size,
      2.2,
      material('#c9443a', { pattern: 'tile', size: 0.45 }),
      CHALK,
      { y: 2.9 },
      { over: 0.4 },
    );
    chimney(model, 2.2, CHALK, { x: 1.4, y: 3.6, z: -0.6, scale: 0.7 });
    model.box([2.2, 0.1, 1.4], WOOD, { x: -0.2, y: 0.02, z: 2.8 });
  });
}

/*
 * Lays a round pad as stacked discs, rings it with lamps, and adds a house and a windsock. The pad
 * is centred on z = 2, and each piece of it repeats that shift, so moving the pad means changing
 * them all.
 */
import { litPaint } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { SNOW, snowHeap, TRODDEN, underSnow } from '../../kit/snow.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const TARMAC = material('#5d6472', { pattern: 'rough' });
const RED = material('#d8352a');
const TILES = material('#b84a34', { pattern: 'tile', size: 0.8 });

/** A round landing pad, and the pilots' house beside it. */
export default function helipad(model: Model): void {
  model.cylinder(24, 0.5, TRODDEN, { z: 2 }, 48);
  model.cylinder(17, 0.7, TARMAC, { z: 2 }, 48);
  model.ring(15.4, 0.4, WHITE, { y: 0.7, z: 2, tilt: Math.PI / 2 });
  // The letter lies at 0.72, just above the tarmac's top at 0.7, so its faces do not coincide with
  // the surface.
  model.at({ y: 0.72, z: 2, turn: Math.PI / 4 }, () => {
    for (const x of [-4, 4]) model.box([2.2, 0.12, 13], WHITE, { x });
    model.box([8, 0.12, 2.2], WHITE);
  });
  // The ring's points are centred on the origin, so z + 2 brings them to the pad's centre.
  for (const [x, , z] of ringOf(12, 18.4, 0)) {
    model.cylinder(0.5, 0.9, litPaint('#6fe08a', 2.6), { x, z: z + 2 }, 8);
    model.light(6, { x, y: 2, z: z + 2 }, '#9affb0', 0.7);
  }
  drawHouse(model);
  drawWindsock(model, { x: 21, z: -12 });
  for (const [x, z] of [
    [-20, 14],
    [15, 19],
    [22, 6],
  ] as const)
    snowHeap(model, 2, { x, z });
}

function drawHouse(model: Model): void {
  const size = [15, 8] as const;
  // Used twice: for the house group, and spread into the snow disc that is drawn outside that
  // group.
  const place = { x: -6, z: -19 };
  underSnow(model, () =>
    model.at(place, () => {
      model.box([size[0], 5, size[1]], WHITE);
      onWalls(model, size, (length, side) => {
        if (side > 1) return;
        for (const x of side ? [0] : [-length / 3, length / 3])
          wallWindow(model, [2.8, 2.2], { x, y: 1.6 }, { lit: 1, bars: 2 });
        if (!side) door(model, [2.2, 3.4], RED, {});
        wallLamp(model, { x: 1.8, y: 3 });
      });
      gableRoof(model, size, 3.6, TILES, WHITE, { y: 5 }, { over: 1.1 });
    }),
  );
  model.cylinder(1.2, 0.4, SNOW, { ...place, y: 9.3 }, 12);
}

function drawWindsock(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.25, 0.16], 11, STEEL, {}, 8);
    // Each piece starts where the last one ended and is 0.16 thinner: part 1 runs from [1.6, 10.4]
    // to [3.2, 10.2] with radius 0.84.
    [RED, WHITE, RED, WHITE].forEach((cloth, part) => {
      model.bar(
        [part * 1.6, 10.6 - part * 0.2, 0],
        [part * 1.6 + 1.6, 10.4 - part * 0.2, 0],
        1 - part * 0.16,
        cloth,
        10,
      );
    });
    model.ball(0.3, DARK, { y: 11 }, 1);
  });
}

import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { vent } from '../../kit/rooftop.ts';
import { streetLamp } from '../../kit/street.ts';
import { profileRoof } from '../../kit/timber.ts';
import { door, onWalls, wallWindow } from '../../kit/walls.ts';
import { drawPlane } from '../vehicles/plane.ts';
import { ORANGE } from './airport.ts';

const [WIDTH, DEPTH, HEIGHT] = [27, 20, 6.4];
const RISE = 5;
const WALL = material('#d9e2e6', { pattern: 'siding', size: 0.8 });
const ROOF = material('#5f9fb8', { pattern: 'seam', size: 1.3, gloss: 0.25 });
const INSIDE = material('#5a4a3c', { glow: '#e08a34', strength: 0.7 });
const LAMP = material('#fff0cc', { glow: '#ffd890', strength: 2.6 });

/** A round roof over open doors, with the nose of a plane. */
export default function hangar(model: Model): void {
  const arch = Array.from({ length: 15 }, (_, step): FlatPoint => {
    const angle = (step / 14) * Math.PI;
    return [(WIDTH / 2 + 0.3) * Math.cos(angle), RISE * Math.sin(angle)];
  });
  model.at({ z: -4.6 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], WALL);
    const roof = { profile: arch, length: DEPTH, tiles: ROOF, trim: ORANGE, wall: WALL, thick: 0.5 };
    profileRoof(model, roof, { y: HEIGHT, turn: Math.PI / 2 });
    for (const z of [-6, 0, 6]) vent(model, { y: HEIGHT + RISE + 0.4, z, scale: 1.5 });
    onWalls(model, [WIDTH, DEPTH], (length, side) => {
      if (side === 0) drawGate(model);
      else {
        for (let x = -length / 2 + 3; x < length / 2 - 2; x += 4)
          wallWindow(model, [2, 1.5], { x, y: 3.4 }, { lit: 0.8, bars: 2 });
        model.box([length, 0.7, 0.12], ORANGE, { y: 1.3 });
        if (side === 2) door(model, [1.6, 2.6], DARK, { x: 1 });
      }
    });
  });
  // Only the plane's nose fits outside.
  model.at({ y: 2.3, z: 3.2, turn: -Math.PI / 2 }, () => drawPlane(model));
  for (const x of [-14.6, 14.6]) streetLamp(model, { x, z: 8 }, 5);
  for (const [x, color] of [
    [-11.6, '#d8483e'],
    [-10, '#3f7fc0'],
  ] as const)
    model.cylinder(0.6, 1.5, material(color), { x, z: 8 }, 14);
  model.box([2.6, 0.9, 1.5], STEEL, { x: 11, z: 8.4 });
}

function drawGate(model: Model): void {
  const [width, height] = [20.5, 6.2];
  model.box([width, height, 0.1], INSIDE);
  model.box([width + 1, 0.6, 0.5], ORANGE, { y: height });
  for (const side of [-1, 1]) {
    for (const leaf of [0, 1])
      model.box([2.8, height, 0.14], WHITE, {
        x: side * (width / 2 + 0.9 - 1.6 * leaf),
        z: 0.3 + 0.16 * leaf,
      });
    model.box([4.4, 0.25, 0.14], LAMP, { x: side * 4.4, y: height - 0.7, z: 0.12 });
    model.light(10, { x: side * 6, y: 3.6, z: 3.5 }, '#ffb860', 1.3);
  }
}

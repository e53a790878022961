/*
 * Builds a hotel counter with a key rack behind it and small objects on top. The front is towards
 * positive x, the rack is at negative x, and the long side runs along z. Rack and objects are
 * drawn in frames of their own, whose heights are matched by hand to the counter and the back
 * wall. Random numbers decide what lies in the pigeonholes and how high the flowers stand.
 */
import { star } from '../../kit/emblems.ts';
import { inRoom } from '../../kit/furnish.ts';
import { BLACK, DARK, GOLD, material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const WALNUT = material('#7a4527', { pattern: 'plank', size: 0.5, gloss: 0.3 });
const PANEL = material('#8f5431', { gloss: 0.3 });
const DEEP = material('#3d2317');
const MARBLE = material('#f3ebdf', { gloss: 0.6 });
const PAPER = material('#fbf6ea');
const RED = material('#b9323a', { gloss: 0.3 });
const LEAF = material('#3f8f4d');
const WIDTH = 3.2;
const HOLES = { columns: 11, rows: 4 };

/** A marble counter with a bell, a screen and flowers, in front of a rack of keys and letters. */
export default function receptionDesk(model: Model): void {
  inRoom(model, () => {
    drawRack(model);
    model.box([0.44, 0.08, WIDTH], DEEP, { x: 0.14 });
    model.box([0.4, 0.9, WIDTH - 0.04], WALNUT, { x: 0.14, y: 0.06 });
    for (const z of [-1.29, -0.96, 0.96, 1.29]) model.box([0.03, 0.62, 0.26], PANEL, { x: 0.345, y: 0.2, z });
    // The game writes a word on this panel.
    model.box([0.03, 0.36, 1.42], RED, { x: 0.345, y: 0.34 });
    for (const y of [0.32, 0.7]) model.box([0.04, 0.025, 1.46], GOLD, { x: 0.35, y });
    model.box([0.42, 0.03, WIDTH], GOLD, { x: 0.15, y: 0.94 });
    model.cushion([0.56, 0.08, WIDTH + 0.12], MARBLE, { x: 0.15, y: 0.97 }, 0.03);
    // The marble starts at 0.97 and is 0.08 thick, so its top is at 1.05. The objects treat that
    // as height 0.
    model.at({ y: 1.05 }, () => drawThings(model));
  });
}

function drawRack(model: Model): void {
  const [high, wide] = [0.92, 2.9];
  model.box([0.16, 1.86, WIDTH - 0.1], WALNUT, { x: -0.34 });
  model.box([0.22, 0.06, WIDTH], GOLD, { x: -0.33, y: 1.86 });
  model.at({ x: -0.255, y: 0.9 }, () => {
    for (let column = 0; column < HOLES.columns; column++)
      for (let row = 0; row < HOLES.rows; row++) {
        // Centres the columns on the rack. With 11 columns over 2.9 the first is at -1.318 and the
        // last at 1.318. Rows are counted from their lower edge instead, so the top one starts at
        // 0.69.
        const z = ((column + 0.5) / HOLES.columns - 0.5) * wide;
        const y = (row / HOLES.rows) * high;
        model.box([0.02, 0.18, 0.21], DEEP, { y, z });
        // One number settles both questions, so a hole holds a key, a letter or nothing, but not
        // two of them. Drawing again for the second test would change the shares.
        const inside = model.random();
        if (inside < 0.45) {
          // The roll turns the disc to face the front as the key's head. Its lower edge, at 0.098
          // above the hole's base, overlaps the shaft, which ends at 0.11.
          model.cylinder(0.032, 0.012, GOLD, { x: 0.02, y: y + 0.13, z, roll: Math.PI / 2 }, 12);
          model.box([0.015, 0.08, 0.022], GOLD, { x: 0.02, y: y + 0.03, z });
        } else if (inside < 0.7) model.box([0.02, 0.11, 0.14], PAPER, { x: 0.012, y, z, tilt: 0.2 });
      }
  });
  model.at({ x: -0.24, y: 2.02, turn: Math.PI / 2 }, () => star(model, 0.16, GOLD, {}, 0.05));
}

function drawThings(model: Model): void {
  model.cylinder([0.085, 0.07], 0.02, BLACK, { x: 0.24, z: -0.12 }, 20);
  // The dome is flattened to 0.75 of its radius and ends at 0.0775, so the button at 0.085 is
  // partly sunk into it.
  model.ball(0.07, GOLD, { x: 0.24, y: 0.025, z: -0.12, scale: [1, 0.75, 1] }, 2);
  model.ball(0.014, GOLD, { x: 0.24, y: 0.085, z: -0.12 }, 1);

  model.cylinder([0.09, 0.03], 0.05, STEEL, { x: 0.02, z: 0.72 }, 16);
  model.box([0.03, 0.3, 0.46], DARK, { x: 0.04, y: 0.06, z: 0.72, roll: 0.08 });
  model.box([0.3, 0.015, 0.22], PAPER, { x: 0.2, z: 0.24, turn: 0.15 });
  // The pen lies at 0.03, above the sheet's thickness of 0.015.
  model.bar([0.14, 0.03, 0.2], [0.26, 0.03, 0.3], 0.01, RED);

  model.at({ x: 0.16, z: -1.2 }, () => {
    model.cylinder([0.06, 0.09], 0.2, MARBLE, {}, 18);
    for (let flower = 0; flower < 11; flower++) {
      // Each flower stands 0.011 further out than the one before, from 0.05 to 0.16, and starts
      // 0.012 lower. Together with the angle of 2.4 radians this makes a rounded bunch.
      const [angle, reach] = [flower * 2.4, 0.05 + 0.011 * flower];
      const place = {
        x: reach * Math.cos(angle),
        y: 0.42 - 0.012 * flower + 0.05 * model.random(),
        z: reach * Math.sin(angle),
      };
      // The stems start at 0.18, just below the rim of the vase at 0.2, and end at the centre of
      // their flower.
      model.bar([0, 0.18, 0], [place.x, place.y, place.z], 0.008, LEAF, 5);
      model.ball(0.05, flower % 3 ? RED : PAPER, place, 1);
    }
  });
}

/*
 * Builds the filling station: a shop at the back, a canopy on two posts in front of it, pumps
 * beneath, and a mast topped by a drop. Each part is drawn around its own origin and moved into
 * place by the caller. Canopy and pumps are separate calls that share the origin x 0.2, z 2.4, so
 * a change to one must be made to the other. Heights inside a part build on each other, with each
 * piece starting at or just inside the one below.
 */
import { car } from '../../kit/car.ts';
import { planter } from '../../kit/garden.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner } from '../../kit/rooftop.ts';
import { paving } from '../../kit/street.ts';
import { tube } from '../../kit/tube.ts';
import { door, onWalls, wallWindow } from '../../kit/walls.ts';

const RED = material('#e2402f', { gloss: 0.4 });
const YELLOW = material('#ffcb2e', { gloss: 0.4, glow: '#ffb52e', strength: 0.35 });
const ASPHALT = material('#84868c', { pattern: 'rough' });
const LIGHT = material('#fff6dc', { glow: '#ffe2a4', strength: 2.4 });

/** A red canopy over two rows of pumps, a shop behind it, and a drop of fuel on a mast. */
export default function gasStation(model: Model): void {
  paving(model, [15.6, 15.6], ASPHALT);
  model.at({ x: -1, y: 0.16, z: -5.1 }, () => drawShop(model));
  model.at({ x: 0.2, y: 0.16, z: 2.4 }, () => drawCanopy(model));
  model.at({ x: 0.2, y: 0.16, z: 2.4, turn: 0 }, () => {
    for (const x of [-2.6, 2.6]) drawPump(model, { x });
  });
  model.at({ x: 0.2, y: 0.16, z: 5.6, scale: 0.95 }, () => car(model, material('#3f8fd0', { gloss: 0.7 })));
  drawDrop(model, { x: -6.4, z: 6 });
  planter(model, { x: 6.7, z: -6.8, scale: 0.8 });
  planter(model, { x: 6.8, z: 6.9, scale: 0.8 });
}

function drawShop(model: Model): void {
  const [width, depth] = [11.4, 4.4];
  model.box([width, 3.7, depth], WHITE);
  onWalls(model, [width, depth], (length, side) => {
    model.box([length, 0.7, 0.14], RED, { y: 3 });
    // Front and back leave a gap for the door at 1.3: it spans 0.55 to 2.05, between windows
    // ending at -0.2 and starting at 2.7. The short sides have room for one window in the middle.
    const columns = side % 2 ? [0] : [-3.7, -1.2, 3.7];
    for (const x of columns)
      wallWindow(model, [2, 1.8], { x, y: 0.8 }, { bars: 1, lit: 1, frame: STEEL, strength: 1.2 });
    if (!(side % 2)) door(model, [1.5, 2.4], RED, { x: 1.3 });
  });
  for (const x of [-3, 3]) model.light(7, { x, y: 2.2, z: -depth / 2 - 2 }, '#ffb45c', 1.2);
  // The 3.7 repeats the wall height above; change both or the roof parts from the walls.
  flatRoof(model, [width + 0.3, depth + 0.3], 3.7, RED, { height: 0.6, cap: YELLOW });
  airConditioner(model, { x: 3, y: 3.8 });
}

function drawCanopy(model: Model): void {
  // Here y is the underside of the canopy. The posts are that tall, and the slab, bands, lamps and
  // emblem are measured from it.
  const [width, depth, y] = [12.6, 6.6, 5.2];
  for (const x of [-4.9, 4.9]) model.box([0.6, y, 0.6], WHITE, { x });
  model.cushion([width, 1.1, depth], RED, { y }, 0.5);
  model.box([width + 0.1, 0.3, depth + 0.1], YELLOW, { y: y + 0.4 });
  // The slab ends at y + 1.1, so this plate sinks 0.02 into it and its top, y + 1.2, carries the
  // emblem.
  model.box([width - 1.2, 0.12, depth - 1.2], WHITE, { y: y + 1.08 });
  for (const x of [-3.6, 0, 3.6]) {
    model.box([2.2, 0.1, 1.2], LIGHT, { x, y: y - 0.06 });
    model.light(10, { x, y: y - 1.4, z: 1.5 }, '#ffbe6c', 2.2);
  }
  // An eighth of a turn makes a diamond of each square. The yellow one ends at y + 1.34, 0.04
  // above the red, so it shows.
  model.box([2.6, 0.1, 2.6], RED, { y: y + 1.2, turn: Math.PI / 4 });
  model.box([1.6, 0.12, 1.6], YELLOW, { y: y + 1.22, turn: Math.PI / 4 });
}

function drawPump(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cushion([3.4, 0.3, 1.6], material('#e9e2d2'), {}, 0.14);
    model.cushion([1.3, 2.5, 0.9], RED, { y: 0.3 }, 0.14);
    // Turning the frame by half a circle repeats the panels on the opposite face. At z 0.46 they
    // straddle the body's face at 0.45.
    for (const side of [0, Math.PI]) {
      model.at({ turn: side }, () => {
        model.box([0.95, 0.7, 0.06], LIGHT, { y: 1.75, z: 0.46 });
        model.box([0.95, 0.4, 0.06], YELLOW, { y: 1.1, z: 0.46 });
      });
    }
    tube(
      model,
      [
        [0.65, 2.2, 0.2],
        [1.1, 1.9, 0.3],
        [1.05, 0.7, 0.35],
        [0.75, 1.3, 0.3],
      ],
      0.08,
      DARK,
    );
  });
}

/** The price tower, with a golden drop. */
function drawDrop(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([1.7, 6.6, 0.7], RED);
    // Boards 0.8 deep on a 0.7 mast stick out 0.05 at front and back. Index 3 is the topmost, at y
    // 5.
    for (const [index, y] of [1.4, 2.6, 3.8, 5].entries())
      model.box([1.3, 0.8, 0.8], index === 3 ? YELLOW : LIGHT, { y });
    // The points are radius and height, swept round the upright axis: widest at 1.15, closing to
    // 0.01 at both ends. The y of 6.6 is the mast's top.
    model.revolve(
      [
        [0.01, 0],
        [0.75, 0.2],
        [1.15, 0.9],
        [0.95, 1.6],
        [0.4, 2.5],
        [0.01, 3.2],
      ],
      material('#ffc52e', { gloss: 0.8, glow: '#ffb02e', strength: 0.9 }),
      { y: 6.6 },
    );
  });
}

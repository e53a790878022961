/*
 * Builds a small harbour on a raised deck: a basin with a jetty, a club house behind it and two
 * boats on the water. The heights are plain numbers that depend on each other, since the top of
 * one layer is the foot of the next. The club house, the lantern and the boats are drawn around
 * their own origin and then placed with `model.at`, so the same boat code serves two sizes and
 * colours.
 */
import { flowerBed } from '../../kit/garden.ts';
import { drawHull } from '../../kit/hull.ts';
import { DARK, GOLD, type Material, material, STEEL, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { hipRoof } from '../../kit/roofs.ts';
import { flag, parasol, paving, streetLamp } from '../../kit/street.ts';
import { palmTree } from '../../kit/trees.ts';
import { balcony, door, onWalls, wallWindow } from '../../kit/walls.ts';

const NAVY = material('#27518f');
const BOARDS = material('#f6f2e8', { pattern: 'siding', size: 0.4 });
const TILES = material('#3a72b4', { pattern: 'tile', size: 0.5 });
const DECK = material('#c08a55', { pattern: 'plank', size: 0.45 });
const WATER = material('#2f9fd0', { pattern: 'water', gloss: 0.6, glow: '#2f8fc8', strength: 0.3 });
const RED = material('#e2452f');

/** A white club house with a lantern tower, and yachts at a jetty. */
export default function marina(model: Model): void {
  paving(model, [15.6, 15.6], DECK, 0.5);
  // The water is 0.06 thick and its top is at 0.54, which is the height at which both boats are
  // placed.
  model.box([14.2, 0.06, 7.4], WATER, { x: 0, y: 0.48, z: 3.3 });
  for (const z of [-0.5, 7.1]) model.box([14.6, 0.3, 0.3], WHITE, { y: 0.45, z });
  // The top of the jetty is 0.5 + 0.28 = 0.78, and the bollards stand at that height.
  model.box([1.6, 0.28, 7.4], DECK, { x: 0.2, y: 0.5, z: 3.3 });
  model.at({ x: -1.4, y: 0.5, z: -4.3 }, () => drawClub(model));
  // The hull is long in local x, so the quarter turn lays it along z, beside the jetty.
  drawYacht(model, NAVY, { x: -3.6, y: 0.54, z: 3.4, turn: -Math.PI / 2 });
  drawYacht(model, RED, { x: 3.9, y: 0.54, z: 3, turn: -Math.PI / 2, scale: 0.85 });
  for (const z of [0.4, 3.4, 6.6]) drawBollard(model, { x: 0.9, y: 0.78, z });
  drawAnchor(model, { x: 5.6, y: 0.5, z: -2.6 });
  palmTree(model, { x: 6.2, y: 0.4, z: -6.4, scale: 0.8 });
  streetLamp(model, { x: -0.4, y: 0.7, z: 6.5 }, 2.8);
  streetLamp(model, { x: -0.4, y: 0.7, z: 1 }, 2.8);
  flowerBed(model, [2.6, 0.8], { x: -6, y: 0.5, z: -1.2 }, 14);
}

function drawClub(model: Model): void {
  const [width, depth, height] = [10.6, 5.4, 6];
  model.box([width, height, depth], BOARDS);
  onWalls(model, [width, depth], (length, side) => {
    // Odd sides are the short walls of 5.4, where the outer columns at 3.9 would hang beyond the
    // corner.
    const columns = side % 2 ? [-1.3, 1.3] : [-3.9, -1.3, 1.3, 3.9];
    for (const x of columns) {
      wallWindow(model, [1.5, 1.6], { x, y: 3.8 }, { lit: 0.9, bars: 2, frame: NAVY });
      // The exact comparison is sound because x comes straight from the list above. A changed
      // column position must be changed here too, or the door becomes a window.
      if (side === 0 && x === 1.3) door(model, [1.5, 2.4], NAVY, { x });
      else wallWindow(model, [1.6, 1.8], { x, y: 0.8 }, { lit: 1, bars: 2, frame: NAVY });
    }
    model.box([length, 0.3, 0.16], NAVY, { y: 3.1 });
    model.light(7, { y: 2.2, z: 2 }, '#ffb45c', 1.3);
  });
  // The floor of the balcony is level with the top of the blue band, 3.1 + 0.3 = 3.4.
  balcony(model, 6, { x: -2, y: 3.4, z: depth / 2 }, { panel: NAVY });
  hipRoof(model, [width, depth], 2.3, TILES, { y: height });
  // The ridge is at 8.3 and the tower starts at 7, so its foot is hidden inside the roof.
  model.at({ x: -3.2, y: height + 1 }, () => drawLantern(model));
  parasol(model, '#e2452f', { x: 6.6, z: 1, scale: 0.85 });
}

/** A small lighthouse on the ridge. */
function drawLantern(model: Model): void {
  model.cylinder([1.7, 1.4], 3.6, WHITE, {}, 20);
  // The tower narrows as it rises, and the red band has to narrow with it. At height 1.5 the tower
  // radius is 1.575 and at 2.6 it is 1.483, so the band with 1.62 and 1.53 stays just outside.
  model.cylinder([1.62, 1.53], 1.1, RED, { y: 1.5 }, 20);
  model.cylinder(1.9, 0.3, NAVY, { y: 3.6 }, 20);
  // The lamp stands on the gallery, whose top is 3.6 + 0.3 = 3.9. Lamp and posts are 1.5 high, so
  // the cap starts at 5.4.
  model.cylinder(1, 1.5, material('#fff3c8', { glow: '#ffdb80', strength: 2.8 }), { y: 3.9 }, 14);
  for (let post = 0; post < 6; post++) {
    const angle = (post / 6) * 2 * Math.PI;
    model.cylinder(0.09, 1.5, WHITE, { x: 1.1 * Math.cos(angle), y: 3.9, z: 1.1 * Math.sin(angle) }, 6);
  }
  model.cylinder([1.6, 0.1], 1.2, NAVY, { y: 5.4 }, 20);
  flag(model, 2.6, '#e2452f', { y: 6.4, scale: 0.8 });
  model.light(7, { y: 4.4 }, '#ffd48a', 1);
}

function drawYacht(model: Model, paint: Material, place: Placement): void {
  const hull = { length: 6.6, beam: 2.5, side: 1, bow: 0.35, stern: 0.7, deck: DECK, rail: 0.16 };
  model.at(place, () => {
    // The lower band takes the colour of the boat up to 0.35 and the rest up to 1 is white. The
    // front sail repeats the same paint.
    drawHull(model, {
      ...hull,
      bands: [
        { top: 0.35, paint },
        { top: 1, paint: WHITE },
      ],
    });
    model.cushion([2.4, 0.7, 1.3], WHITE, { x: 0.2, y: 0.9 }, 0.2);
    const lit = material('#ffd88c', { glow: '#ffb04a', strength: 1.8 });
    // The cabin ends at 0.65 on each side. A strip centred on 0.66 shows 0.03 outside the wall,
    // and its inner edge is buried.
    for (const z of [-0.66, 0.66]) model.box([1.7, 0.26, 0.04], lit, { x: 0.2, y: 1.15, z });
    model.cylinder([0.11, 0.07], 9, STEEL, { x: 0.8, y: 0.9 }, 8);
    model.bar([0.8, 2.4, 0], [-2.6, 2.4, 0], 0.08, WOOD);
    // The main sail stays just behind the mast at x 0.8 and just above the boom at 2.4. The second
    // sail hangs on the other side of the mast.
    drawSail(model, WHITE, [0.65, 2.6], [-2.5, 2.6], [0.7, 9.4]);
    drawSail(model, paint, [3, 1.5], [1, 2.4], [0.95, 8]);
  });
}

/** A triangle of cloth that is visible from both sides. */
function drawSail(
  model: Model,
  cloth: Material,
  ...[a, b, c]: [readonly [number, number], readonly [number, number], readonly [number, number]]
): void {
  // The points lie in the plane of x and y. The thickness gives the cloth its two faces, so the
  // order of the points matters less than with a single flat triangle.
  model.slab([a, b, c], 0.12, cloth);
}

function drawBollard(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(0.2, 0.5, DARK, {}, 10);
    model.cylinder(0.3, 0.14, GOLD, { y: 0.5 }, 10);
  });
}

function drawAnchor(model: Model, place: Placement): void {
  // Turn and scale come after the spread, so they replace such values in the placement.
  model.at({ ...place, turn: Math.PI / 4, scale: 1.15 }, () => {
    model.box([2.6, 0.4, 1], WHITE);
    model.box([0.34, 2.8, 0.3], GOLD, { y: 0.6 });
    model.box([1.6, 0.28, 0.3], GOLD, { y: 2.6 });
    model.ring(0.4, 0.13, GOLD, { y: 3.7 });
    for (const side of [-1, 1]) {
      // The arm ends at 1.3 and the tip starts at 1.2, so the two overlap and leave no gap at the
      // bend.
      model.bar([0, 0.7, 0], [side * 1.3, 1.3, 0], 0.2, GOLD);
      model.bar([side * 1.2, 1.2, 0], [side * 1.5, 2, 0], [0.3, 0.06], GOLD);
    }
  });
}

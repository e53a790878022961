/*
 * Builds a solar farm on a square meadow through calls on the model passed in, which is the only
 * state the drawing functions share. The entry function lays the ground and places the props, and
 * the panel rows, hut and sheep are drawn by helpers that work around their own origin. That
 * origin comes from `model.at`, whose placements nest, so numbers inside a callback are relative
 * to the group around them. Of the view, only `turn` is read, and it affects nothing but the panel
 * rows.
 */
import type { View } from '../../catalogue.ts';
import { fence, flowerBed } from '../../kit/garden.ts';
import { BLACK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const MEADOW = material('#74b948', { pattern: 'lawn', size: 1.4 });
/**
 * The weak glow keeps the cells blue where little light reaches them. The streak on each panel is
 * a shaded variant of this material.
 */
const CELLS = material('#1f4f9e', {
  pattern: 'slab',
  size: 0.62,
  gloss: 0.8,
  glow: '#2f6fd0',
  strength: 0.22,
});
const SUN = material('#ffcb2e', { gloss: 0.4, glow: '#ffbe2e', strength: 1 });
const FRAME = material('#dfe6ee', { gloss: 0.6 });
const WOOL = material('#fffaf0', { pattern: 'rough' });

/** Rows of blue panels that face the sun in both views, with sheep between them. */
export default function solarFarm(model: Model, { turn }: View): void {
  paving(model, [15.6, 15.6], MEADOW);
  // The first row has 4 panels and is centred at x 1.6, because the hut stands at the left end of
  // the same z. The other two have 5 and are centred at 0.1. `turn` counts quarter turns, so 1
  // becomes 90 degrees.
  for (const [row, z] of [-5.4, -1.2, 3].entries())
    drawRow(model, row ? 5 : 4, { x: row ? 0.1 : 1.6, y: 0.16, z, turn: (turn * Math.PI) / 2 });
  model.at({ x: -5.2, y: 0.16, z: -5.4 }, () => drawHut(model));
  drawSheep(model, { x: -4.6, y: 0.16, z: 6.1, turn: 0.4 });
  drawSheep(model, { x: -1.6, y: 0.16, z: 6.6, turn: 2.6 });
  drawSheep(model, { x: 5.2, y: 0.16, z: 5.9, turn: -0.5 });
  fence(model, [-7.5, 7.5], [1.6, 7.5]);
  fence(model, [4, 7.5], [7.5, 7.5]);
  fence(model, [7.5, 7.5], [7.5, -7.5]);
  flowerBed(model, [2, 0.8], { x: 2.4, y: 0.1, z: 6.2 }, 14);
  roundTree(model, { x: -6.7, z: 1, scale: 0.45 });
  for (const [x, z] of [
    [2.8, 7.2],
    [-7.2, 7.2],
    [7.2, -7.2],
    [-7, -2],
  ] as const)
    streetLamp(model, { x, z }, 3);
}

function drawRow(model: Model, panels: number, place: Placement): void {
  const [width, length] = [2.7, 4];
  model.at(place, () => {
    for (let panel = 0; panel < panels; panel++) {
      // Centres the row on its origin with a pitch of 2.84. Four panels sit at -4.26, -1.42, 1.42
      // and 4.26.
      const x = (panel - (panels - 1) / 2) * (width + 0.14);
      model.cylinder(0.14, 2, STEEL, { x, z: -0.3 }, 8);
      // Everything inside lies in the tilted plane, so y is the distance from the panel's
      // underside rather than a height above the ground.
      model.at({ x, y: 1.9, tilt: 0.62 }, () => {
        model.box([width, 0.16, length], FRAME);
        // Two fields, each 1.8 long and centred at z -1 and 1, leave a 0.2 strip of frame between
        // them and 0.1 at the ends.
        for (const side of [-1, 1])
          model.box([width - 0.24, 0.08, length / 2 - 0.2], CELLS, { y: 0.14, z: (side * length) / 4 });
        const shine = shaded(CELLS, 1.9);
        // The cells end at 0.14 + 0.08 = 0.22, so 0.23 lifts the streak just clear of them; in the
        // same plane the two would flicker. The corners go round the outline in order.
        model.quad([-0.9, 0.23, 1.8], [-0.4, 0.23, 1.8], [0.9, 0.23, -1.8], [0.4, 0.23, -1.8], shine);
      });
    }
  });
}

/** The hut with the electricity meter, and a small sun on its roof. */
function drawHut(model: Model): void {
  const [width, depth, height] = [3.6, 3.8, 3];
  model.box([width, height, depth], WHITE);
  onWalls(model, [width, depth], (_, side) => {
    if (side === 0) {
      door(model, [1.1, 2.1], SUN, { x: -0.6 });
      wallLamp(model, { x: 0.8, y: 1.9 });
    } else wallWindow(model, [1.5, 1.1], { y: 1.1 }, { lit: 1, bars: 2, frame: SUN });
  });
  gableRoof(model, [width, depth], 1.6, material('#d8743a', { pattern: 'tile', size: 0.5 }), WHITE, {
    y: height,
  });
  // The pole is 2 long and starts 2 below the sun's centre, at 4.6, which is the wall height 3
  // plus the roof's 1.6. Changing either means moving this group.
  model.at({ y: 6.6, turn: Math.PI / 4 }, () => {
    model.cylinder(0.12, 2, STEEL, { y: -2 }, 8);
    model.ball(1.05, SUN, { scale: [1, 1, 0.5] }, 3);
    // Ten rays, 36 degrees apart. The roll applies before the offset of 1.15, which puts the foot
    // of a ray just outside the ball's radius of 1.05.
    for (let ray = 0; ray < 10; ray++)
      model.at({ roll: (ray / 10) * 2 * Math.PI }, () =>
        model.cylinder([0.3, 0.02], 0.9, SUN, { y: 1.15, scale: [1, 1, 0.5] }, 6),
      );
  });
}

function drawSheep(model: Model, place: Placement): void {
  model.at({ ...place, scale: 1.15 }, () => {
    for (const x of [-0.4, 0.4]) for (const z of [-0.2, 0.2]) model.cylinder(0.08, 0.5, BLACK, { x, z }, 6);
    for (let curl = 0; curl < 16; curl++) {
      // Each curl advances 2.4 radians, about 137 degrees, around the body while x moves evenly
      // from -0.55 to 0.55. The spiral spreads 16 balls without visible rows. The divisor 15 is
      // the count less one, so change both together.
      const [angle, side] = [curl * 2.4, curl / 15 - 0.5];
      const at = { x: side * 1.1, y: 0.8 + 0.24 * Math.sin(angle), z: 0.24 * Math.cos(angle) };
      model.ball(0.34, WOOL, at, 1);
    }
    model.ball(0.24, BLACK, { x: 0.86, y: 0.95, scale: [1.3, 1, 0.85] }, 1);
    model.ball(0.2, WOOL, { x: 0.72, y: 1.16 }, 1);
  });
}

/*
 * Builds an artist's studio from two stacked white boxes, with a sloping glass roof on the upper
 * one and painting tools as large decoration. `drawBox` serves both storeys, and a flag selects
 * the door and the denser windows of the lower one. The list of paints ties the building together:
 * wall squares, palette, easels and pots all pick from it, mostly through `cycle`, so a changed
 * colour shows up in many places. Random numbers decide where the wall squares go and help to pick
 * their colours.
 */
import { tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, GOLD, material, STEEL, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { door, glass, onWalls, pane, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const WALL = material('#f7f3ea');
const SKYLIGHT = { tint: '#5fb0dc', lit: 1, light: WARM_LIGHT };
const PAINTS = ['#ff4f7b', '#ffb52e', '#2fc0b0', '#4a7cf0', '#9a5ae0', '#ff7a3c'];

/** White boxes with squares of paint, a slanted skylight, and a palette with a brush. */
export default function nftStudio(model: Model): void {
  paving(model, [15.6, 15.6], material('#d3cdc2', { pattern: 'slab', size: 1.5 }));
  model.at({ x: -1.2, y: 0.16, z: -2.4 }, () => {
    drawBox(model, [11.4, 9], 4.4, true);
    // The upper box stands 0.1 above the wall top of 4.4. Its glass roof is placed in the same
    // frame, so both move together.
    model.at({ x: -1.6, y: 4.5, z: -1 }, () => {
      drawBox(model, [7.6, 6.4], 3.8, false);
      drawNorthLight(model, { y: 3.9 });
    });
    drawPalette(model, { x: 3.4, y: 4.6, z: 2.2 });
  });
  // The second argument shifts the colours of the canvas, so the easels are not all alike.
  drawEasel(model, 0, { x: -5, y: 0.16, z: 5.2, turn: 0.3 });
  drawEasel(model, 3, { x: -1.9, y: 0.16, z: 5.6, turn: 0.1 });
  drawEasel(model, 6, { x: 6.4, y: 0.16, z: -0.6, turn: Math.PI / 2 - 0.2 });
  for (const [index, x] of [1.4, 2.4, 3.3].entries()) drawPaintPot(model, index, { x, y: 0.16, z: 5.6 });
  roundTree(model, { x: 6.2, z: -5.6, scale: 0.6 }, '#e58ab8');
  streetLamp(model, { x: 6.8, z: 6.6 });
}

/**
 * Draws one storey with its squares, openings and roof. The squares are not kept clear of the
 * openings, as both are simply placed on the same wall.
 */
function drawBox(model: Model, size: FlatPoint, height: number, isGround: boolean): void {
  const [width, depth] = size;
  model.box([width, height, depth], WALL);
  onWalls(model, size, (length, side) => {
    drawPixels(model, length, height);
    // The positions are shares of the wall length, so they suit both wall sizes: 3.56 from the
    // middle on a wall of 11.4 and 2.81 on one of 9.
    const columns = isGround ? [-length / 3.2, 0, length / 3.2] : [-length / 4.4, length / 4.4];
    for (const x of columns) {
      if (isGround && side % 2 === 0 && x === 0) door(model, [1.8, 2.6], material('#ff4f7b'), {}, DARK);
      else wallWindow(model, [2, 2.2], { x, y: 0.9 }, { lit: 1, bars: 1, frame: DARK, strength: 1.1 });
    }
    if (isGround) model.light(8, { y: 2.4, z: 2.3 }, '#ffb45c', 1.4);
  });
  flatRoof(model, [width + 0.2, depth + 0.2], height, WHITE, { height: 0.4, cap: DARK });
}

/** Squares of paint that get denser towards one end of the wall. */
function drawPixels(model: Model, length: number, height: number): void {
  const size = 0.72;
  // Whole squares are counted, so a remainder stays bare. A wall of 11.4 by 4.4 gets 15 columns
  // and 6 rows, with 0.6 left at the right end.
  const [columns, rows] = [Math.floor(length / size), Math.floor(height / size)];
  for (let column = 0; column < columns; column++) {
    for (let row = 0; row < rows; row++) {
      // For a random number between 0 and 1, column 0 is never skipped because its limit is 1.05.
      // In the last of 15 columns the limit is 0.02, so hardly a square remains.
      if (model.random() > 1.05 - 1.1 * (column / columns)) continue;
      // Column and row push the index upwards, so the colours drift diagonally over the wall, and
      // the random part blurs the borders. Column 4 in row 2 gives 2.67 plus up to 2, which means
      // index 2, 3 or 4.
      const color = cycle(PAINTS, Math.floor(model.random() * 2 + column / 2.4 + row / 2));
      const at = { x: (column + 0.5) * size - length / 2, y: row * size + 0.1 };
      model.box([size, size, 0.1], material(color, { glow: color, strength: 0.25 }), at);
    }
  }
}

/** A wedge of glass for the north light that painters prefer. */
function drawNorthLight(model: Model, place: Placement): void {
  const [width, depth, height] = [6.2, 4.8, 3.2];
  model.at(place, () => {
    // The outline is a right triangle seen from the side. The turn brings its upright edge to the
    // back, so the slope falls towards the front.
    model.slab(
      [
        [-depth / 2, 0],
        [depth / 2, 0],
        [-depth / 2, height],
      ],
      width,
      WALL,
      { turn: -Math.PI / 2 },
    );
    // The slope is 0.59 radians, about 34 degrees. A pane stands upright by itself, so it is
    // tilted by the slope less a quarter turn to lie on the wedge.
    const slope = Math.atan2(height, depth);
    model.at({ z: depth / 2 + 0.06, y: 0.06, tilt: slope - Math.PI / 2 }, () => {
      for (let column = 0; column < 4; column++)
        for (let row = 0; row < 3; row++)
          pane(model, [width / 4 - 0.2, 1.75], tintedGlass(model, SKYLIGHT), {
            x: ((column + 0.5) / 4 - 0.5) * width,
            y: row * 1.9 + 0.1,
          });
    });
    for (let window = 0; window < 3; window++)
      pane(model, [1.4, 1.8], glass(model, { lit: 0.9 }), {
        x: (window - 1) * 1.9,
        y: 0.5,
        z: -depth / 2 - 0.04,
        turn: Math.PI,
      });
  });
}

function drawPalette(model: Model, place: Placement): void {
  const outline = Array.from({ length: 28 }, (_, step): FlatPoint => {
    const angle = (step / 28) * 2 * Math.PI;
    // Cuts the thumb notch into an oval. At angle 4.1 the reach falls to 0.66, at 0.36 to either
    // side it is back to 0.87, and further away it is nearly 1.
    const reach = 1 - 0.34 * Math.exp(-(((angle - 4.1) / 0.36) ** 2));
    return [2.9 * reach * Math.cos(angle), 2.2 * reach * Math.sin(angle)];
  });
  model.at({ ...place, turn: Math.PI / 4, tilt: -0.15 }, () => {
    model.box([3, 0.5, 1], DARK);
    model.at({ y: 2.7 }, () => {
      model.slab(outline, 0.4, material('#d99a52', { glow: '#ffab50', strength: 0.35 }));
      for (const [index, color] of PAINTS.entries()) {
        // Six dabs run from -0.5 to 3.1 radians, which keeps them clear of the notch at 4.1.
        const angle = -0.5 + index * 0.72;
        const at = { x: 1.95 * Math.cos(angle), y: 1.4 * Math.sin(angle), scale: [1, 1, 0.85] as const };
        model.ball(0.5, material(color, { gloss: 0.6, glow: color, strength: 0.8 }), at, 2);
      }
      // The brush is built upright in its own frame and rolled as a whole. The handle ends at 2.8,
      // where the metal sleeve begins, and the tip covers the end of the sleeve.
      model.at({ x: 0.4, y: -0.4, z: 0.7, roll: -0.62 }, () => {
        model.cylinder([0.14, 0.22], 4.2, WOOD, { y: -1.4 }, 10);
        model.cylinder(0.3, 0.7, STEEL, { y: 2.8 }, 12);
        model.ball(
          0.42,
          material('#ff4f7b', { glow: '#ff4f7b', strength: 0.8 }),
          { y: 3.9, scale: [1, 1.8, 1] },
          2,
        );
      });
    });
  });
}

function drawEasel(model: Model, index: number, place: Placement): void {
  model.at({ ...place, scale: 1.2 }, () => {
    // The front legs lean inwards and back, from 0.7 at the foot to 0.21 at the top, and meet the
    // rear leg near z -0.2.
    for (const x of [-0.7, 0.7]) model.bar([x, 0, 0.3], [x * 0.3, 2.9, -0.2], 0.07, WOOD, 5);
    model.bar([0, 0, -0.9], [0, 2.8, -0.2], 0.07, WOOD, 5);
    model.at({ y: 0.8, z: 0.2, tilt: -0.16 }, () => {
      model.box([1.9, 1.6, 0.12], GOLD);
      for (let part = 0; part < 9; part++) {
        // The added row number keeps the columns from having one colour each. With index 0 the
        // rows get paints 0, 2, 4, then 1, 3, 5, then 2, 4, 0.
        const color = cycle(PAINTS, index + part * 2 + Math.floor(part / 3));
        const at = { x: -0.5 + (part % 3) * 0.5, y: 0.16 + Math.floor(part / 3) * 0.42, z: 0.04 };
        model.box([0.5, 0.42, 0.12], material(color, { glow: color, strength: 0.4 }), at);
      }
    });
  });
}

function drawPaintPot(model: Model, index: number, place: Placement): void {
  model.at(place, () => {
    model.cylinder(0.4, 0.8, STEEL, {}, 14);
    // The paint is slightly wider than the pot and rises over its rim at 0.8, so it stays visible.
    model.cylinder(0.42, 0.16, material(cycle(PAINTS, index * 2)), { y: 0.7 }, 14);
  });
}

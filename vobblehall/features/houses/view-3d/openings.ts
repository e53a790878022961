/*
 * Defines which part of a wall each kind of opening cuts out, and builds the door or window that
 * fills it. `HOLES` and `FILLINGS` use the same keys, so a new kind needs an entry in both. The
 * fillings add their boxes, panes and rings to the model they are given, and mark the parts as
 * glass or leaf on the way. The mark applies to what is added after it, so each filling sets it
 * first and resets it at the end.
 */
import { GOLD, type Material, material, painted } from '../../../../art/kit/material.ts';
import type { Model } from '../../../../art/kit/model.ts';
import { GLASS, LEAF } from './shape.ts';

/** The thickness of walls, in metres. */
export const WALL_THICKNESS = 0.2;
export const TRIM = material('#f7f4ee');
export const PLASTER = painted(material('#fdfbf7'));
const DOOR = material('#8a4a30', { gloss: 0.25 });
const PANEL = material('#a35d3d', { gloss: 0.25 });
const PANE = material('#a9d4ea', { gloss: 0.9 });
const SLATS = [material('#d6d8da'), material('#c4c7cb')];

/**
 * The smaller value comes first. `HOLES` gives spans across as fractions of the wall, but fillings
 * expect metres.
 */
export type Span = readonly [from: number, to: number];

/** Holes in walls: fractions of the wall's length, and heights in metres. */
export const HOLES: Record<string, readonly [across: Span, up: Span]> = {
  door: [
    [0.22, 0.78],
    [0, 2.08],
  ],
  door2: [
    [0.08, 0.92],
    [0, 2.12],
  ],
  garage: [
    [0.06, 0.94],
    [0, 2.05],
  ],
  window: [
    [0.17, 0.83],
    [0.88, 2.05],
  ],
  wtall: [
    [0.24, 0.76],
    [0.28, 2.2],
  ],
  wround: [
    [0.24, 0.76],
    [1.02, 1.9],
  ],
  glass: [
    [0.02, 0.98],
    [0.06, 2.46],
  ],
};

/** Builds the door or window in a hole. All sizes are in metres. */
type Filling = (model: Model, across: Span, up: Span) => void;

export const FILLINGS: Record<string, Filling> = {
  door: (model, across, up) => doors(model, across, up, 1),
  door2: (model, across, up) => doors(model, across, up, 2),
  garage(model, [left, right], [, high]) {
    model.mark(LEAF);
    frame(model, [left, right], [0, high]);
    // Eight slats in two alternating colours fill the height: 2.05 m gives slats of about 0.26 m.
    const slat = high / 8;
    for (let row = 0; row < 8; row++)
      model.box([right - left, slat, 0.06], SLATS[row % 2] as Material, {
        x: (left + right) / 2,
        y: slat * row,
      });
    model.mark('');
  },
  window(model, across, up) {
    // The pane has to come before the leaf mark, since `pane` resets the mark when it is done.
    pane(model, across, up);
    model.mark(LEAF);
    frame(model, across, up);
    bars(model, across, up);
    model.mark('');
  },
  wtall(model, across, up) {
    pane(model, across, up);
    model.mark(LEAF);
    frame(model, across, up);
    bars(model, across, up);
    model.mark('');
  },
  wround(model, [left, right], [low, high]) {
    // The height alone sets the circle: a hole from 1.02 to 1.9 has its middle at 1.46 and a
    // radius of 0.44. The hole itself has square corners, which the spandrels close on both faces
    // of the wall.
    const [x, y, radius] = [(left + right) / 2, (low + high) / 2, (high - low) / 2];
    pane(model, [left, right], [low, high]);
    model.mark(LEAF);
    for (const z of [-WALL_THICKNESS / 2, WALL_THICKNESS / 2]) model.ring(radius, 0.05, TRIM, { x, y, z });
    spandrels(model, [x, y], radius);
    bars(model, [left, right], [low, high]);
    model.mark('');
  },
  glass(model, across, up) {
    // Unlike the other fillings, this one leaves its frame without the leaf mark.
    pane(model, across, up);
    frame(model, across, up);
  },
};

function frame(model: Model, [left, right]: Span, [low, high]: Span) {
  // The frame is 0.07 deeper than the wall, so it stands out by 0.035 on each face and covers the
  // cut edges.
  const [middle, width, depth] = [(left + right) / 2, right - left, WALL_THICKNESS + 0.07];
  for (const x of [left, right]) model.box([0.08, high - low, depth], TRIM, { x, y: low });
  model.box([width + 0.08, 0.08, depth], TRIM, { x: middle, y: high - 0.04 });
  // Holes that start at the floor, such as doors, get no sill.
  if (low > 0.02) model.box([width + 0.2, 0.07, depth + 0.1], TRIM, { x: middle, y: low - 0.05 });
}

function bars(model: Model, [left, right]: Span, [low, high]: Span) {
  const x = (left + right) / 2;
  model.box([0.045, high - low, 0.06], TRIM, { x, y: low });
  model.box([right - left, 0.045, 0.06], TRIM, { x, y: (low + high) / 2 });
}

function pane(model: Model, [left, right]: Span, [low, high]: Span) {
  model.mark(GLASS);
  model.quad([left, low, 0], [right, low, 0], [right, high, 0], [left, high, 0], PANE);
  model.mark('');
}

/** Closes the corners around a round window. */
function spandrels(model: Model, [x, y]: readonly [number, number], radius: number) {
  const STEPS = 6;
  for (const [right, up] of [
    [1, 1],
    [1, -1],
    [-1, 1],
    [-1, -1],
  ] as const)
    for (let step = 0; step < STEPS; step++) {
      // Walks a quarter circle in steps of 15 degrees; the signs in `right` and `up` mirror it
      // into all four corners. Each step adds a triangle from two points on the arc to the
      // square's corner. For a radius of 0.44, the first arc piece runs from 0.44 0 to about 0.425
      // 0.114, relative to the middle.
      const point = (at: number) => {
        const angle = (at / STEPS) * (Math.PI / 2);
        return [x + right * radius * Math.cos(angle), y + up * radius * Math.sin(angle)] as const;
      };
      const [[ax, ay], [bx, by]] = [point(step), point(step + 1)];
      const [cx, cy] = [x + right * radius, y + up * radius];
      for (const z of [-WALL_THICKNESS / 2, WALL_THICKNESS / 2])
        model.triangles([ax, ay, z, bx, by, z, cx, cy, z], PLASTER);
    }
}

function doors(model: Model, [left, right]: Span, [, high]: Span, leaves: number) {
  model.mark(LEAF);
  frame(model, [left, right], [0, high]);
  const width = (right - left) / leaves;
  for (let leaf = 0; leaf < leaves; leaf++) {
    const x = left + width * (leaf + 0.5);
    // Leaves a gap of 1 cm on each side of a leaf. The panels below are thicker than the leaf, so
    // they stand out on both faces.
    model.box([width - 0.02, high - 0.05, 0.07], DOOR, { x });
    for (const [y, tall] of [
      [0.18, 0.62],
      [0.98, 0.88],
    ] as const)
      model.box([width * 0.66, tall, 0.1], PANEL, { x, y });
    // A single door has its handle on the right. Of two leaves, the second has it on the left, so
    // that the handles meet: in a hole from 0 to 1.6, they are at 0.7 and 0.9.
    const handle = x + (leaf && leaves > 1 ? -1 : 1) * (width / 2 - 0.1);
    for (const z of [-0.075, 0.075]) model.ball(0.035, GOLD, { x: handle, y: 1, z }, 1);
  }
  model.mark('');
}

import { inRoom } from '../../../../art/kit/furnish.ts';
import { type Material, material, painted } from '../../../../art/kit/material.ts';
import type { Model } from '../../../../art/kit/model.ts';
import { CELL, WH } from './heights.ts';
import { FILLINGS, HOLES, PLASTER, type Span, TRIM, WALL_THICKNESS } from './openings.ts';
import { LEAF } from './shape.ts';

/** The height of walls, in metres. */
const WALL_HEIGHT = WH * CELL;

const BOARDS = painted(material('#fdfbf7', { pattern: 'siding', size: 0.22 }));
const SKIRTING = painted(material('#c9c4bc'));

/** A wall of one cell's length, along x from the origin. Its front faces +z. */
interface WallSide {
  opening?: string | undefined;
  /** Which sides are outdoors. These have boards. */
  isFrontOutside: boolean;
  isBackOutside: boolean;
  /** Whether there is another storey below. */
  isUpper: boolean;
}

export function buildWall(model: Model, { opening = '', isFrontOutside, isBackOutside, isUpper }: WallSide) {
  const faces: Faces = [isFrontOutside ? BOARDS : PLASTER, isBackOutside ? BOARDS : PLASTER];
  const hole = HOLES[opening];
  inRoom(model, () => {
    if (!hole) slab(model, [0, CELL], [0, WALL_HEIGHT], faces);
    else {
      const [[from, to], [low, high]] = hole;
      const [left, right] = [from * CELL, to * CELL];
      slab(model, [0, left], [0, WALL_HEIGHT], faces);
      slab(model, [right, CELL], [0, WALL_HEIGHT], faces);
      slab(model, [left, right], [high, WALL_HEIGHT], faces, LEAF);
      slab(model, [left, right], [0, low], faces);
      FILLINGS[opening]?.(model, [left, right], [low, high]);
    }
    skirting(model, hole);
    if (isUpper)
      model.box([CELL + WALL_THICKNESS, 0.27, WALL_THICKNESS + 0.06], TRIM, { x: CELL / 2, y: -0.26 });
  });
}

export function buildPost(model: Model) {
  inRoom(model, () => model.box([WALL_THICKNESS + 0.05, WALL_HEIGHT + 0.02, WALL_THICKNESS + 0.05], TRIM));
}

/** The height of the railing around a terrace, in metres. */
const RAILING = 0.85;

export function buildRailing(model: Model) {
  inRoom(model, () => {
    model.box([CELL, 0.06, 0.09], TRIM, { x: CELL / 2, y: RAILING });
    for (let post = 0; post <= 6; post++) {
      const wide = post % 6 ? 0.04 : 0.09;
      model.box([wide, RAILING, wide], TRIM, { x: (post * CELL) / 6 });
    }
  });
}

type Faces = readonly [front: Material, back: Material];

/**
 * Builds a part of the wall. `level` marks its top and bottom, so that they disappear with a door instead of floating
 * above it.
 */
function slab(model: Model, [left, right]: Span, [low, high]: Span, [front, back]: Faces, level = '') {
  if (right - left < 0.001 || high - low < 0.001) return;
  const z = WALL_THICKNESS / 2;
  model.quad([left, low, z], [right, low, z], [right, high, z], [left, high, z], front);
  model.quad([right, low, -z], [left, low, -z], [left, high, -z], [right, high, -z], back);
  model.mark(level);
  model.quad([left, high, z], [right, high, z], [right, high, -z], [left, high, -z], TRIM);
  model.quad([left, low, -z], [right, low, -z], [right, low, z], [left, low, z], TRIM);
  model.mark('');
  for (const x of [left, right])
    if (x > 0 && x < CELL) model.quad([x, low, z], [x, low, -z], [x, high, -z], [x, high, z], PLASTER);
}

function skirting(model: Model, hole: (typeof HOLES)[string] | undefined) {
  const [[from, to], [low]] = hole ?? [[1, 1], [0]];
  const parts: Span[] =
    low > 0.1
      ? [[0, 1]]
      : [
          [0, from],
          [to, 1],
        ];
  for (const [left, right] of parts)
    if (right > left)
      model.box([(right - left) * CELL, 0.11, WALL_THICKNESS + 0.035], SKIRTING, {
        x: ((left + right) / 2) * CELL,
      });
}

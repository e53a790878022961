import type { Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';
import { keptSquares, layDown, type Options, type Paint, type Square, viewAt } from './kept-squares.ts';
import { type Box, drawBeside, drawWithin, partOf, SIDE } from './square-places.ts';

export type { Follow } from './kept-squares.ts';
export type { Part } from './square-places.ts';

/** A chunk on the screen, and how much it is enlarged during a zoom. */
export interface LaidSquare extends Pick<Square, 'left' | 'top' | 'standing'> {
  larger?: number;
}

const SLICE = 8;

/**
 * Returns a function that draws the static parts of a world from cached chunks. After a zoom, enlarges the old ones
 * until all new ones are there, and fills gaps by `meanwhile`. Call `outdate` to repaint an area.
 */
export function paintedSquares(
  paint: Paint,
  meanwhile: (surface: Surface, view: View) => void,
  options: Options = {},
) {
  const { onSurface, outdate } = keptSquares(paint, options);

  function lay(surface: Surface, view: View): LaidSquare[] {
    const { squares, missing, former } = onSurface(surface, SLICE);
    const stretched = missing.length ? stretch(surface, former.values()) : [];
    if (missing.length)
      drawWithin(surface, squares.length ? missing : [], () => {
        const part = partOf(missing, surface.getTransform().a);
        const boxes = stretched.map(({ box }) => box);
        drawBeside(surface, boxes, () => meanwhile(surface, { ...view, ...part }));
        layStretched(surface, stretched);
      });
    layDown(surface, squares);
    return [...stretched, ...squares];
  }

  return Object.assign(lay, { outdate });
}

interface StretchedSquare extends LaidSquare {
  picture: HTMLCanvasElement;
  box: Box;
}

/** The positions of chunks from before the zoom, unless the map has been rotated. */
function stretch(surface: Surface, squares: Iterable<Square>) {
  const { a: scale, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const stretched: StretchedSquare[] = [];
  for (const { left, top, standing, surface: from, ...look } of squares) {
    if (look.view !== viewAt(look.scale)) continue;
    const larger = scale / look.scale;
    // Whole pixels avoid seams.
    const [x, y] = [Math.round(left * larger + e), Math.round(top * larger + f)];
    const [wide, tall] = [
      Math.round((left + SIDE) * larger + e) - x,
      Math.round((top + SIDE) * larger + f) - y,
    ];
    if (x >= width || y >= height || x + wide <= 0 || y + tall <= 0) continue;
    const box = [x, y, wide, tall] as const;
    stretched.push({ picture: from.canvas, box, left: x - e, top: y - f, larger, standing });
  }
  return stretched;
}

function layStretched(surface: Surface, squares: readonly StretchedSquare[]) {
  surface.save();
  surface.resetTransform();
  for (const { picture, box } of squares) surface.drawImage(picture, ...box);
  surface.restore();
}

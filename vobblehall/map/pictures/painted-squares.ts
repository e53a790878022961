import type { Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';
import { keptSquares, layDown, type Options, type Paint, type Square, viewAt } from './kept-squares.ts';
import { type Box, drawBeside, drawWithin, partOf, SIDE } from './square-places.ts';

export type { Follow } from './kept-squares.ts';
export type { Part } from './square-places.ts';

/** A square on screen, and how many times its size it is seen at while the map is being zoomed. */
export interface LaidSquare extends Pick<Square, 'left' | 'top' | 'standing'> {
  larger?: number;
}

/** Milliseconds a frame. */
const SLICE = 8;

/**
 * Lays what stands still in a world from kept squares, and tells what is on them. After a zoom those of before are stretched
 * until all are there, and `meanwhile` draws where there were none. Where something has changed, `outdate` has them painted
 * again.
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

/** Where squares from before the zoom are seen now, unless the map has been turned since. */
function stretch(surface: Surface, squares: Iterable<Square>) {
  const { a: scale, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const stretched: StretchedSquare[] = [];
  for (const { left, top, standing, surface: from, ...look } of squares) {
    if (look.view !== viewAt(look.scale)) continue;
    const larger = scale / look.scale;
    // On whole pixels, or seams would be seen.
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

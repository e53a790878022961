import type { Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';
import { type Chunk, chunkCache, drawChunks, type Options, type Paint, viewAt } from './chunk-cache.ts';
import { type Box, boundsOf, CHUNK_SIZE, drawOutside, drawWithin } from './chunk-grid.ts';

export type { Follow } from './chunk-cache.ts';
export type { Bounds } from './chunk-grid.ts';

/** A chunk on the screen, and how much it is enlarged during a zoom. */
export interface DrawnChunk extends Pick<Chunk, 'left' | 'top' | 'standing'> {
  larger?: number;
}

const SLICE_MS = 8;

/**
 * Returns a function that draws the static parts of a world from cached chunks. After a zoom, enlarges the old ones
 * until all new ones are there, and fills gaps by `drawMissing`. Call `invalidate` to repaint an area.
 */
export function cachedLayer(
  paint: Paint,
  drawMissing: (surface: Surface, view: View) => void,
  options: Options = {},
) {
  const { update, invalidate } = chunkCache(paint, options);

  function drawLayer(surface: Surface, view: View): DrawnChunk[] {
    const { chunks, missing, previous } = update(surface, SLICE_MS);
    const stretched = missing.length ? stretchChunks(surface, previous.values()) : [];
    if (missing.length)
      drawWithin(surface, chunks.length ? missing : [], () => {
        const part = boundsOf(missing, surface.getTransform().a);
        const boxes = stretched.map(({ box }) => box);
        drawOutside(surface, boxes, () => drawMissing(surface, { ...view, ...part }));
        drawStretched(surface, stretched);
      });
    drawChunks(surface, chunks);
    return [...stretched, ...chunks];
  }

  return Object.assign(drawLayer, { invalidate });
}

interface StretchedChunk extends DrawnChunk {
  picture: HTMLCanvasElement;
  box: Box;
}

/** The positions of chunks from before the zoom, unless the map has been rotated. */
function stretchChunks(surface: Surface, chunks: Iterable<Chunk>) {
  const { a: scale, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const stretched: StretchedChunk[] = [];
  for (const { left, top, standing, surface: from, ...look } of chunks) {
    if (look.view !== viewAt(look.scale)) continue;
    const larger = scale / look.scale;
    // Whole pixels avoid seams.
    const [x, y] = [Math.round(left * larger + e), Math.round(top * larger + f)];
    const [wide, tall] = [
      Math.round((left + CHUNK_SIZE) * larger + e) - x,
      Math.round((top + CHUNK_SIZE) * larger + f) - y,
    ];
    if (x >= width || y >= height || x + wide <= 0 || y + tall <= 0) continue;
    const box = [x, y, wide, tall] as const;
    stretched.push({ picture: from.canvas, box, left: x - e, top: y - f, larger, standing });
  }
  return stretched;
}

function drawStretched(surface: Surface, chunks: readonly StretchedChunk[]) {
  surface.save();
  surface.resetTransform();
  for (const { picture, box } of chunks) surface.drawImage(picture, ...box);
  surface.restore();
}

import { bar, type Surface } from '../../../map/shapes/paint.ts';
import { STEP } from '../../indoors/drawing/surfaces.ts';
import type { Point } from '../../indoors/presses.ts';
import type { Painting, RoomState } from '../room.ts';
import { pictureAt } from './loaded-pictures.ts';
import { rR } from './turns.ts';

/** A painting on one of the two visible walls. */
export interface Hung {
  art: Painting;
  side: 'back' | 'left';
  /** The painting's middle, in cells from the corner. */
  place: number;
}

const MIDDLE = -91;
/** With the frame. Walls are seen at an angle, so a square has to be drawn higher than wide. */
const WIDTH = 0.92 * STEP;
const HEIGHT = 1.2 * WIDTH;
const FRAME = 2;
/** Room units by which a tap may miss a painting. */
const TAP_TOLERANCE = 4;

export function visiblePaintings({ art, N }: RoomState, k: number): Hung[] {
  return art.flatMap((painting): Hung[] => {
    const place = painting.pos + 1;
    const [x, y] = rR(painting.wall ? 0 : place, painting.wall ? place : 0, k, N);
    if (!y) return [{ art: painting, side: 'back', place: x }];
    return x ? [] : [{ art: painting, side: 'left', place: y }];
  });
}

/** Draws a painting inside `drawOnBackWall` or `drawOnLeftWall`. */
export function drawPainting(surface: Surface, { selArt }: RoomState, { art, side, place }: Hung) {
  const left = (side === 'back' ? place : -place) * STEP - WIDTH / 2;
  const top = MIDDLE - HEIGHT / 2;
  if (selArt === art) bar(surface, '#f5c542', left - 3, top - 3, WIDTH + 6, HEIGHT + 6);
  bar(surface, 'rgba(20,10,10,.22)', left + 1, top + 3, WIDTH + 1, HEIGHT);
  bar(surface, '#2b2118', left, top, WIDTH, HEIGHT);
  const picture = pictureAt(art.thumb);
  if (!picture) return;
  surface.imageSmoothingEnabled = false;
  surface.drawImage(picture, left + FRAME, top + FRAME, WIDTH - 2 * FRAME, HEIGHT - 2 * FRAME);
  surface.imageSmoothingEnabled = true;
}

export function paintingAt(room: RoomState, k: number, { x, y }: Point) {
  return visiblePaintings(room, k).findLast(({ side, place }) => {
    const middle = (side === 'back' ? place : -place) * STEP;
    const up = y - (side === 'back' ? x : -x) / 2;
    return (
      Math.abs(x - middle) < WIDTH / 2 + TAP_TOLERANCE && Math.abs(up - MIDDLE) < HEIGHT / 2 + TAP_TOLERANCE
    );
  })?.art;
}

import type { BackdropRow } from '../../../../../records/creations/colours.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { crStageBg } from '../../kit/colours.ts';

/** The fraction of a picture that is left for the object, below the name. */
const ROOM = 0.9;

export function onStage(surface: Surface, [, from, to]: BackdropRow, draw: (side: number) => void) {
  const { width } = surface.canvas;
  crStageBg(surface, from, to);
  surface.save();
  surface.translate(((1 - ROOM) / 2) * width, 0.094 * width);
  draw(ROOM * width);
  surface.restore();
}

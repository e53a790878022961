import type { BackdropRow } from '../../../../../records/creations/colours.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { crStageBg } from '../../kit/colours.ts';

/** Share of a picture that is left to what stands on it, below the name. */
const ROOM = 0.9;

/** Draws something on its stage, below where the name will be. */
export function onStage(surface: Surface, [, from, to]: BackdropRow, draw: (side: number) => void) {
  const { width } = surface.canvas;
  crStageBg(surface, from, to);
  surface.save();
  surface.translate(((1 - ROOM) / 2) * width, 0.094 * width);
  draw(ROOM * width);
  surface.restore();
}

import { groundChanged, groundKey } from '../../../map/pictures/ground-key.ts';
import { paintedSquares } from '../../../map/pictures/painted-squares.ts';
import { worldPicture } from '../../../map/pictures/world-picture.ts';
import type { View } from '../../../map/view/view.ts';
import { footpaths, paintGround } from './ground.ts';

/** The island with the shallows around it, in world pixels. */
const ALL = { left: -1120, top: 3130, right: 1120, bottom: 4260 };
const ROUGHLY = 0.7;

let rough: { light: string; picture: HTMLCanvasElement } | undefined;

/** The whole island, not quite sharp, for the moments until the screen's own pictures are there. */
export function roughGround() {
  const light = groundKey();
  if (rough?.light === light) return rough.picture;
  const { left, top, right, bottom } = ALL;
  const { kept, surface } = worldPicture(left, top, right - left, bottom - top, ROUGHLY);
  paintGround(surface, ALL);
  rough = { light, picture: kept.picture };
  return kept.picture;
}

const layDown = paintedSquares(paintGround, (surface, { left, top, right, bottom }) => {
  const picture = roughGround();
  // One pixel of the open sea goes on to the edges of the screen.
  surface.drawImage(picture, 1, 1, 1, 1, left, top, right - left, bottom - top);
  surface.drawImage(picture, ALL.left, ALL.top, ALL.right - ALL.left, ALL.bottom - ALL.top);
});

let laid = '';

/** Lays the island and the sea around it on the screen. */
export function drawGround(surface: CanvasRenderingContext2D, view: View) {
  if (laid !== footpaths()) groundChanged();
  laid = footpaths();
  layDown(surface, view);
}

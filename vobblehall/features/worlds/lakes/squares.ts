import { groundKey } from '../../../map/pictures/ground-key.ts';
import { paintedSquares } from '../../../map/pictures/painted-squares.ts';
import { worldPicture } from '../../../map/pictures/world-picture.ts';
import { paintGround } from './ground.ts';
import { CORNERS } from './places.ts';
import { paintStanding } from './standing.ts';

const [[, top], [right], [, bottom], [left]] = CORNERS;
/** The whole world with the crowns of its farthest trees, in world pixels. */
const ALL = { left, top: top - 130, right, bottom };
/** Pixels for each of those. */
const ROUGHLY = 0.3;

let rough: { light: string; picture: HTMLCanvasElement } | undefined;

/** The whole world, not quite sharp, for the moments until the screen's own pictures are there. */
export function roughLand() {
  const light = groundKey();
  if (rough?.light === light) return rough.picture;
  const { kept, surface } = worldPicture(ALL.left, ALL.top, right - left, bottom - ALL.top, ROUGHLY);
  paintGround(surface, ALL);
  paintStanding(surface, ALL, false);
  rough = { light, picture: kept.picture };
  return kept.picture;
}

/** Meadows, water and roads. */
export const layGround = paintedSquares(paintGround, (surface) =>
  surface.drawImage(roughLand(), ALL.left, ALL.top, right - left, bottom - ALL.top),
);

export const layStanding = paintedSquares(paintStanding);

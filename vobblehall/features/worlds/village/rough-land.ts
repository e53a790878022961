import { paintThings } from '../../../map/buildings/standing-things.ts';
import { roughPicture } from '../../../map/pictures/rough-picture.ts';
import { paintGround } from './land/ground.ts';
import { CORNERS } from './places.ts';
import { vStatic } from './standing/standing.ts';

const [[, top], [right], [, bottom], [left]] = CORNERS;
/** As high as trees and mills at the far edge reach, in world pixels. */
const TALL = 70;

/** What is smaller than that is missed by nobody for a moment: fences, and what grows in the fields. */
const LARGE = 60;

/** The whole Village, not quite sharp, until the screen's own pictures are there. */
export const roughLand = roughPicture({ left, top: top - TALL, right, bottom }, 0.4, (surface, all) => {
  paintGround(surface, all);
  paintThings(
    surface,
    all,
    vStatic().filter(({ tall }) => tall >= LARGE),
  );
});

import { paintObjects } from '../../../map/buildings/static-objects.ts';
import { roughPicture } from '../../../map/pictures/rough-picture.ts';
import { paintGround } from './land/ground.ts';
import { CORNERS } from './places.ts';
import { vStatic } from './standing/standing.ts';

const [[, top], [right], [, bottom], [left]] = CORNERS;
/** The height of trees and mills above the far edge, in world pixels. */
const MAX_HEIGHT = 70;

/** The rough placeholder leaves out smaller objects, such as fences and crops. */
const MIN_ROUGH_HEIGHT = 60;

/** The whole Village in low resolution, until the sharp chunks are painted. */
export const roughLand = roughPicture({ left, top: top - MAX_HEIGHT, right, bottom }, 0.4, (surface, all) => {
  paintGround(surface, all);
  paintObjects(
    surface,
    all,
    vStatic().filter(({ tall }) => tall >= MIN_ROUGH_HEIGHT),
  );
});

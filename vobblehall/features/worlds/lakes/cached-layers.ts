import { cachedLayer } from '../../../map/pictures/cached-layer.ts';
import { roughPicture } from '../../../map/pictures/rough-picture.ts';
import { paintGround } from './ground.ts';
import { CORNERS } from './places.ts';
import { paintStanding } from './standing.ts';
import { TALLEST_TREE } from './woods.ts';

const [[, top], [right], [, bottom], [left]] = CORNERS;

export const roughLand = roughPicture(
  { left, top: top - TALLEST_TREE, right, bottom },
  0.3,
  (surface, all) => {
    paintGround(surface, all);
    paintStanding(surface, all, undefined, false);
  },
);

export const drawGround = cachedLayer(paintGround, roughLand.draw);

export const drawStanding = cachedLayer(
  (surface, part, follow) => paintStanding(surface, part, follow),
  roughLand.draw,
);

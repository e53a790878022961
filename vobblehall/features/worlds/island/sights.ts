import { ISLAND } from '../../../../records/plots.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import type { View } from '../../../map/view/view.ts';
import { shadeByClouds } from '../surroundings/cloud-shades.ts';
import { drawFromAbove } from './from-above.ts';
import { drawGround, roughGround } from './ground-chunks.ts';
import { drawNames } from './names.ts';
import { peopleOnShore } from './people.ts';
import { drawSeaplane, drawWater, sailboats } from './sea.ts';
import { drawBorders, drawUpright } from './standing.ts';
import { drawCourt, match } from './volleyball.ts';

export { islandCard as card } from './island-card.ts';
export { standing } from './standing.ts';
export { install } from './volleyball.ts';

export const prepare = roughGround.ready;

export function map(surface: CanvasRenderingContext2D, view: View) {
  drawGround(surface, view);
  drawWater(surface, view);
  drawCourt(surface);
  drawBorders(surface, view);
  drawUpright(surface, view, [...peopleOnShore(view), ...match(view.seconds), ...sailboats(view)]);
  shadeByClouds(surface, view, ISLAND);
  UPRIGHT.dOver(surface, view);
  UPRIGHT.parcelOver(surface, view);
  drawNames(surface, view);
  drawSeaplane(surface, view);
  drawFromAbove();
}

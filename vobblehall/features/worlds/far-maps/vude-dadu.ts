import { XO } from '../../../../records/worlds/far-maps/layout.ts';
import { litc } from '../../../map/light/colours.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';
import { shadeByClouds } from '../surroundings/cloud-shades.ts';
import { cachedMap } from './cached-map.ts';
import { drawNames } from './names.ts';
import { peopleAround } from './people.ts';
import { liftsRunning } from './resort/chairs.ts';
import { paintGround } from './resort/ground.ts';
import { skaters } from './resort/skaters.ts';
import { drawSmoke } from './resort/smoke.ts';
import { lifts, scenery } from './resort/standing.ts';
import { ridesOut, traffic } from './resort/traffic.ts';
import { refreshIfStale } from './state.ts';
import type { Round } from './streets.ts';

export { xCard as card } from './card.ts';

const cached = cachedMap('snow', { paintGround, scenery, landmarks: lifts });

export const { install, prepare, standing } = cached;

export function map(surface: Surface, view: View) {
  refreshIfStale();
  surface.fillStyle = litc([232, 239, 247], 1);
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  cached.layGround(surface, view);
  cached.layStanding(surface, view, moversAt(view.seconds));
  drawSmoke(surface, view);
  shadeByClouds(surface, view, XO);
  drawNames(surface, view, 'snow', ridesOut(view.seconds));
}

const WALKS: readonly Round[] = [
  [10, 13, 25, 23],
  [5, 18, 15, 33],
  [15, 23, 30, 33],
];

function moversAt(seconds: number) {
  return [
    ...liftsRunning(seconds),
    ...traffic(seconds),
    ...skaters(seconds),
    ...peopleAround(WALKS, 7, seconds),
  ];
}

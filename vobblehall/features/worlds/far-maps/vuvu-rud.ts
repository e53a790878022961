import type { Surface } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';
import { cachedMap } from './cached-map.ts';
import { drawNames } from './names.ts';
import { drawSparkles } from './night-city/bay.ts';
import { boats } from './night-city/boats.ts';
import { paintGround } from './night-city/ground.ts';
import { drawBeacons, drawClubSigns, drawSearchlights } from './night-city/lights.ts';
import { landmarks, scenery } from './night-city/standing.ts';
import { ridesOut, traffic } from './night-city/traffic.ts';
import { peopleAround } from './people.ts';
import { refreshIfStale } from './state.ts';
import type { Round } from './streets.ts';

export { xCard as card } from './card.ts';

const cached = cachedMap('neon', { paintGround, scenery, landmarks });

export const { install, prepare, standing } = cached;

export function map(surface: Surface, view: View) {
  refreshIfStale();
  surface.fillStyle = '#0e1024';
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  cached.layGround(surface, view);
  drawSparkles(surface, view);
  cached.layStanding(surface, view, moversAt(view.seconds));
  drawSearchlights(surface, view);
  drawClubSigns(surface, view);
  drawBeacons(surface, view);
  drawNames(surface, view, 'neon', ridesOut(view.seconds));
}

/** Between the arenas, along the quay, and around the clubs. */
const WALKS: readonly Round[] = [
  [2, 8, 31, 11.6],
  [3, 8.6, 30, 12.4],
  [10, 13, 25, 28],
  [5, 18, 20, 33],
  [30, 2, 31.5, 36],
];

function moversAt(seconds: number) {
  return [...boats(seconds), ...traffic(seconds), ...peopleAround(WALKS, 10, seconds)];
}

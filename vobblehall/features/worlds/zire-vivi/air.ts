/*
 * Draws what moves in the air above the park: fireworks at night, fountain jets and lost balloons.
 * Fireworks carry state from frame to frame in `bursts`, which advances by the steps since the
 * last call. Jets and balloons keep nothing and are computed from the time alone.
 */
import { PARK_START } from '../../../../records/worlds/zire-vivi/ground.ts';
import { clockNow } from '../../../map/clock.ts';
import { CUR } from '../../../map/light/light.ts';
import { line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { stepCounter } from '../../../map/street-life/steps.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { advanceBursts, drawBurst, type FireworkBurst } from '../city/sky/fireworks.ts';
import { builtOf, middleOf, pkP } from './places.ts';

/** The zoom from which fountains and balloons are visible. */
const MIN_ZOOM = 0.5;
const BALLOONS = ['#e84142', '#f59e0b', '#3b82f6', '#ec4899', '#10b981'];
/** Seconds that a lost balloon is visible, and seconds between two of them. */
const [RISES, NEXT] = [13, 17];
const JETS = 4;
/** Fireworks burst above the middle of the park, in every rotation. */
const FIREWORK_CELLS = [15, 24, 33].map((cell) => [PARK_START + cell, PARK_START + cell] as const);
/** Seconds between two shows, and their length. */
const [SHOW_EVERY, SHOW] = [75, 24];

const stepsSince = stepCounter();
let bursts: FireworkBurst[] = [];

export function drawAir(surface: Surface, view: View) {
  // A show fills the first 24 of every 75 seconds, if it is dark enough.
  const isShow = CUR.night > 0.6 && view.seconds % SHOW_EVERY < SHOW;
  // This comes before the zoom check, so fireworks keep running and stay visible when the map is
  // zoomed far out.
  bursts = advanceBursts(bursts, stepsSince(), isShow, FIREWORK_CELLS);
  for (const burst of bursts) drawBurst(surface, burst);
  if (view.zoom < MIN_ZOOM) return;
  const visible = (kind: 'decor' | 'stall', code: string) =>
    builtOf(kind).flatMap((built) => {
      const place = pkP(...middleOf(built));
      return built.item.code === code && isVisible(view, ...place) ? [place] : [];
    });
  // The drops of all fountains are gathered in one path and filled once.
  surface.beginPath();
  for (const [x, y] of visible('decor', 'p_fountain')) addJets(surface, x, y, 9);
  for (const [x, y] of visible('decor', 'p_jumpfountain')) addJets(surface, x, y, 15);
  surface.fillStyle = 'rgba(235,250,255,.8)';
  surface.fill();
  // Adding x shifts the time of each stall, so that stalls at different x don't release balloons
  // in step.
  for (const [x, y] of visible('stall', 'balloons')) drawBalloon(surface, x, y, view.seconds + x);
}

function drawBalloon(surface: Surface, x: number, y: number, seconds: number) {
  // Each cycle lasts 17 seconds: the balloon rises for 13 and is gone for the last 4.
  const time = seconds % NEXT;
  if (time > RISES) return;
  // The colour follows the number of the cycle: at 20 seconds, floor(20 / 17) = 1 picks the second
  // one.
  const colour = BALLOONS[Math.floor(seconds / NEXT) % BALLOONS.length] as string;
  const [left, top] = [x + 8 + 1.6 * time + 5 * Math.sin(0.9 * time), y - 26 - 15 * time];
  // Fades over the last 3 seconds: full until 10, half at 11.5, gone at 13.
  surface.globalAlpha = Math.min(1, (RISES - time) / 3);
  line(surface, 'rgba(255,255,255,.8)', 0.5, [left, top + 4], [left - 1.5 * Math.cos(0.9 * time), top + 15]);
  spot(surface, colour, left, top, 3.6, 4.5);
  spot(surface, 'rgba(255,255,255,.65)', left - 1.2, top - 1.6, 0.9, 1.4);
  // The surface is shared, so a faded balloon must not leave later drawing transparent.
  surface.globalAlpha = 1;
}

/** Adds drops that fly from the rim of a basin to its middle. */
function addJets(surface: Surface, x: number, y: number, reach: number) {
  const time = clockNow() / 900;
  for (let jet = 0; jet < JETS; jet++) {
    const angle = (jet / JETS) * 2 * Math.PI + 0.6;
    for (let drop = 0; drop < 5; drop++) {
      // Progress runs from 0 at the rim to 1 in the middle. Jets are a quarter of a cycle apart,
      // and drops of a jet follow closely.
      const progress = (time + jet / JETS + 0.055 * drop) % 1;
      const out = reach * (1 - progress);
      // A parabola that peaks halfway: with a reach of 9, a drop is 13 pixels up at progress 0.5
      // and 4 at both ends.
      const up = 4 * reach * progress * (1 - progress) + 4;
      const size = 1.9 - 0.22 * drop;
      // Halving the vertical part flattens the circle to the slant of the map.
      surface.rect(x + out * Math.cos(angle), y + 0.5 * out * Math.sin(angle) - up, size, size);
    }
  }
}

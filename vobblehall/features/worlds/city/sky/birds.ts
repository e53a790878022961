import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { stepCounter } from '../../../../map/street-life/steps.ts';
import type { View } from '../../../../map/view/view.ts';
import { between } from '../../../../shared/chance.ts';

/** Birds behind one another, in a V. */
export interface BirdFlock {
  /** Where the first one is, in world pixels as they are seen. */
  x: number;
  y: number;
  /** World pixels a step. */
  v: number;
  n: number;
  /** Where its wings are in their beat. */
  ph: number;
}

const MOST = 3;
/** How likely a new flock is in each step. */
const CHANCE = 0.004;

const stepsSince = stepCounter();
let flocks: BirdFlock[] = [];

/** Birds cross the sky by day, when it is dry. */
export function install() {
  UPRIGHT.v4Birds.after('birds', (surface, view) => {
    const steps = stepsSince();
    const { night, w } = CUR;
    if (night > 0.6 || w === 'storm' || w === 'rain') return;
    flocks = flyOn(flocks, view, steps);
    for (const flock of flocks) drawFlock(surface, flock, view.seconds);
  });
}

/** The flocks after so many steps; those that have left the view are gone. */
export function flyOn(
  before: readonly BirdFlock[],
  { left, top, right, bottom }: Pick<View, 'left' | 'top' | 'right' | 'bottom'>,
  steps: number,
): BirdFlock[] {
  const flying = before
    .map((flock) => ({ ...flock, x: flock.x + flock.v * steps, y: flock.y - 0.12 * flock.v * steps }))
    .filter(({ x, y }) => x > left - 120 && x < right + 60 && y > top - 60 && y < bottom + 60);
  if (flying.length >= MOST || Math.random() > CHANCE * steps) return flying;
  const y = between(top, top + 0.6 * (bottom - top));
  const n = Math.floor(between(3, 8));
  return [...flying, { x: left - 40, y, v: between(0.6, 1.1), n, ph: between(0, 6) }];
}

function drawFlock(surface: Surface, { x, y, n, ph }: BirdFlock, seconds: number) {
  surface.lineCap = 'round';
  surface.lineWidth = 1.2;
  surface.strokeStyle = 'rgba(30,30,40,.78)';
  surface.beginPath();
  for (let bird = 0; bird < n; bird++) {
    const row = Math.ceil(bird / 2);
    const beat = 2.2 * Math.sin(9 * seconds + ph + bird);
    layOutBird(surface, x - 9 * row, y + (bird % 2 ? 6 : -6) * row, beat);
  }
  surface.stroke();
  surface.lineCap = 'butt';
}

/** Two bent wings. */
function layOutBird(surface: Surface, x: number, y: number, beat: number) {
  surface.moveTo(x - 4.4, y - beat);
  surface.quadraticCurveTo(x - 2, y - 1.4 - 0.6 * beat, x, y);
  surface.quadraticCurveTo(x + 2, y - 1.4 - 0.6 * beat, x + 4.4, y - beat);
}

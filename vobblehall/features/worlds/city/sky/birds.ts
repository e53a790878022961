import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { stepCounter } from '../../../../map/street-life/steps.ts';
import type { View } from '../../../../map/view/view.ts';
import { randomBetween } from '../../../../shared/chance.ts';

export interface BirdFlock {
  /** The position of the first bird, in world pixels after the map's rotation. */
  x: number;
  y: number;
  /** In world pixels a step. */
  v: number;
  n: number;
  /** The phase of the wing beat. */
  ph: number;
}

const MAX_FLOCKS = 3;
/** The probability of a new flock in each step. */
const CHANCE = 0.004;

const stepsSince = stepCounter();
let flocks: BirdFlock[] = [];

/** Shows birds by day, if it is dry. */
export function install() {
  UPRIGHT.v4Birds.after('birds', (surface, view) => {
    const steps = stepsSince();
    const { night, w } = CUR;
    if (night > 0.6 || w === 'storm' || w === 'rain') return;
    flocks = moveFlocks(flocks, view, steps);
    for (const flock of flocks) drawFlock(surface, flock, view.seconds);
  });
}

/** Moves the flocks by a number of steps. Removes those out of view, and may add one. */
export function moveFlocks(
  before: readonly BirdFlock[],
  { left, top, right, bottom }: Pick<View, 'left' | 'top' | 'right' | 'bottom'>,
  steps: number,
): BirdFlock[] {
  const flying = before
    .map((flock) => ({ ...flock, x: flock.x + flock.v * steps, y: flock.y - 0.12 * flock.v * steps }))
    .filter(({ x, y }) => x > left - 120 && x < right + 60 && y > top - 60 && y < bottom + 60);
  if (flying.length >= MAX_FLOCKS || Math.random() > CHANCE * steps) return flying;
  const y = randomBetween(top, top + 0.6 * (bottom - top));
  const n = Math.floor(randomBetween(3, 8));
  return [...flying, { x: left - 40, y, v: randomBetween(0.6, 1.1), n, ph: randomBetween(0, 6) }];
}

function drawFlock(surface: Surface, { x, y, n, ph }: BirdFlock, seconds: number) {
  surface.lineCap = 'round';
  surface.lineWidth = 1.2;
  surface.strokeStyle = 'rgba(30,30,40,.78)';
  surface.beginPath();
  for (let bird = 0; bird < n; bird++) {
    const row = Math.ceil(bird / 2);
    const beat = 2.2 * Math.sin(9 * seconds + ph + bird);
    traceBird(surface, x - 9 * row, y + (bird % 2 ? 6 : -6) * row, beat);
  }
  surface.stroke();
  surface.lineCap = 'butt';
}

function traceBird(surface: Surface, x: number, y: number, beat: number) {
  surface.moveTo(x - 4.4, y - beat);
  surface.quadraticCurveTo(x - 2, y - 1.4 - 0.6 * beat, x, y);
  surface.quadraticCurveTo(x + 2, y - 1.4 - 0.6 * beat, x + 4.4, y - beat);
}

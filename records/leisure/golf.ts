/**
 * How the ball rolls: the page shows it, and the server plays the same strokes again. Plain arithmetic and square roots
 * give the same result in every browser.
 */
import type { Course } from './golf-courses.ts';

/** Coins for a round by its strokes; with more of them, the last one counts. */
export const golfPays = [3_000, 2_500, 2_000, 1_500, 1_000, 500, 300];

/** After so many, the round is over. */
export const MOST_STROKES = 10;

/** How often the ball moves in a second. */
export const STEPS = 60;

/** How far the middle of the ball gets. */
export const EDGES = { left: 38, top: 38, right: 602, bottom: 362 };
export const BALL = 8;
export const HOLE = 11;

/** How far a player pulls for the hardest stroke, and how far the ball then moves in a step. */
const FULL_PULL = 220;
const FASTEST = 18;
const SOFTEST = 0.03;
/** What is left of the speed after a step, and after a wall. */
const LEFT = { grass: 0.975, sand: 0.9, wall: 0.8 };
/** A faster ball rolls over the hole. */
const DROPS = 9;
const LIES = 0.05;

export interface Ball {
  x: number;
  y: number;
  /** How far it moves in a step. */
  right: number;
  down: number;
}

/** Where the ball is to go from where it lies, in whole pixels. */
export type Pull = readonly [right: number, down: number];

export function teeOff({ tee: [x, y] }: Course): Ball {
  return { x, y, right: 0, down: 0 };
}

/** How hard a stroke is, up to 1; 0 for one that was taken back. */
export function powerOf([right, down]: Pull) {
  const power = Math.min(1, length(right, down) / FULL_PULL);
  return power < SOFTEST ? 0 : power;
}

export function hit(ball: Ball, pull: Pull) {
  const [right, down] = pull;
  const speed = (FASTEST * powerOf(pull)) / (length(right, down) || 1);
  ball.right = right * speed;
  ball.down = down * speed;
}

/** Moves the ball by one step. */
export function roll(ball: Ball, course: Course): 'rolls' | 'lies' | 'in' {
  ball.x += ball.right;
  ball.y += ball.down;
  const isInSand = course.sand.some(([x, y, radius]) => length(ball.x - x, ball.y - y) < radius);
  const left = isInSand ? LEFT.sand : LEFT.grass;
  ball.right *= left;
  ball.down *= left;
  stayInside(ball);
  for (const wall of course.walls) bounceOff(ball, wall);
  const [x, y] = course.hole;
  const speed = length(ball.right, ball.down);
  if (speed < DROPS && length(ball.x - x, ball.y - y) < HOLE) return 'in';
  return speed > LIES ? 'rolls' : 'lies';
}

/** Plays a whole round again, and tells its strokes; nothing for one that isn't over. */
export function strokesOf(course: Course, pulls: readonly Pull[]) {
  const ball = teeOff(course);
  for (const [index, pull] of pulls.entries()) {
    if (!powerOf(pull)) return;
    hit(ball, pull);
    let now = roll(ball, course);
    while (now === 'rolls') now = roll(ball, course);
    if (now === 'in' || index + 1 === MOST_STROKES) return index + 1;
  }
}

function stayInside(ball: Ball) {
  const { left, top, right, bottom } = EDGES;
  if (ball.x < left || ball.x > right) ball.right *= -LEFT.wall;
  if (ball.y < top || ball.y > bottom) ball.down *= -LEFT.wall;
  ball.x = Math.min(right, Math.max(left, ball.x));
  ball.y = Math.min(bottom, Math.max(top, ball.y));
}

/** Pushes the ball out on the side where it is in least. */
function bounceOff(ball: Ball, [x, y, across, down]: Course['walls'][number]) {
  const fromMiddle = [ball.x - x - across / 2, ball.y - y - down / 2] as const;
  const inX = across / 2 + BALL - Math.abs(fromMiddle[0]);
  const inY = down / 2 + BALL - Math.abs(fromMiddle[1]);
  if (inX <= 0 || inY <= 0) return;
  if (inX < inY) {
    ball.x += fromMiddle[0] < 0 ? -inX : inX;
    ball.right *= -LEFT.wall;
  } else {
    ball.y += fromMiddle[1] < 0 ? -inY : inY;
    ball.down *= -LEFT.wall;
  }
}

function length(x: number, y: number) {
  return Math.sqrt(x * x + y * y);
}

/** The physics of the golf ball. The server replays every stroke, so results have to be equal in all browsers. */
import type { Course } from './golf-courses.ts';

/** Coins for a round, by the number of strokes. The last entry is for all higher numbers. */
export const golfPays = [3_000, 2_500, 2_000, 1_500, 1_000, 500, 300] as const;

export const HOLE_IN_ONE = golfPays[0];

export const MAX_STROKES = 10;

/** Simulation steps per second. */
export const STEPS_PER_SECOND = 60;

/** The area for the centre of the ball. */
export const EDGES = { left: 38, top: 38, right: 602, bottom: 362 };
export const BALL = 8;
export const HOLE = 11;

/** The distance of a pull for full power, and the ball's speed after it in pixels per step. */
const FULL_PULL = 220;
const FASTEST = 18;
const SOFTEST = 0.03;
/** The factor on the speed for each step on grass or sand, and for hitting a wall. */
const DAMPING = { grass: 0.975, sand: 0.9, wall: 0.8 };
/** Faster balls roll over the hole. */
const MAX_DROP_SPEED = 9;
const REST_SPEED = 0.05;

export interface Ball {
  x: number;
  y: number;
  /** The velocity in pixels per step. */
  right: number;
  down: number;
}

/** The direction and strength of a stroke, in whole pixels from the ball. */
export type Pull = readonly [right: number, down: number];

export function teeOff({ tee: [x, y] }: Course): Ball {
  return { x, y, right: 0, down: 0 };
}

/** The power of a stroke, up to 1. 0 if the player has cancelled it. */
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

export function roll(ball: Ball, course: Course): 'rolls' | 'lies' | 'in' {
  ball.x += ball.right;
  ball.y += ball.down;
  const isInSand = course.sand.some(([x, y, radius]) => length(ball.x - x, ball.y - y) < radius);
  const left = isInSand ? DAMPING.sand : DAMPING.grass;
  ball.right *= left;
  ball.down *= left;
  stayInside(ball);
  for (const wall of course.walls) bounceOff(ball, wall);
  const [x, y] = course.hole;
  const speed = length(ball.right, ball.down);
  if (speed < MAX_DROP_SPEED && length(ball.x - x, ball.y - y) < HOLE) return 'in';
  return speed > REST_SPEED ? 'rolls' : 'lies';
}

/** Replays a round and returns the number of strokes. Undefined if the round isn't over. */
export function strokesOf(course: Course, pulls: readonly Pull[]) {
  const ball = teeOff(course);
  for (const [index, pull] of pulls.entries()) {
    if (!powerOf(pull)) return;
    hit(ball, pull);
    let now = roll(ball, course);
    while (now === 'rolls') now = roll(ball, course);
    if (now === 'in' || index + 1 === MAX_STROKES) return index + 1;
  }
}

function stayInside(ball: Ball) {
  const { left, top, right, bottom } = EDGES;
  if (ball.x < left || ball.x > right) ball.right *= -DAMPING.wall;
  if (ball.y < top || ball.y > bottom) ball.down *= -DAMPING.wall;
  ball.x = Math.min(right, Math.max(left, ball.x));
  ball.y = Math.min(bottom, Math.max(top, ball.y));
}

/** Moves the ball out of the wall by the shortest way. */
function bounceOff(ball: Ball, [x, y, across, down]: Course['walls'][number]) {
  const fromMiddle = [ball.x - x - across / 2, ball.y - y - down / 2] as const;
  const inX = across / 2 + BALL - Math.abs(fromMiddle[0]);
  const inY = down / 2 + BALL - Math.abs(fromMiddle[1]);
  if (inX <= 0 || inY <= 0) return;
  if (inX < inY) {
    ball.x += fromMiddle[0] < 0 ? -inX : inX;
    ball.right *= -DAMPING.wall;
  } else {
    ball.y += fromMiddle[1] < 0 ? -inY : inY;
    ball.down *= -DAMPING.wall;
  }
}

function length(x: number, y: number) {
  return Math.sqrt(x * x + y * y);
}

/** Draws the day's course from above. */
import { BALL, type Ball, EDGES, HOLE, type Pull, powerOf } from '../../../../records/leisure/golf.ts';
import type { Course, Wall } from '../../../../records/leisure/golf-courses.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';
import { drawAim, drawBall } from './putt.ts';

/** The size of a course in its own units. */
export const WIDTH = 640;
const HEIGHT = 400;
const RIM = 12;

interface GreenState {
  course: Course;
  ball: Ball;
  aim: Pull | undefined;
  isIn: boolean;
  seconds: number;
}

/**
 * Paints from back to front in course units. A surface 320 wide gets a scale of 0.5, and restoring
 * at the end keeps that scale from adding up over the frames.
 */
export function drawGreen(surface: Surface, size: Size, state: GreenState) {
  const { course, ball, aim, isIn, seconds } = state;
  const scale = size.wide / WIDTH;
  surface.save();
  surface.scale(scale, scale);
  drawBeach(surface, seconds);
  drawGrass(surface, course);
  for (const wall of course.walls) drawWall(surface, wall);
  // The aim appears only for a pull that would count as a stroke.
  if (aim && powerOf(aim)) drawAim(surface, course, ball, aim);
  if (!isIn) drawBall(surface, ball);
  drawFlag(surface, course.hole, seconds);
  drawPalms(surface);
  surface.restore();
}

function drawBeach(surface: Surface, seconds: number) {
  bar(surface, '#2aa4c8', 0, 0, WIDTH, HEIGHT);
  surface.strokeStyle = 'rgba(255,255,255,.35)';
  surface.lineWidth = 2;
  surface.beginPath();
  // Sixteen rows of waves, each shifted by 61 against the one above. Rows start between -90 and 0,
  // so the left side has no gap, and the pattern repeats every 10 seconds (90 / 9).
  for (let row = 0; row < HEIGHT / 26; row++)
    for (let x = ((seconds * 9 + row * 61) % 90) - 90; x < WIDTH; x += 90) {
      surface.moveTo(x, 26 * row);
      surface.quadraticCurveTo(x + 16, 26 * row - 6, x + 32, 26 * row);
    }
  surface.stroke();
}

function drawGrass(surface: Surface, { sand, hole }: Course) {
  const { left, top, right, bottom } = EDGES;
  // The grass reaches one ball radius beyond EDGES, so a ball centred on an edge just touches the
  // rim.
  const [x, y, across, down] = [left - BALL, top - BALL, right - left + 2 * BALL, bottom - top + 2 * BALL];
  // Each box covers the middle of the one before, leaving rings of sand and wood around the grass.
  box(surface, '#f3e2ae', x - 28, y - 28, across + 56, down + 56, 44);
  box(surface, '#e6cf94', x - 20, y - 20, across + 40, down + 40, 36);
  box(surface, '#7a4a26', x - RIM, y - RIM + 3, across + 2 * RIM, down + 2 * RIM, 22);
  box(surface, '#b9793f', x - RIM, y - RIM, across + 2 * RIM, down + 2 * RIM, 22);
  box(surface, '#2f8f43', x, y, across, down, 12);
  // The clip keeps stripes and sand inside the rounded corners, including the last stripe, which
  // may stick out on the right.
  surface.save();
  surface.beginPath();
  surface.roundRect(x + 2, y + 3, across - 4, down - 5, 11);
  surface.clip();
  for (let stripe = 0; stripe * 48 < across; stripe++)
    bar(surface, stripe % 2 ? '#4fc05f' : '#45b255', x + 48 * stripe, y, 48, down);
  for (const [sx, sy, radius] of sand) {
    spot(surface, '#c9ab68', sx, sy, radius);
    spot(surface, '#f0dba2', sx, sy + 1.5, radius - 3);
    for (let grain = 1; grain < 26; grain++) {
      // The root spreads the grains evenly over the area: in a bunker of radius 50, grain 13 lies
      // about 30 from the centre. Nothing is random here, so the grains stay put from frame to
      // frame.
      const [angle, far] = [grain * 2.4, radius * 0.86 * Math.sqrt(grain / 26)];
      spot(surface, '#d8bd7d', sx + far * Math.cos(angle), sy + far * Math.sin(angle), 1.3);
    }
  }
  // Ends the clip before the hole is drawn.
  surface.restore();
  spot(surface, '#2c7d3b', hole[0], hole[1], HOLE + 3);
  spot(surface, '#12210f', hole[0], hole[1], HOLE);
}

function box(
  surface: Surface,
  colour: string,
  x: number,
  y: number,
  across: number,
  down: number,
  round: number,
) {
  surface.fillStyle = colour;
  surface.beginPath();
  surface.roundRect(x, y, across, down, round);
  surface.fill();
}

/** Walls are a little higher than the grass, and cast a shadow. */
function drawWall(surface: Surface, [x, y, across, down]: Wall) {
  // Shadow first, then the side 3 units lower, then the top, which leaves only a strip of each in
  // sight.
  box(surface, 'rgba(14,50,22,.4)', x, y + 9.6, across, down, 5);
  box(surface, '#7a4a26', x, y + 3, across, down, 5);
  box(surface, '#c98a4b', x, y, across, down, 5);
  surface.strokeStyle = '#e0a768';
  surface.lineWidth = 2;
  surface.strokeRect(x + 4, y + 4, across - 8, down - 8);
}

function drawFlag(surface: Surface, [x, y]: Course['hole'], seconds: number) {
  const top = y - 62;
  bar(surface, '#f4f0e6', x - 1.5, top, 3, 62);
  // Moves only the control points of the curves, by up to 4 units, so the corners of the flag stay
  // fixed while its edges ripple about every 1.6 seconds.
  const wave = 4 * Math.sin(4 * seconds);
  surface.fillStyle = '#e8383c';
  surface.beginPath();
  surface.moveTo(x + 1, top);
  surface.quadraticCurveTo(x + 16, top + 4 + wave, x + 34, top + 11);
  surface.quadraticCurveTo(x + 16, top + 18 + wave, x + 1, top + 23);
  surface.fill();
}

function drawPalms(surface: Surface) {
  for (const [x, y, size] of [
    [14, 30, 2.4],
    [626, 372, 2.6],
    [18, 386, 2.1],
  ] as const) {
    // Saved for each palm, as the shift and scale would otherwise carry over to the next.
    surface.save();
    surface.translate(x, y);
    surface.scale(size, size);
    inLight(DAYENV, () => spr(surface, 't_palm', 0, 4));
    surface.restore();
  }
}

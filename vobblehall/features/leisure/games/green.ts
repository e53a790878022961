/** Draws the day's course from above. On phones it is upright, and players putt upwards. */
import { BALL, type Ball, EDGES, HOLE, type Pull, powerOf } from '../../../../records/leisure/golf.ts';
import type { Course, Wall } from '../../../../records/leisure/golf-courses.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';
import { type CourseView, inWindow, lieIn, WIDE } from './course-view.ts';
import { drawAim, drawBall } from './putt.ts';

const RIM = 12;

interface Shown {
  course: Course;
  ball: Ball;
  aim: Pull | undefined;
  isIn: boolean;
  seconds: number;
}

export function drawGreen(surface: Surface, size: Size, shown: Shown) {
  const { course, ball, aim, isIn, seconds } = shown;
  const lie = lieIn(size);
  drawBeach(surface, size, seconds);
  surface.save();
  surface.translate(lie.left, lie.top);
  surface.scale(lie.scale, lie.scale);
  if (lie.isUpright) surface.transform(0, -1, 1, 0, 0, WIDE);
  drawGrass(surface, course);
  for (const wall of course.walls) drawWall(surface, wall, lie);
  if (aim && powerOf(aim)) drawAim(surface, course, ball, aim);
  if (!isIn) drawBall(surface, ball, lie);
  surface.restore();
  const [flagX = 0, flagY = 0] = inWindow(lie, ...course.hole);
  drawFlag(surface, flagX, flagY, lie.scale, seconds);
  drawPalms(surface, lie);
}

function drawBeach(surface: Surface, { wide, high }: Size, seconds: number) {
  bar(surface, '#2aa4c8', 0, 0, wide, high);
  surface.strokeStyle = 'rgba(255,255,255,.35)';
  surface.lineWidth = 2;
  surface.beginPath();
  for (let row = 0; row < high / 26; row++)
    for (let x = ((seconds * 9 + row * 61) % 90) - 90; x < wide; x += 90) {
      surface.moveTo(x, 26 * row);
      surface.quadraticCurveTo(x + 16, 26 * row - 6, x + 32, 26 * row);
    }
  surface.stroke();
}

function drawGrass(surface: Surface, { sand, hole }: Course) {
  const { left, top, right, bottom } = EDGES;
  const [x, y, across, down] = [left - BALL, top - BALL, right - left + 2 * BALL, bottom - top + 2 * BALL];
  box(surface, '#f3e2ae', x - 28, y - 28, across + 56, down + 56, 44);
  box(surface, '#e6cf94', x - 20, y - 20, across + 40, down + 40, 36);
  box(surface, '#7a4a26', x - RIM, y - RIM + 3, across + 2 * RIM, down + 2 * RIM, 22);
  box(surface, '#b9793f', x - RIM, y - RIM, across + 2 * RIM, down + 2 * RIM, 22);
  box(surface, '#2f8f43', x, y, across, down, 12);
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
      const [angle, far] = [grain * 2.4, radius * 0.86 * Math.sqrt(grain / 26)];
      spot(surface, '#d8bd7d', sx + far * Math.cos(angle), sy + far * Math.sin(angle), 1.3);
    }
  }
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

/**
 * Walls are a little higher than the grass. Their shadow always falls down the screen, even if the course is rotated.
 */
function drawWall(surface: Surface, [x, y, across, down]: Wall, { isUpright }: CourseView) {
  const [right, below] = isUpright ? [-6, 0] : [0, 6];
  box(surface, 'rgba(14,50,22,.4)', x + 1.6 * right, y + 1.6 * below, across, down, 5);
  box(surface, '#7a4a26', x + right / 2, y + below / 2, across, down, 5);
  box(surface, '#c98a4b', x, y, across, down, 5);
  surface.strokeStyle = '#e0a768';
  surface.lineWidth = 2;
  surface.strokeRect(x + 4, y + 4, across - 8, down - 8);
}

function drawFlag(surface: Surface, x: number, y: number, scale: number, seconds: number) {
  const tall = 62 * scale;
  bar(surface, '#f4f0e6', x - 1.5, y - tall, 3, tall);
  const wave = 4 * scale * Math.sin(4 * seconds);
  surface.fillStyle = '#e8383c';
  surface.beginPath();
  surface.moveTo(x + 1, y - tall);
  surface.quadraticCurveTo(
    x + 16 * scale,
    y - tall + 4 * scale + wave,
    x + 34 * scale,
    y - tall + 11 * scale,
  );
  surface.quadraticCurveTo(x + 16 * scale, y - tall + 18 * scale + wave, x + 1, y - tall + 23 * scale);
  surface.fill();
}

function drawPalms(surface: Surface, lie: CourseView) {
  for (const [x, y, size] of [
    [14, 30, 2.4],
    [626, 372, 2.6],
    [18, 386, 2.1],
  ] as const) {
    surface.save();
    surface.translate(...(inWindow(lie, x, y) as [number, number]));
    surface.scale(size * lie.scale, size * lie.scale);
    inLight(DAYENV, () => spr(surface, 't_palm', 0, 4));
    surface.restore();
  }
}

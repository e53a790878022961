/*
 * Draws the ball and the preview of a stroke. The preview plays the pull on a copy with the same
 * hit and roll as the real stroke.
 */
import { BALL, type Ball, hit, type Pull, powerOf, roll } from '../../../../records/leisure/golf.ts';
import type { Course } from '../../../../records/leisure/golf-courses.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';

export function drawAim(surface: Surface, course: Course, ball: Ball, aim: Pull) {
  // hit and roll change the ball they are given, so the real one must stay out of it.
  const ghost = { ...ball };
  hit(ghost, aim);
  const power = powerOf(aim);
  surface.fillStyle = power > 0.8 ? '#ffb199' : power > 0.4 ? '#ffe58a' : '#ffffff';
  // Every second step gets a dot, at most 13, shrinking from about 4.2 to 1.5.
  for (let step = 1; step <= 26; step++) {
    if (roll(ghost, course) !== 'rolls') break;
    if (step % 2) continue;
    surface.beginPath();
    surface.arc(ghost.x, ghost.y, 4.4 - step / 9, 0, 7);
    surface.fill();
  }
  surface.strokeStyle = '#ffffff';
  surface.lineWidth = 3;
  surface.beginPath();
  surface.arc(ball.x, ball.y, 17, -Math.PI / 2, -Math.PI / 2 + 2 * Math.PI * power);
  surface.stroke();
}

export function drawBall(surface: Surface, { x, y }: Ball) {
  spot(surface, 'rgba(10,40,18,.45)', x, y + 4, BALL);
  spot(surface, '#dfe6ee', x, y, BALL);
  spot(surface, '#ffffff', x, y - 4 / 3, BALL - 1.8);
}

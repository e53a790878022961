import { litc, rgb } from '../../../../map/light/colours.ts';
import { bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { GV } from '../../../../map/view/projection.ts';

const HULLS = ['#f4f1ea', '#e84142', '#2f6fb3', '#f5c542', '#1f9d6b'];
/** The direction of larger x, in world pixels without rotation. */
const X_DIRECTION = [2, 1] as const;

/** Draws a small boat that faces larger x, or smaller x if `isBackwards`. `h` picks its colour. */
export function mBoat(
  surface: Surface,
  x: number,
  y: number,
  h: number,
  { isMoving = false, isBackwards = false } = {},
) {
  const [dx, dy] = GV(...X_DIRECTION);
  surface.save();
  surface.translate(x, y);
  surface.rotate(Math.atan2(dy, dx) + (isBackwards ? Math.PI : 0));
  spot(surface, 'rgba(0,30,50,.3)', 0.5, 1.6, 9, 2.6);
  surface.fillStyle = litc(rgb(HULLS[h % 5] as string), 1);
  surface.beginPath();
  surface.moveTo(-9, -1.8);
  surface.lineTo(6, -1.8);
  surface.quadraticCurveTo(10, 0, 6, 1.8);
  surface.lineTo(-9, 1.8);
  surface.closePath();
  surface.fill();
  surface.strokeStyle = 'rgba(0,0,0,.35)';
  surface.lineWidth = 0.6;
  surface.stroke();
  bar(surface, litc([250, 250, 248], 1), -5, -1.1, 6, 2.2);
  bar(surface, litc([120, 170, 210], 1), -4.4, -1.4, 3.4, 2.2);
  if (isMoving)
    for (const side of [-1, 1])
      line(surface, 'rgba(255,255,255,.6)', 0.9, [-10, 1.2 * side], [-15, 2.4 * side]);
  surface.restore();
}

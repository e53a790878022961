import { shade } from '../../../../map/light/colours.ts';
import { line, type Point, type Surface } from '../../../../map/shapes/paint.ts';
import type { Body } from './body.ts';
import { drawEyes, drawFace, RADIUS } from './face.ts';
import { HAIR } from './hair.ts';
import { oval, rounded } from './strokes.ts';

/** Draws neck, head and hair. Within them, the middle of the head is the origin. */
export function drawHead(surface: Surface, body: Body) {
  const { skin, hairStyle, extra } = body;
  rounded(surface, skin(0.8), [-0.6, -12.4], [1.2, 1.3], 0.4);
  surface.save();
  surface.translate(0, -14.05);
  oval(surface, skin(0.85), [2.45, 0.3], [0.45, 0.65]);
  drawFace(surface, body, [0, 0], [0.94 * RADIUS, RADIUS]);
  drawEyes(surface, body);
  if (body.isNear)
    for (const x of [-1.55, 1.5]) oval(surface, 'rgba(240,110,120,.35)', [x, 1.05], [0.42, 0.24]);
  drawMouth(surface, body);
  HAIR[hairStyle](surface, body);
  if (extra === 'Glasses' || extra === 'Shades') drawLenses(surface, extra === 'Shades');
  surface.restore();
}

function drawMouth(surface: Surface, { isNear }: Body) {
  surface.strokeStyle = shade('#7a3b2a', 1);
  surface.lineWidth = isNear ? 0.22 : 0.3;
  surface.beginPath();
  surface.arc(0, 1.05, 0.55, 0.35, Math.PI - 0.35);
  surface.stroke();
}

function drawLenses(surface: Surface, areDark: boolean) {
  const corners: Point[] = [
    [-2, -0.45],
    [0.3, -0.45],
  ];
  for (const corner of corners)
    rounded(surface, areDark ? '#111' : 'rgba(200,230,255,.55)', corner, [1.7, 1.1], 0.4);
  line(surface, '#222', 0.3, [-0.3, -0.1], [0.3, -0.1]);
  if (!areDark) return;
  for (const x of [-1.7, 0.6]) rounded(surface, 'rgba(255,255,255,.5)', [x, -0.3], [0.5, 0.25], 0);
}

import { area, type Point, type Surface } from '../../../../map/shapes/paint.ts';
import type { Body } from './body.ts';
import { drawEyes, drawFace, RADIUS } from './face.ts';
import { oval } from './strokes.ts';

/** What grows on a head whose middle is the origin. */
export const HAIR: Record<Body['hairStyle'], (surface: Surface, body: Body) => void> = {
  Bald() {},
  Short: drawCap,
  Long(surface, body) {
    oval(surface, body.hair(0.72), [0, 0.6], [1.08 * RADIUS, 1.18 * RADIUS]);
    drawFace(surface, body, [0, 0.2], [0.8 * RADIUS, 0.85 * RADIUS], 0.85);
    drawEyes(surface, body);
    drawCap(surface, body);
  },
  Spiky(surface, body) {
    for (const spike of [-2, -1, 0, 1, 2])
      area(
        surface,
        body.hair(1),
        [1.1 * spike - 1, -1.4],
        [1.25 * spike, -4.6 + 0.4 * Math.abs(spike)],
        [1.1 * spike + 1, -1.4],
      );
    drawCap(surface, body);
  },
  Bun(surface, body) {
    drawCap(surface, body);
    oval(surface, body.hair(1), [0.2, -3.2], [1.35, 1.2]);
    shine(surface, body, [-0.2, -3.5], [0.55, 0.35]);
  },
  Afro(surface, body) {
    oval(surface, body.hair(1), [0, -1], [1.35 * RADIUS, 1.15 * RADIUS]);
    shine(surface, body, [-1.3, -2.4], [1.2, 0.7]);
    drawFace(surface, body, [0, 0.6], [0.82 * RADIUS, 0.75 * RADIUS], 0.85);
    drawEyes(surface, body, 0.3);
  },
  Mohawk(surface, body) {
    surface.fillStyle = body.hair(1);
    surface.beginPath();
    surface.moveTo(-0.8, -1.9);
    surface.quadraticCurveTo(0, -5.4, 0.8, -1.9);
    surface.fill();
    shine(surface, body, [-0.2, -3.4], [0.3, 0.6]);
  },
};

/** Hair that lies on the head. */
function drawCap(surface: Surface, body: Body) {
  surface.fillStyle = body.hair(1);
  surface.beginPath();
  surface.ellipse(0, -0.55, 1.02 * RADIUS, 0.92 * RADIUS, 0, 1.03 * Math.PI, 1.97 * Math.PI);
  surface.lineTo(0.98 * RADIUS, -0.2);
  surface.quadraticCurveTo(0.6, -1.7, -0.98 * RADIUS, -0.3);
  surface.fill();
  shine(surface, body, [-0.9, -2.2], [1.1, 0.38], -0.35);
}

function shine(surface: Surface, { hair }: Body, place: Point, size: Point, turn = 0) {
  surface.globalAlpha = 0.6;
  oval(surface, hair(1.45), place, size, 0, 2 * Math.PI, turn);
  surface.globalAlpha = 1;
}

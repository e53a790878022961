import { shade } from '../../../../map/light/colours.ts';
import { area, bar, type Surface } from '../../../../map/shapes/paint.ts';
import type { Body } from './body.ts';
import { limb, oval } from './strokes.ts';

const COLLAR = -11.3;

/** The top with everything on it. */
export function drawTorso(surface: Surface, body: Body) {
  const { top, cut, extra } = body;
  surface.save();
  surface.beginPath();
  surface.roundRect(-2.45, COLLAR, 4.9, 6.4, 1.7);
  surface.clip();
  bar(surface, top(1), -2.45, COLLAR, 4.9, 6.4);
  bar(surface, top(0.74), 0.9, COLLAR, 2, 6.4);
  surface.globalAlpha = 0.55;
  bar(surface, top(1.2), -2.45, COLLAR, 1.1, 6.4);
  surface.globalAlpha = 1;
  CUTS[cut](surface, body);
  bar(surface, 'rgba(0,0,0,.18)', -2.5, -5.6, 5, 0.7);
  surface.restore();
  if (cut === 'Hoodie') oval(surface, top(0.8), [0, -11.5], [2.8, 1.3], Math.PI, 2 * Math.PI);
  if (extra === 'Gold chain') drawChain(surface);
}

const CUTS: Record<Body['cut'], (surface: Surface, body: Body) => void> = {
  'T-shirt': (surface, { skin }) => oval(surface, skin(0.95), [0, COLLAR], [1.05, 0.7], 0, Math.PI),
  Suit(surface, { top }) {
    area(surface, shade('#f4f4f4', 1), [-1.3, COLLAR], [0, -7.8], [1.3, COLLAR]);
    area(surface, shade('#c62828', 1), [-0.4, -10.6], [0.4, -10.6], [0.25, -8.4], [0, -8], [-0.25, -8.4]);
    bar(surface, top(0.6), -0.15, -7.6, 0.3, 2.6);
  },
  Hoodie(surface, { top }) {
    bar(surface, top(0.85), -1.4, -8.4, 2.8, 1.6);
    for (const side of [-1, 1])
      limb(surface, shade('#ffffff', 0.9), 0.3, [0.5 * side, -11], [0.6 * side, -9.3]);
  },
  'Tank top'(surface, { skin }) {
    for (const left of [-2.6, 1.5]) bar(surface, skin(0.95), left, -11.4, 1.1, 2.4);
    oval(surface, skin(0.95), [0, COLLAR], [1.3, 1], 0, Math.PI);
  },
};

function drawChain(surface: Surface) {
  surface.strokeStyle = shade('#f5c542', 1.1);
  surface.lineWidth = 0.55;
  surface.beginPath();
  surface.arc(0, -11, 1.7, 0.25, Math.PI - 0.25);
  surface.stroke();
  oval(surface, shade('#ffd75e', 1.2), [0, -9.35], [0.45, 0.45]);
}

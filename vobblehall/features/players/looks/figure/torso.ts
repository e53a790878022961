import { shade } from '../../../../map/light/colours.ts';
import { area, bar, type Surface } from '../../../../map/shapes/paint.ts';
import type { Body } from './body.ts';
import { fade, fillRoundedRect, limb, oval } from './strokes.ts';

const COLLAR = -11.3;
const HEM = -4.7;

export function drawTorso(surface: Surface, body: Body) {
  const { top, cut, extra } = body;
  surface.save();
  surface.beginPath();
  surface.moveTo(-2.5, -9.8);
  surface.quadraticCurveTo(-2.5, COLLAR, -1, COLLAR);
  surface.lineTo(1, COLLAR);
  surface.quadraticCurveTo(2.5, COLLAR, 2.5, -9.8);
  surface.quadraticCurveTo(2.1, -7, 2.25, HEM - 0.5);
  surface.quadraticCurveTo(2.25, HEM, 1.7, HEM);
  surface.lineTo(-1.7, HEM);
  surface.quadraticCurveTo(-2.25, HEM, -2.25, HEM - 0.5);
  surface.quadraticCurveTo(-2.1, -7, -2.5, -9.8);
  surface.clip();
  surface.fillStyle = fade(surface, [-2.5, 2.5], [top(1.08), top(1.02), top(0.94), top(0.74)]);
  surface.fillRect(-3, COLLAR, 6, 7);
  CUTS[cut](surface, body);
  surface.fillStyle = fade(surface, [HEM - 1, HEM], ['rgba(0,0,0,0)', 'rgba(0,0,0,.2)'], true);
  surface.fillRect(-3, HEM - 1, 6, 1);
  surface.restore();
  if (cut === 'Hoodie') drawHood(surface, body);
  if (extra === 'Gold chain') drawChain(surface);
  if (extra === 'Backpack')
    for (const side of [-1, 1])
      limb(surface, shade('#7a5233', side > 0 ? 0.85 : 1), 0.6, [1.6 * side, -11], [1.75 * side, -7.6]);
}

const CUTS: Record<Body['cut'], (surface: Surface, body: Body) => void> = {
  'T-shirt'(surface, { skin, top }) {
    oval(surface, top(0.84), [0, COLLAR], [1.4, 1], 0, Math.PI);
    oval(surface, skin(0.9), [0, COLLAR], [1.1, 0.72], 0, Math.PI);
  },
  Suit(surface, { top, shirt, tie }) {
    area(surface, shirt(1), [-1.35, COLLAR], [0, -7.6], [1.35, COLLAR]);
    area(
      surface,
      tie(1),
      [-0.42, -11],
      [0.42, -11],
      [0.2, -10.3],
      [0.42, -8.6],
      [0, -7.9],
      [-0.42, -8.6],
      [-0.2, -10.3],
    );
    for (const side of [-1, 1])
      area(
        surface,
        top(side > 0 ? 0.66 : 0.82),
        [1.35 * side, COLLAR],
        [2 * side, -10.2],
        [1.5 * side, -9.8],
        [0.1 * side, -7.5],
      );
    bar(surface, top(0.6), -0.09, -7.6, 0.18, 3);
    for (const y of [-6.9, -5.9]) oval(surface, top(0.5), [0.4, y], [0.17, 0.14]);
  },
  Hoodie(surface, { top }) {
    fillRoundedRect(surface, top(0.84), [-1.35, -7.6], [2.7, 1.9], 0.6);
    fillRoundedRect(surface, top(0.94), [-1.35, -7.7], [2.7, 0.3], 0.15);
  },
  'Tank top'(surface, { skin }) {
    for (const left of [-2.7, 1.55])
      fillRoundedRect(surface, skin(left > 0 ? 0.8 : 1), [left, -12], [1.15, 3.1], 0.5);
    oval(surface, skin(0.95), [0, COLLAR], [1.1, 1.3], 0, Math.PI);
  },
};

function drawHood(surface: Surface, { top }: Body) {
  oval(surface, top(0.72), [0, -11.1], [2.1, 1]);
  oval(surface, top(0.92), [0, -10.75], [2.1, 0.85], 0, Math.PI);
  for (const side of [-1, 1])
    limb(surface, shade('#ffffff', 0.92), 0.24, [0.5 * side, -10.2], [0.6 * side, -8.7]);
}

function drawChain(surface: Surface) {
  surface.strokeStyle = shade('#f5c542', 1.1);
  surface.lineWidth = 0.42;
  surface.beginPath();
  surface.ellipse(0, -11, 1.5, 1.9, 0, 0.2, Math.PI - 0.2);
  surface.stroke();
  oval(surface, shade('#ffd75e', 1.1), [0, -8.95], [0.52, 0.45]);
  oval(surface, shade('#fff0b0', 1), [-0.12, -9.05], [0.18, 0.14]);
}

import { litc } from '../../../map/light/colours.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { person } from '../../../map/street-life/person.ts';
import type { View } from '../../../map/view/view.ts';
import { pointAtShore, rotatedX, rotatedY } from './shore.ts';
import type { Upright } from './standing.ts';

const STROLLERS = 16;
const SWIMMERS = 9;
/** The speed in plots a second, and the length of a stride in plots. */
const SPEED = 0.22;
const STRIDE = 0.27;
const CLOTHES = ['#3b82f6', '#e84142', '#f5c542', '#2fbf71', '#a259ff', '#ffffff', '#ff9f43'];
const CAPS = ['#e84142', '#f5c542', '#ffffff', '#2f6fb3'] as const;

export function peopleOnShore({ seconds }: View): Upright[] {
  const strollers = Array.from({ length: STROLLERS }, (_, index) => stroll(index, seconds));
  const swimmers = Array.from({ length: SWIMMERS }, (_, index) => swim(index, seconds));
  return [...strollers, ...swimmers];
}

function stroll(index: number, seconds: number): Upright {
  const direction = index % 2 ? 1 : -1;
  const beyond = 0.1 - 0.24 * (index % 6);
  const angle = index * 2.4 + (direction * SPEED * seconds) / 12;
  const { x, y } = pointAtShore(angle, beyond);
  const [sx, sy] = [rotatedX(x, y), rotatedY(x, y)];
  const figure = {
    key: `islander ${index}`,
    facing: facingAlong(angle, direction),
    ph: ((SPEED * seconds) / STRIDE) * 2 * Math.PI,
    colour: CLOTHES[index % 7] as string,
  };
  return { depth: sy, draw: (surface) => person(surface, sx, sy, figure) };
}

function facingAlong(angle: number, direction: number) {
  const [dx, dy] = [-direction * Math.sin(angle), direction * Math.cos(angle)];
  if (Math.abs(dx) > Math.abs(dy)) return dx > 0 ? 'px' : 'nx';
  return dy > 0 ? 'pz' : 'nz';
}

function swim(index: number, seconds: number): Upright {
  const angle = index * 1.9 + 0.4 + 0.05 * Math.sin(0.12 * seconds + index);
  const { x, y } = pointAtShore(angle, 1.5 + 0.25 * (index % 4) + 0.12 * Math.sin(0.3 * seconds + index));
  const [sx, sy] = [rotatedX(x, y), rotatedY(x, y) + 0.6 * Math.sin(2 * seconds + index)];
  return { depth: sy, draw: (surface) => drawSwimmer(surface, sx, sy, index, seconds) };
}

function drawSwimmer(surface: Surface, sx: number, sy: number, index: number, seconds: number) {
  const ring = (0.5 * seconds + index / 3) % 1;
  surface.strokeStyle = `rgba(255,255,255,${(0.5 * (1 - ring)).toFixed(2)})`;
  surface.lineWidth = 0.8;
  surface.beginPath();
  surface.ellipse(sx, sy, 4 + 7 * ring, 1.8 + 3 * ring, 0, 0, 2 * Math.PI);
  surface.stroke();
  const skin = litc(index % 3 ? [236, 190, 150] : [148, 98, 66], 1);
  spot(surface, skin, sx, sy - 0.6, 2.9, 1.2);
  spot(surface, skin, sx, sy - 3, 1.9, 2.1);
  surface.fillStyle = CAPS[index % 4] as string;
  surface.beginPath();
  surface.ellipse(sx, sy - 3.6, 2, 1.7, 0, Math.PI, 0);
  surface.fill();
}

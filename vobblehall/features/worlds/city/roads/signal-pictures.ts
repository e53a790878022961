import { litc } from '../../../../map/light/colours.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { CUR } from '../../../../map/light/light.ts';
import { bar, line, newSurface, type Point, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { GR, RO } from '../../../../map/view/projection.ts';
import { mLP } from '../plot-drawing.ts';

/** The distance of a pole from the middle of its crossing, along both axes, in plots. */
export const CORNER = 0.47;
const HEIGHT = 18;
/** The distance of an arm's end from the middle of the crossing, in plots. It is above the lane that it is for. */
const ARM_END = 0.12;

/** By phase, corner, rotation, light and zoom. */
const pictures = new Map<string, HTMLCanvasElement>();
const MAX_PICTURES = 300;
/** The size of a picture, and the position of the pole on it, in world pixels. */
const SIZE = [56, 52] as const;
const FOOT = [28, 36] as const;

/**
 * Draws a signal whose pole is at (x, y). `corner` is its distance from the middle of the crossing, along both axes.
 */
export function v4Light(surface: Surface, x: number, y: number, phase: number, corner: number) {
  const scale = surface.getTransform().a;
  const light = Math.round(20 * CUR.day) + 50 * Math.round(10 * CUR.gray) + 1000 * Math.round(10 * CUR.dusk);
  const key = [phase, corner, GR.r, light, scale].join();
  let picture = pictures.get(key);
  if (!picture) {
    if (pictures.size >= MAX_PICTURES) pictures.clear();
    picture = paint(scale, phase, corner);
    pictures.set(key, picture);
  }
  surface.drawImage(picture, x - FOOT[0], y - FOOT[1], picture.width / scale, picture.height / scale);
}

function paint(scale: number, phase: number, corner: number) {
  const surface = newSurface(Math.ceil(SIZE[0] * scale), Math.ceil(SIZE[1] * scale));
  surface.scale(scale, scale);
  surface.translate(...FOOT);
  drawPole(surface);
  const end = Math.sign(corner) * ARM_END - corner;
  const towards = Math.sign(corner);
  drawHead(surface, mLP(0, 0, 0, end), RO(towards, 0), phase === 2 ? 'amber' : phase === 1 ? 'green' : 'red');
  drawHead(surface, mLP(0, 0, end, 0), RO(0, towards), phase === 2 ? 'amber' : phase === 0 ? 'green' : 'red');
  return surface.canvas;
}

function drawPole(surface: Surface) {
  spot(surface, 'rgba(0,0,0,.22)', 1.4, 0.4, 2.4, 1.1);
  surface.lineCap = 'round';
  line(surface, litc([74, 77, 84], 1), 1.3, [0, 0], [0, -HEIGHT]);
  bar(surface, '#1b1b20', -1, -8, 2, 2.6);
}

const LENSES = [
  ['red', '#ff4d4d', '#3a1414'],
  ['amber', '#ffb020', '#3a2a0a'],
  ['green', '#3ecf8e', '#0f3320'],
] as const;

/** Draws a signal's head at the end of its arm. (u, v) is the direction that it faces; its back shows no lights. */
function drawHead(surface: Surface, [x, y]: Point, [u, v]: Point, active: string) {
  line(surface, litc([74, 77, 84], 1), 0.9, [0, -HEIGHT], [x, y - HEIGHT]);
  const [left, top] = [x - 1.5, y - HEIGHT - 1];
  const side = Math.sign(u - v);
  if (u + v < 0) {
    bar(surface, litc([52, 54, 60], 1), left - 0.3, top - 0.3, 3.6, 7.6);
    bar(surface, litc([92, 95, 102], 1), left - 0.3, top - 0.3, 0.8, 7.6);
    return;
  }
  bar(surface, '#0d0d11', side > 0 ? left - 1 : left + 3, top + 0.4, 1, 7);
  bar(surface, '#17171d', left, top, 3, 7);
  for (const [index, [name, lit, dark]] of LENSES.entries()) {
    const middle = [x + 0.2 * side, top + 1.3 + 2.2 * index] as const;
    spot(surface, name === active ? lit : dark, ...middle, name === active ? 1.15 : 0.95);
    if (name === active && lamplight()) glow(surface, lit, ...middle);
  }
}

function glow(surface: Surface, colour: string, x: number, y: number) {
  const light = surface.createRadialGradient(x, y, 0, x, y, 6);
  light.addColorStop(0, colour);
  light.addColorStop(1, `${colour}00`);
  surface.globalCompositeOperation = 'lighter';
  surface.globalAlpha = 0.5 * lamplight();
  surface.fillStyle = light;
  surface.fillRect(x - 6, y - 6, 12, 12);
  surface.globalCompositeOperation = 'source-over';
  surface.globalAlpha = 1;
}

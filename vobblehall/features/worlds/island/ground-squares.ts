import { groundKey } from '../../../map/pictures/ground-key.ts';
import { paintSquare, sliceOf } from '../../../map/pictures/painting-time.ts';
import { worldPicture } from '../../../map/pictures/world-picture.ts';
import type { View } from '../../../map/view/view.ts';
import { isZooming } from '../../../map/view/zooming.ts';
import { paintGround } from './ground.ts';

type Surface = CanvasRenderingContext2D;

/** Device pixels a side. */
const SIDE = 512;
/** Milliseconds a frame. */
const SLICE = 8;
/** Squares beyond those on screen, for a player who pans to and fro. */
const SPARE = 10;
/** The island with the shallows around it, in world pixels. */
const ALL = { left: -1120, top: 3130, right: 1120, bottom: 4260 };
const ROUGHLY = 0.7;

interface Square {
  surface: Surface;
  view: string;
  light: string;
}

/** The longest unseen come first. */
const kept = new Map<string, Square>();
let rough: { light: string; picture: HTMLCanvasElement } | undefined;

/** The whole island, not quite sharp, for the moments until the screen's own pictures are there. */
export function roughGround() {
  const light = groundKey();
  if (rough?.light === light) return rough.picture;
  const { left, top, right, bottom } = ALL;
  const { kept: all, surface } = worldPicture(left, top, right - left, bottom - top, ROUGHLY);
  paintGround(surface, ALL);
  rough = { light, picture: all.picture };
  return all.picture;
}

/** Lays the ground on the screen, pixel on pixel, from squares that are painted when they are first seen. */
export function drawGround(surface: Surface, view: View) {
  const { a: scale, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const light = groundKey();
  const lie = String(scale);
  const until = performance.now() + sliceOf(SLICE);
  const ready: [square: Square, left: number, top: number][] = [];
  let isComplete = true;
  let count = 0;
  for (let j = Math.floor(-f / SIDE); j * SIDE < height - f; j++)
    for (let i = Math.floor(-e / SIDE); i * SIDE < width - e; i++) {
      const place = `${i},${j}`;
      let square = kept.get(place);
      const isRight = square?.view === lie && square.light === light;
      if (!isRight && !isZooming() && (!count || performance.now() < until)) {
        square = paintSquare(() => paint(square?.surface, i * SIDE, j * SIDE, scale));
        Object.assign(square, { view: lie, light });
        count++;
      }
      if (square?.view !== lie) {
        isComplete = false;
        continue;
      }
      kept.delete(place);
      kept.set(place, square);
      ready.push([square, i * SIDE + e, j * SIDE + f]);
    }
  if (!isComplete) layRoughly(surface, view);
  surface.save();
  surface.resetTransform();
  for (const [square, left, top] of ready) surface.drawImage(square.surface.canvas, left, top);
  surface.restore();
  for (const place of kept.keys()) {
    if (kept.size <= ready.length + SPARE) break;
    kept.delete(place);
  }
}

function layRoughly(surface: Surface, { left, top, right, bottom }: View) {
  const picture = roughGround();
  // One pixel of the open sea goes on to the edges of the screen.
  surface.drawImage(picture, 1, 1, 1, 1, left, top, right - left, bottom - top);
  surface.drawImage(picture, ALL.left, ALL.top, ALL.right - ALL.left, ALL.bottom - ALL.top);
}

function paint(last: Surface | undefined, left: number, top: number, scale: number): Square {
  const surface = last ?? newSurface();
  surface.setTransform(scale, 0, 0, scale, -left, -top);
  const part = { left, top, right: left + SIDE, bottom: top + SIDE };
  const [x, y, right, bottom] = [part.left, part.top, part.right, part.bottom].map((edge) => edge / scale);
  paintGround(surface, { left: x ?? 0, top: y ?? 0, right: right ?? 0, bottom: bottom ?? 0 });
  return { surface, view: '', light: '' };
}

function newSurface() {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIDE;
  return canvas.getContext('2d', { alpha: false }) as Surface;
}

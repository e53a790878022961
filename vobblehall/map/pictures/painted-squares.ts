import type { View } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { groundKey } from './ground-key.ts';
import { paintSquare, sliceOf } from './painting-time.ts';

type Surface = CanvasRenderingContext2D;

/** A part of the world, in world pixels. */
export interface Part {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

interface Square {
  surface: Surface;
  /** The zoom and the light that it was painted for. */
  view: string;
  light: string;
}

/** Device pixels a side. */
const SIDE = 512;
/** Milliseconds a frame. */
const SLICE = 8;
/** Squares beyond those on screen, for a player who pans to and fro. */
const SPARE = 10;

/**
 * Keeps what stands still in a world as squares of the screen, pixel on pixel, which are painted when they are first seen.
 * The result lays them down; until all are there, `meanwhile` draws beneath them.
 */
export function paintedSquares(
  paint: (surface: Surface, part: Part) => void,
  meanwhile: (surface: Surface, view: View) => void = () => {},
) {
  /** The longest unseen come first. */
  const kept = new Map<string, Square>();
  return (surface: Surface, view: View) => {
    const { a: scale, e, f } = surface.getTransform();
    const { width, height } = surface.canvas;
    const key = { view: String(scale), light: groundKey() };
    const until = performance.now() + sliceOf(SLICE);
    const ready: [picture: HTMLCanvasElement, left: number, top: number][] = [];
    let painted = 0;
    let missing = 0;
    for (let j = Math.floor(-f / SIDE); j * SIDE < height - f; j++)
      for (let i = Math.floor(-e / SIDE); i * SIDE < width - e; i++) {
        const place = `${i},${j}`;
        const known = kept.get(place);
        const isRight = known?.view === key.view && known.light === key.light;
        const isNext = !isRight && !isZooming() && (!painted || performance.now() < until);
        if (isNext) painted++;
        const square = isNext
          ? {
              surface: paintSquare(() =>
                fill(known?.surface ?? newSurface(), paint, i * SIDE, j * SIDE, scale),
              ),
              ...key,
            }
          : known;
        if (square?.view !== key.view) {
          missing++;
          continue;
        }
        kept.delete(place);
        kept.set(place, square);
        ready.push([square.surface.canvas, i * SIDE + e, j * SIDE + f]);
      }
    if (missing) meanwhile(surface, view);
    surface.save();
    surface.resetTransform();
    for (const [picture, left, top] of ready) surface.drawImage(picture, left, top);
    surface.restore();
    for (const place of kept.keys()) {
      if (kept.size <= ready.length + SPARE) break;
      kept.delete(place);
    }
  };
}

function fill(
  surface: Surface,
  paint: (surface: Surface, part: Part) => void,
  left: number,
  top: number,
  scale: number,
) {
  surface.resetTransform();
  surface.clearRect(0, 0, SIDE, SIDE);
  surface.setTransform(scale, 0, 0, scale, -left, -top);
  surface.save();
  paint(surface, {
    left: left / scale,
    top: top / scale,
    right: (left + SIDE) / scale,
    bottom: (top + SIDE) / scale,
  });
  surface.restore();
  return surface;
}

function newSurface() {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIDE;
  return canvas.getContext('2d') as Surface;
}

import { newSurface, type Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';
import type { View } from '../view/view.ts';
import { isMoving } from '../view/zooming.ts';

/** The blurred parts of the view's height. */
const UPPER = 0.15;
const LOWER = 0.13;
/** Milliseconds until the edges are blurred after a movement. Panning would take longer with them. */
const FADE_MS = 300;
/** Milliseconds after which the blurred picture is stale. People hardly move meanwhile. */
const REFRESH_MS = 100;

interface Edge {
  small: Surface;
  blurred: Surface;
}

let edges: { upper: Edge; lower: Edge } | undefined;
let takenAt = Number.NEGATIVE_INFINITY;
let movedAt = Number.NEGATIVE_INFINITY;

/** Blurs the upper and lower edge like a lens that is focused on the middle. Costs too much on weak devices. */
export function blurEdges(surface: Surface, { sharpness }: View) {
  const now = performance.now();
  if (TOUCH || ZEZO.lq || isMoving()) {
    movedAt = now;
    return;
  }
  const { canvas } = surface;
  const [above, below] = [Math.round(UPPER * canvas.height), Math.round(LOWER * canvas.height)];
  edges ??= { upper: newEdge(), lower: newEdge() };
  const { upper, lower } = edges;
  const isStale = now - takenAt > REFRESH_MS || movedAt > takenAt || upper.blurred.canvas.height !== above;
  if (isStale) {
    blurPart(upper, canvas, 0, above, 2 * sharpness);
    blurPart(lower, canvas, canvas.height - below, below, 2 * sharpness);
    takenAt = now;
  }
  surface.save();
  surface.resetTransform();
  surface.globalAlpha = Math.min(1, (now - movedAt) / FADE_MS);
  surface.drawImage(upper.blurred.canvas, 0, 0);
  surface.drawImage(lower.blurred.canvas, 0, canvas.height - below);
  surface.restore();
}

function newEdge(): Edge {
  return { small: newSurface(1, 1, true), blurred: newSurface(1, 1) };
}

/** Shrinks a part of the map and enlarges it again, which is faster than any filter. */
function blurPart(
  { small, blurred }: Edge,
  map: HTMLCanvasElement,
  top: number,
  height: number,
  smaller: number,
) {
  const { width } = map;
  const [w, h] = [Math.ceil(width / smaller), Math.ceil(height / smaller)];
  if (small.canvas.width !== w || small.canvas.height !== h)
    Object.assign(small.canvas, { width: w, height: h });
  small.drawImage(map, 0, top, width, height, 0, 0, w, h);
  // Setting the size also clears the canvas.
  Object.assign(blurred.canvas, { width, height });
  blurred.drawImage(small.canvas, 0, 0, width, height);
  const isUpper = top === 0;
  const fade = blurred.createLinearGradient(0, isUpper ? 0 : height, 0, isUpper ? height : 0);
  fade.addColorStop(0, '#000');
  fade.addColorStop(1, 'transparent');
  blurred.globalCompositeOperation = 'destination-in';
  blurred.fillStyle = fade;
  blurred.fillRect(0, 0, width, height);
}

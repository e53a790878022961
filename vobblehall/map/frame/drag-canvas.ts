import { drawSky, zezoDraw } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { cv } from '../view/camera.ts';
import { drawOffScreen, surfaceOf } from '../view/screen.ts';
import { TOUCH } from '../view/touch.ts';
import { isZooming } from '../view/zooming.ts';

/**
 * While the player drags the map, a picture larger than the screen moves with the finger. It is repainted when the
 * finger gets close to its edge, and about eleven times a second while the finger rests, to keep the city alive.
 */
export const PB = {
  /** Whether the player is moving the map. */
  act: false,
};

interface Painting {
  /** The size of the map's canvas, in CSS pixels. */
  width: number;
  height: number;
  zoom: number;
  world: number;
  /** CSS pixels around the screen. */
  margin: number;
  cam: Plot;
  at: number;
  sharpness: number;
}

let picture: HTMLCanvasElement | undefined;
let painting: Painting | undefined;
/** Painting the larger picture has failed, so this drag continues without it. */
let hasFailed = false;
let lastCamera: Plot = { x: 0, y: 0 };
let movedAt = 0;

export function install() {
  if (!TOUCH) return;
  zezoDraw.wrap('drag canvas', (draw) => () => {
    hasFailed &&= PB.act;
    // During a pinch, the map is only stretched, and nothing around the screen is painted.
    if (PB.act && !isZooming() && pbDraw(draw)) return;
    // Every drag starts with a new picture.
    painting = undefined;
    draw();
  });
}

/** Shows the larger picture. Repaints it by `draw` if necessary, and returns false if that fails. */
export function pbDraw(draw: () => void) {
  const { cam } = ZEZO;
  const canvas = cv();
  if (hasFailed || !cam || !canvas?.clientWidth || !canvas.clientHeight) return false;
  const now = performance.now();
  if (cam.x !== lastCamera.x || cam.y !== lastCamera.y) {
    lastCamera = cam;
    movedAt = now;
  }
  try {
    if (!painting || !isUsable(painting, canvas, cam, now)) painting = paint(canvas, cam, now, draw);
    drawShifted(painting, canvas, cam);
    return true;
  } catch (error) {
    console.error('The map is drawn without the drag canvas', error);
    hasFailed = true;
    return false;
  }
}

function isUsable(
  { width, height, zoom, world, margin, ...painted }: Painting,
  canvas: HTMLCanvasElement,
  cam: Plot,
  now: number,
) {
  const isSameView =
    width === canvas.clientWidth &&
    height === canvas.clientHeight &&
    zoom === ZEZO.zoom &&
    world === ZEZO.world;
  const distance = Math.max(Math.abs(cam.x - painted.cam.x), Math.abs(cam.y - painted.cam.y));
  const isStale = now - movedAt > 110 && now - painted.at > 90;
  return isSameView && distance <= 0.9 * margin && !isStale;
}

function paint(
  { clientWidth: width, clientHeight: height }: HTMLCanvasElement,
  cam: Plot,
  now: number,
  draw: () => void,
): Painting {
  const margin = Math.round(Math.min(280, Math.max(120, 0.22 * width)));
  picture ??= document.createElement('canvas');
  ZEZO.cam = { x: cam.x + margin, y: cam.y + margin };
  try {
    drawOffScreen({ canvas: picture, width: width + 2 * margin, height: height + 2 * margin }, draw);
  } finally {
    ZEZO.cam = cam;
  }
  const sharpness = picture.width / (width + 2 * margin);
  return { width, height, zoom: ZEZO.zoom, world: ZEZO.world, margin, cam, at: now, sharpness };
}

function drawShifted(
  { width, height, margin, sharpness, ...painted }: Painting,
  canvas: HTMLCanvasElement,
  cam: Plot,
) {
  const pixels = (length: number) => Math.round(length * sharpness);
  if (canvas.width !== pixels(width)) canvas.width = pixels(width);
  if (canvas.height !== pixels(height)) canvas.height = pixels(height);
  if (!picture) return;
  const surface = surfaceOf(canvas);
  surface.resetTransform();
  surface.globalAlpha = 1;
  surface.drawImage(picture, pixels(cam.x - painted.cam.x - margin), pixels(cam.y - painted.cam.y - margin));
  drawSky();
}

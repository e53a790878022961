import { CUR, envUpdate, type Light } from '../light/light.ts';
import { chunksPainted, hurry } from '../pictures/painting-time.ts';
import { pagesLoading } from '../pictures/sprites.ts';
import { worldArrived, zezoDraw } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { cv } from '../view/camera.ts';
import { grR } from '../view/projection.ts';
import { isOffScreen, surfaceOf } from '../view/screen.ts';

/** The last frame in the old light. */
interface Curtain {
  cam: Plot;
  /** The size, zoom, world and rotation of that frame. */
  view: string;
  hungAt: number;
  fadesFrom?: number;
}

/** Milliseconds. */
const FADE_MS = 300;
/** Milliseconds until it fades in any case, even on slow devices. */
const MAX_WAIT_MS = 1500;
/** Milliseconds for painting in a hurry. The whole city takes longer than a close view. */
const FAST_PAINTING_MS = 4000;

let light: Light | undefined;
let curtain: Curtain | undefined;
let picture: CanvasRenderingContext2D | undefined;

/**
 * When the light changes suddenly, the last frame stays on screen until everything visible is painted in the new light.
 * Then it fades, so that streets and towers change together.
 */
export function install() {
  // The previous map mustn't cover the new one.
  worldArrived.after('change of light', () => {
    light = undefined;
  });
  zezoDraw.wrap('change of light', (draw) => () => {
    const canvas = cv();
    if (!canvas?.clientWidth || !ZEZO.cam || isOffScreen()) {
      draw();
      return;
    }
    const last = light;
    envUpdate();
    light = CUR;
    if (last && hasJumped(last, light)) captureFrame(canvas, ZEZO.cam);
    const before = chunksPainted;
    draw();
    if (curtain) drawCurtain(canvas, ZEZO.cam, curtain, chunksPainted === before);
  });
}

function hasJumped(from: Light, to: Light) {
  const differences = [from.night - to.night, from.dusk - to.dusk, from.gray - to.gray].map(Math.abs);
  return from.w !== to.w || Math.max(...differences) > 0.05;
}

function captureFrame(canvas: HTMLCanvasElement, cam: Plot) {
  picture ??= document.createElement('canvas').getContext('2d') as CanvasRenderingContext2D;
  Object.assign(picture.canvas, { width: canvas.width, height: canvas.height });
  picture.drawImage(canvas, 0, 0);
  curtain = { cam, view: viewOf(canvas), hungAt: performance.now() };
  hurry(FAST_PAINTING_MS);
}

function viewOf({ width, height }: HTMLCanvasElement) {
  return [width, height, ZEZO.zoom, ZEZO.world, grR()].join();
}

function drawCurtain(canvas: HTMLCanvasElement, cam: Plot, hung: Curtain, isPainted: boolean) {
  const now = performance.now();
  if ((isPainted && !pagesLoading) || now - hung.hungAt > MAX_WAIT_MS) hung.fadesFrom ??= now;
  const strength = hung.fadesFrom ? 1 - (now - hung.fadesFrom) / FADE_MS : 1;
  const surface = surfaceOf(canvas);
  if (strength <= 0 || hung.view !== viewOf(canvas) || !picture) {
    curtain = undefined;
    return;
  }
  const sharpness = canvas.width / canvas.clientWidth;
  surface.save();
  surface.resetTransform();
  surface.globalAlpha = strength;
  surface.drawImage(picture.canvas, (cam.x - hung.cam.x) * sharpness, (cam.y - hung.cam.y) * sharpness);
  surface.restore();
}

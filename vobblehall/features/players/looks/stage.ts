import type { AvatarLook } from '../../../../records/players/looks.ts';
import type { Avatar } from '../../../../records/town.ts';
import { css, rgb } from '../../../map/light/colours.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { area, type Surface } from '../../../map/shapes/paint.ts';
import { isDressed } from './attire.ts';
import { drawShadow, lookDraw } from './figure/figure.ts';
import { oval } from './figure/strokes.ts';
import { largePicture } from './ready-made.ts';

const RED = '#e84142';
/** The height of the stage in world pixels. Figures with a hat are 25 tall. */
const STAGE_HEIGHT = 28;
/** Pixels per world pixel in the pictures of the ready-made people. */
const PICTURE_SCALE = 12;

/** Draws a look on a stage. `phase` is the position in the walking animation, in radians. */
export function v5StageLook(
  canvas: HTMLCanvasElement,
  look: AvatarLook | null | undefined,
  worn: Avatar | null | undefined,
  phase: number,
  colour?: string,
  flip = false,
) {
  stand(canvas, (surface) => lookDraw(surface, 0, 0, phase, look, worn, true), phase, colour, flip);
}

/** Draws a player on a stage. Returns false until the picture of a ready-made person is loaded. */
export function v5StagePlayer(
  canvas: HTMLCanvasElement,
  handle: string,
  worn: Avatar | null,
  phase: number,
  colour?: string,
) {
  let isDrawn = true;
  if (isDressed(worn)) v5StageLook(canvas, worn.look, worn, phase, colour);
  else
    stand(
      canvas,
      (surface) => {
        isDrawn = drawReadyMade(surface, handle);
      },
      phase,
      colour,
    );
  return isDrawn;
}

function drawReadyMade(surface: Surface, handle: string) {
  const person = largePicture(handle, 'stage');
  if (!person) return false;
  const { picture, w, h, ax, ay } = person;
  drawShadow(surface);
  surface.drawImage(picture, -ax / PICTURE_SCALE, -ay / PICTURE_SCALE, w / PICTURE_SCALE, h / PICTURE_SCALE);
  return true;
}

/** `draw` draws the figure with its feet at the origin. */
function stand(
  canvas: HTMLCanvasElement,
  draw: (surface: Surface) => void,
  phase: number,
  colour?: string,
  flip = false,
) {
  const surface = canvas.getContext('2d') as Surface;
  const { width, height } = canvas;
  const scale = height / STAGE_HEIGHT;
  inLight(DAYENV, () => {
    surface.resetTransform();
    surface.clearRect(0, 0, width, height);
    v5Stage(surface, width, height, colour, phase / 3);
    surface.translate(width / 2, 0.88 * height + Math.sin(phase / 2) * 0.08 * scale);
    surface.scale(flip ? -scale : scale, scale);
    draw(surface);
  });
}

/** Draws a dark studio with a spotlight. `time` animates the dust. */
export function v5Stage(surface: Surface, width: number, height: number, colour = RED, time = 0) {
  const light = (share: number) => css(rgb(colour), share);
  const wall = surface.createLinearGradient(0, 0, 0, height);
  wall.addColorStop(0, '#2a1a2e');
  wall.addColorStop(0.62, '#1a1020');
  wall.addColorStop(1, '#0e0910');
  surface.fillStyle = wall;
  surface.fillRect(0, 0, width, height);
  const spotlight = surface.createRadialGradient(
    width / 2,
    0.2 * height,
    0,
    width / 2,
    0.45 * height,
    0.75 * height,
  );
  spotlight.addColorStop(0, light(0.42));
  spotlight.addColorStop(1, light(0));
  surface.fillStyle = spotlight;
  surface.fillRect(0, 0, width, height);
  area(
    surface,
    'rgba(255,255,255,.18)',
    [0.42 * width, 0],
    [0.58 * width, 0],
    [0.8 * width, 0.86 * height],
    [0.2 * width, 0.86 * height],
  );
  drawFloor(surface, width, height, light);
  for (let index = 0; index < 14; index++) {
    const [across, down] = [hsh(index, 3) / 1000, hsh(3, index) / 1000];
    const twinkle = 0.5 + 0.5 * Math.sin(2 * time + 1.7 * index);
    const size = 1 + (1.6 * twinkle * width) / 260;
    const glow = css([255, 236, 190], 0.15 + 0.5 * twinkle * across);
    oval(surface, glow, [across * width, 0.75 * down * height], [size, size]);
  }
}

function drawFloor(surface: Surface, width: number, height: number, light: (share: number) => string) {
  const [x, y] = [width / 2, 0.86 * height];
  const pool = surface.createRadialGradient(x, y, 0, x, y, 0.42 * width);
  pool.addColorStop(0, 'rgba(255,255,255,.22)');
  pool.addColorStop(0.7, light(0.18));
  pool.addColorStop(1, light(0));
  oval(surface, pool, [x, y], [0.42 * width, 0.07 * height]);
  surface.strokeStyle = light(0.55);
  surface.lineWidth = Math.max(1, width / 160);
  surface.beginPath();
  surface.ellipse(x, y, 0.3 * width, 0.045 * height, 0, 0, 2 * Math.PI);
  surface.stroke();
}

/*
 * Paints the background and the border of a work's picture on a canvas. Sizes are written for a
 * side of 512 and scaled to the real canvas, so pictures of different sizes look alike. The
 * backdrop covers the whole canvas, so it has to be drawn before anything that should stay
 * visible.
 */
import type { RenderWork } from '../../../../records/creations/renders.ts';
import { vxHash } from '../../../../records/creations/voxels.ts';
import type { Surface } from '../../../map/shapes/paint.ts';

export type Backdrop = NonNullable<RenderWork['bg']> | 'day' | 'dusk';
type Frame = NonNullable<RenderWork['frame']>;

const SKIES: Record<Backdrop, [from: string, middle: string, to: string]> = {
  sunset: ['#ff9a5a', '#7b2cbf', '#ffd6a0'],
  sky: ['#8fd0ff', '#e4f4ff', '#cfe9c6'],
  night: ['#0b1026', '#2a2f5c', '#1d2340'],
  studio: ['#2a2530', '#120c10', '#3a3440'],
  mint: ['#b7f5c5', '#e8fff0', '#8fd9b0'],
  day: ['#8fd0ff', '#d9f0ff', '#f5efe0'],
  dusk: ['#0b1026', '#171d3a', '#1d2340'],
};
const FRAMES: Record<Frame, [band: string, line: string] | null> = {
  gold: ['#e7c25a', '#8a6a1a'],
  black: ['#1b1c20', '#000000'],
  white: ['#fbfaf6', '#c9c4b5'],
  none: null,
};
/** The side of the picture for which all sizes are given. */
const SIDE = 512;

export function drawBackdrop(surface: Surface, backdrop: Backdrop) {
  const { width, height } = surface.canvas;
  // The longer side decides: a canvas of 1024 × 512 gets a scale of 2.
  const scale = Math.max(width, height) / SIDE;
  const [from, middle, to] = SKIES[backdrop];
  const sky = surface.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, from);
  sky.addColorStop(0.7, middle);
  sky.addColorStop(1, to);
  surface.fillStyle = sky;
  surface.fillRect(0, 0, width, height);
  if (backdrop === 'night' || backdrop === 'dusk') drawStars(surface, scale);
  // Across, the position follows the width, while the height and radius follow the scale. On 1024
  // × 512, the disc is at (800, 220) with a radius of 68.
  if (backdrop === 'night') disc(surface, (400 / SIDE) * width, 110 * scale, 34 * scale, '#f3f0d0');
  if (backdrop === 'sunset')
    disc(surface, (380 / SIDE) * width, 150 * scale, 70 * scale, 'rgb(255 230 150 / 0.55)');
  if (backdrop === 'studio') drawSpot(surface, scale);
}

function disc(surface: Surface, x: number, y: number, radius: number, colour: string) {
  surface.fillStyle = colour;
  surface.beginPath();
  surface.arc(x, y, radius, 0, 2 * Math.PI);
  surface.fill();
}

function drawStars(surface: Surface, scale: number) {
  const { width, height } = surface.canvas;
  for (let star = 0; star < 70; star++) {
    // Opacity and position come from hashes of the star's index, with different numbers for each,
    // instead of from `Math.random`.
    surface.fillStyle = `rgb(255 255 255 / ${0.3 + 0.7 * vxHash(star, 7, 1)})`;
    surface.fillRect(vxHash(star, 3, 2) * width, vxHash(star, 9, 4) * 0.6 * height, 1.6 * scale, 1.6 * scale);
  }
}

function drawSpot(surface: Surface, scale: number) {
  const { width, height } = surface.canvas;
  const [x, y] = [width / 2, height / 2];
  // The light starts 56 above the middle and fades to nothing at a radius of 300 around the
  // middle.
  const light = surface.createRadialGradient(x, y - 56 * scale, 10 * scale, x, y, 300 * scale);
  light.addColorStop(0, 'rgb(255 255 255 / 0.25)');
  light.addColorStop(1, 'rgb(255 255 255 / 0)');
  surface.fillStyle = light;
  surface.fillRect(0, 0, width, height);
}

/**
 * By default, the frame starts in the top left corner and is as wide as the canvas. With `none`,
 * nothing is drawn.
 */
export function drawFrame(surface: Surface, frame: Frame, left = 0, top = 0, side = surface.canvas.width) {
  const colours = FRAMES[frame];
  if (!colours) return;
  const scale = side / SIDE;
  const square = (inset: number, width: number, colour: string) => {
    surface.strokeStyle = colour;
    surface.lineWidth = width * scale;
    const length = (SIDE - 2 * inset) * scale;
    surface.strokeRect(left + inset * scale, top + inset * scale, length, length);
  };
  // A stroke lies half on each side of its path, so an inset of 14 and a width of 28 cover 0 to
  // 28. The thin lines come afterwards, as the band would cover them.
  square(14, 28, colours[0]);
  square(28, 3, colours[1]);
  square(2, 3, colours[1]);
}

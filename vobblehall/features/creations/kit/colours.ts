/**
 * Holds colour palettes and paints a two-colour stage: a vertical gradient first, then two
 * elliptical glows over it, placed and sized in proportion to the canvas.
 */
export const CRCOL = [
  '#e84142',
  '#ff8a3d',
  '#ffd23f',
  '#3ddc84',
  '#00b4d8',
  '#3a6df0',
  '#8a5cf6',
  '#ff5fa2',
  '#ffffff',
  '#c9ced6',
  '#4a4f5a',
  '#15171c',
  '#8b5a2b',
  '#d9a066',
  '#0f766e',
  '#b8860b',
];

export type Backdrop = readonly [name: string, from: string, to: string];

export const STU_BG: readonly Backdrop[] = [
  ['Sunset', '#ff7a59', '#7b2cbf'],
  ['Ocean', '#00b4d8', '#03045e'],
  ['Avalanche', '#e84142', '#2a0a10'],
  ['Gold', '#ffe08a', '#b8860b'],
  ['Mint', '#b7f5c5', '#0f766e'],
  ['Night', '#1e1b4b', '#020617'],
  ['Candy', '#ffafcc', '#a2d2ff'],
  ['Paper', '#f5efe0', '#e6dcc4'],
];

/** Draws a stage in two colours, with light on its wall and its floor. */
export function crStageBg(surface: CanvasRenderingContext2D, from: string, to: string) {
  const { width, height } = surface.canvas;
  const wall = surface.createLinearGradient(0, 0, 0, height);
  wall.addColorStop(0, from);
  wall.addColorStop(1, to);
  surface.fillStyle = wall;
  surface.fillRect(0, 0, width, height);
  glow(surface, [0.46 * width, 0.42 * height], [0.62 * width, 0.55 * height], 0.34);
  // On a 512 by 512 canvas, this flat glow is centred at (256, 430), with radii of about 266 and
  // 67.
  glow(surface, [width / 2, 0.84 * height], [0.52 * width, 0.13 * height], 0.26);
}

/**
 * Canvas radial gradients are round, so this paints a circle of radius `across` and squashes it by
 * `down / across`. `across` must not be zero.
 */
function glow(
  surface: CanvasRenderingContext2D,
  [x, y]: [number, number],
  [across, down]: [number, number],
  strength: number,
) {
  // Without save and restore, the second glow would inherit the first one's shift and scale.
  surface.save();
  surface.translate(x, y);
  surface.scale(1, down / across);
  const light = surface.createRadialGradient(0, 0, 0, 0, 0, across);
  light.addColorStop(0, `rgb(255 248 230 / ${strength})`);
  light.addColorStop(0.55, `rgb(255 248 230 / ${0.35 * strength})`);
  light.addColorStop(1, 'rgb(255 248 230 / 0)');
  surface.fillStyle = light;
  surface.fillRect(-across, -across, 2 * across, 2 * across);
  surface.restore();
}

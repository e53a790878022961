/** The colours that makers offer. */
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

/** A stage in two colours, with a soft floor, for what stands on it. */
export function crStageBg(surface: CanvasRenderingContext2D, from: string, to: string) {
  const { width, height } = surface.canvas;
  const wall = surface.createLinearGradient(0, 0, 0, height);
  wall.addColorStop(0, from);
  wall.addColorStop(1, to);
  surface.fillStyle = wall;
  surface.fillRect(0, 0, width, height);
  surface.fillStyle = 'rgb(255 255 255 / 0.08)';
  surface.beginPath();
  surface.ellipse(width / 2, 0.86 * height, 0.42 * width, 0.07 * height, 0, 0, 2 * Math.PI);
  surface.fill();
}

import { zezoT } from '../../../core/language/language.ts';
import { el } from '../../../shared/elements.ts';

/** Tools to draw cards. X shows pictures of this size without cropping. */
export const WIDTH = 1200;
export const HEIGHT = 675;

export const COLOURS = {
  ground: '#180508',
  red: '#e84142',
  light: '#fff4f3',
  muted: '#d9a9a8',
  gain: '#2fbf71',
  loss: '#ff5d5e',
};

export type Pen = CanvasRenderingContext2D;

const faces = {
  display: 'Unbounded, "Arial Black", sans-serif',
  body: '"DM Sans", Arial, sans-serif',
};

/** Font, weight and size, such as "display 800 34". */
export type Type = `${keyof typeof faces} ${number} ${number}`;

interface TextPosition {
  x: number;
  y: number;
  /** The maximum width. Longer texts get a smaller font. */
  most?: number;
}

let coin: HTMLImageElement | undefined;

/** Draws a card once its fonts and the coin are loaded. */
export async function paint(draw: (pen: Pen) => void, canvas = el('canvas')) {
  await Promise.all([...Object.values(faces).map(faceReady), coinReady()]);
  canvas.width = WIDTH;
  canvas.height = HEIGHT;
  const pen = canvas.getContext('2d');
  if (pen) draw(pen);
  return canvas;
}

function faceReady(face: string) {
  return document.fonts.load(`800 34px ${face}`).catch(() => []);
}

async function coinReady() {
  if (coin?.naturalWidth) return;
  coin = new Image();
  coin.src = '/vobblehall/pictures/coin.webp';
  await coin.decode().catch(() => {});
}

/** Leaves the coin out if it couldn't be loaded. */
export function drawCoin(pen: Pen, x: number, y: number, size: number) {
  if (coin?.naturalWidth) pen.drawImage(coin, x, y, size, size);
}

/** Writes a line in the player's language, and returns its width. */
export function write(
  pen: Pen,
  english: string,
  type: Type,
  colour: string,
  { x, y, most = WIDTH }: TextPosition,
) {
  const text = zezoT(english);
  const [face, weight, size] = type.split(' ') as [keyof typeof faces, string, string];
  const set = (pixels: number) => {
    pen.font = `${weight} ${pixels}px ${faces[face]}`;
    return pen.measureText(text).width;
  };
  let width = set(Number(size));
  if (width > most) width = set((Number(size) * most) / width);
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
  return width;
}

export function writeBrand(pen: Pen, secondHalf: string) {
  const width = write(pen, 'KOR', 'display 800 34', COLOURS.light, { x: 60, y: 90 });
  write(pen, 'LAN', 'display 800 34', secondHalf, { x: 60 + width, y: 90 });
}

export function drawStripes(pen: Pen, first: number, opacity: number) {
  pen.fillStyle = `rgb(232 65 66 / ${opacity})`;
  for (let x = first; x < WIDTH; x += 110) pen.fillRect(x, 0, 40, HEIGHT);
}

export function drawGlow(
  pen: Pen,
  { x, y, from, to, opacity }: { x: number; y: number; from: number; to: number; opacity: number },
) {
  const light = pen.createRadialGradient(x, y, from, x, y, to);
  light.addColorStop(0, `rgb(232 65 66 / ${opacity})`);
  light.addColorStop(1, 'rgb(232 65 66 / 0)');
  pen.fillStyle = light;
  pen.fillRect(0, 0, WIDTH, HEIGHT);
}

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
  corner: number;
}

export function drawBox(pen: Pen, { x, y, width, height, corner }: Box, fill: string, edge?: string) {
  pen.beginPath();
  pen.roundRect(x, y, width, height, corner);
  pen.fillStyle = fill;
  pen.fill();
  if (!edge) return;
  pen.lineWidth = 2;
  pen.strokeStyle = edge;
  pen.stroke();
}

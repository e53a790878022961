import type { Surface } from '../../../../map/shapes/paint.ts';
import { el } from '../../../../shared/elements.ts';
import { EMOJI } from '../signs/letters.ts';
import { SIDE, type Sticker } from './scene.ts';

export const STU_ST = [
  '🐂',
  '🐻',
  '🚀',
  '💎',
  '🔥',
  '🌙',
  '⭐',
  '💰',
  '📈',
  '📉',
  '👑',
  '🎯',
  '🏆',
  '🍕',
  '🐸',
  '🦄',
  '🌴',
  '🏙️',
  '⚡',
  '❤️',
  '😎',
  '🤑',
  '🙌',
  '👀',
];

const [MIN_SIZE, MAX_SIZE] = [24, 220];
const INITIAL_SIZE = 72;
/** The space for a sticker with its shadow, relative to its size. */
const ROOM = 1.5;

/** Adds a sticker near the middle, where it hides the least of the others. */
export function newSticker(e: string, others: readonly Sticker[]): Sticker {
  const near = () => SIDE / 2 + 120 * (Math.random() - 0.5);
  const places = Array.from({ length: 12 }, () => ({ x: near(), y: near() }));
  const room = ({ x, y }: { x: number; y: number }) =>
    Math.min(...others.map((other) => Math.hypot(other.x - x, other.y - y)));
  const [place] = places.sort((one, other) => room(other) - room(one));
  return { e, x: SIDE / 2, y: SIDE / 2, ...place, size: INITIAL_SIZE };
}

export function resize(sticker: Sticker, times: number) {
  sticker.size = Math.min(MAX_SIZE, Math.max(MIN_SIZE, sticker.size * times));
}

export function stickerAt(stickers: readonly Sticker[], x: number, y: number) {
  return stickers.findLast((one) => Math.max(Math.abs(one.x - x), Math.abs(one.y - y)) < 0.6 * one.size);
}

/** Cached, as phones take longer to write an emoji than to draw its picture. */
const pictures = new Map<string, HTMLCanvasElement>();

function pictureOf(e: string) {
  const cached = pictures.get(e);
  if (cached) return cached;
  const picture = el('canvas');
  picture.width = picture.height = ROOM * MAX_SIZE;
  const surface = picture.getContext('2d');
  if (surface) {
    Object.assign(surface, { textAlign: 'center', textBaseline: 'middle', fillStyle: '#fff' });
    Object.assign(surface, { shadowColor: 'rgb(20 6 18 / 0.5)', shadowBlur: 16, shadowOffsetY: 8 });
    surface.font = `${MAX_SIZE}px ${EMOJI}`;
    surface.fillText(e, picture.width / 2, picture.width / 2);
  }
  pictures.set(e, picture);
  return picture;
}

export function drawSticker(surface: Surface, { e, x, y, size }: Sticker) {
  const side = ROOM * size;
  surface.drawImage(pictureOf(e), x - side / 2, y - side / 2, side, side);
}

export function markSticker(surface: Surface, { x, y, size }: Sticker) {
  surface.save();
  surface.strokeStyle = '#5ee0ff';
  surface.lineWidth = 3;
  surface.setLineDash([6, 4]);
  surface.strokeRect(x - 0.6 * size, y - 0.6 * size, 1.2 * size, 1.2 * size);
  surface.restore();
}

import { UPRIGHT } from '../../../map/frame/layers.ts';
import { zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { GP } from '../../../map/view/projection.ts';
import { ask, type Question } from '../../../shared/ask.ts';
import type { Square } from './squares.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The square that is marked on the map. */
    parcelHi?: Square | null;
  }
}

/** Marks a square of plots on the map, or none. */
export function markSquare(square: Square | null) {
  ZEZO.parcelHi = square;
  zezoDraw();
}

/** The one that the player is being asked about: the pointer leaves its button to answer. */
let askedAbout: Square | null = null;

/** Marks a square for as long as the pointer rests on its button. */
export function markWhilePointed(button: HTMLElement, square: Square) {
  button.onpointerenter = () => markSquare(square);
  button.onpointerleave = () => markSquare(askedAbout);
}

/** Asks the player beside the map, where the square stays marked unless they refuse. */
export async function askAbout(square: Square, question: Question) {
  askedAbout = square;
  markSquare(square);
  const isSure = await ask({ ...question, besideMap: true });
  askedAbout = null;
  if (!isSure) markSquare(null);
  return isSure;
}

export function install() {
  UPRIGHT.parcelOver.after('marked square', parcelOver);
}

function parcelOver(surface: CanvasRenderingContext2D) {
  if (ZEZO.world > 1 || !ZEZO.parcelHi) return;
  const { x, y, n } = ZEZO.parcelHi;
  const [near, far] = [-0.5, n - 0.5];
  const corners = [
    [near, near],
    [far, near],
    [far, far],
    [near, far],
  ] as const;
  surface.save();
  surface.beginPath();
  for (const [dx, dy] of corners) surface.lineTo(...GP(x + dx, y + dy));
  surface.closePath();
  surface.fillStyle = 'rgba(245,180,0,.36)';
  surface.fill();
  // Trees in autumn are yellow, too.
  surface.lineJoin = 'round';
  surface.strokeStyle = '#3a1a1c';
  surface.lineWidth = 5;
  surface.stroke();
  surface.strokeStyle = '#ffd640';
  surface.lineWidth = 2.5;
  surface.stroke();
  surface.restore();
}

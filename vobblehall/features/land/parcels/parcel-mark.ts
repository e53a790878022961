import { UPRIGHT } from '../../../map/frame/layers.ts';
import { zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { GP } from '../../../map/view/projection.ts';
import { ask, type Question } from '../../../shared/ask.ts';
import type { Parcel } from './parcel-plots.ts';

declare module '../../../map/state.ts' {
  interface City {
    parcelHi?: Parcel | null;
  }
}

export function markParcel(parcel: Parcel | null) {
  ZEZO.parcelHi = parcel;
  zezoDraw();
}

/** The parcel of the current question. The pointer leaves its button to answer. */
let parcelInQuestion: Parcel | null = null;

export function markWhilePointed(button: HTMLElement, parcel: Parcel) {
  button.onpointerenter = () => markParcel(parcel);
  button.onpointerleave = () => markParcel(parcelInQuestion);
}

/** Asks a question beside the map. The parcel stays marked unless the player declines. */
export async function askAboutParcel(parcel: Parcel, question: Question) {
  parcelInQuestion = parcel;
  markParcel(parcel);
  const isSure = await ask({ ...question, besideMap: true });
  parcelInQuestion = null;
  if (!isSure) markParcel(null);
  return isSure;
}

export function install() {
  UPRIGHT.parcelOver.after('marked parcel', parcelOver);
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
  // The dark edge keeps the line visible on yellow trees.
  surface.lineJoin = 'round';
  surface.strokeStyle = '#3a1a1c';
  surface.lineWidth = 5;
  surface.stroke();
  surface.strokeStyle = '#ffd640';
  surface.lineWidth = 2.5;
  surface.stroke();
  surface.restore();
}

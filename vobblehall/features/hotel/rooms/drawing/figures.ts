import type { RoomKey } from '../../../../../records/hotel.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { drawFigure, stepAfter } from '../../../indoors/drawing/figure.ts';
import { isGuestLoaded } from '../../../indoors/pictures.ts';
import { at } from '../../../indoors/view.ts';
import { seatOf } from '../../../indoors/walking.ts';
import { type Guest, isDancing, isWaving, planOf } from '../guests.ts';

/** Milliseconds to wait for a guest's picture. The simple figure that replaces it looks like a different player. */
const PICTURE_TIMEOUT_MS = 3000;
const TURNS = ['pz', 'px', 'nz', 'nx'] as const;

export function drawGuestIn(surface: Surface, room: RoomKey, guest: Guest, now: number) {
  const [x, y] = at(guest.x + 0.5, guest.y + 0.5);
  const isSitting = Boolean(seatOf(planOf(room), guest));
  const beat = now / 260;
  const dances = isDancing(room, guest);
  const front = dances ? (TURNS[Math.floor(beat / 2 + guest.h.length) % 4] ?? 'pz') : guest.front;
  const hop = dances ? 7 * Math.abs(Math.sin((beat * Math.PI) / 2)) : 0;
  const step = dances ? Math.floor((beat * 2) % 8) : stepAfter(guest.walked);
  const pose = isSitting ? 'sit' : guest.route.length || dances ? step : 'i';
  if (!isSitting) spot(surface, 'rgba(20,8,18,.22)', x, y, 12 - hop / 2, 6 - hop / 4);
  if (!isGuestLoaded(guest.h) && now - guest.cameAt < PICTURE_TIMEOUT_MS) return;
  drawFigure(surface, guest.h, x, y - hop, front, pose);
  if (!isWaving(guest, now)) return;
  surface.save();
  surface.translate(x + 19, y - (isSitting ? 52 : 64));
  surface.rotate(0.35 * Math.sin(now / 90));
  surface.font = '17px sans-serif';
  surface.textAlign = 'center';
  surface.fillStyle = '#000';
  surface.fillText('👋', 0, 0);
  surface.restore();
}

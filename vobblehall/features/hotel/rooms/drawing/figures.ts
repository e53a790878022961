import type { RoomKey } from '../../../../../records/hotel.ts';
import { DAYENV, inLight } from '../../../../map/light/light.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { lookDraw } from '../../../players/looks/figure/figure.ts';
import { wornBy } from '../../../players/looks/looks.ts';
import { drawGuest } from '../../pictures.ts';
import { type Guest, isDancing, isWaving, seatOf } from '../guests.ts';
import { at, TILE } from '../view.ts';

/** Steps of a stride for each tile, so that no foot slides. */
const STEPS_A_TILE = 4.4;
const TURNS = ['pz', 'px', 'nz', 'nx'] as const;
/** A figure that is drawn by hand is 20 high, and a guest 72. */
const FIGURE = 3.6;

/** Draws somebody as they are at that time of the page's clock. */
export function drawFigure(surface: Surface, room: RoomKey, guest: Guest, now: number) {
  const [x, y] = at(guest.x + 0.5, guest.y + 0.5);
  const isSitting = Boolean(seatOf(room, guest));
  const beat = now / 260;
  const dances = isDancing(room, guest);
  const front = dances ? (TURNS[Math.floor(beat / 2 + guest.h.length) % 4] ?? 'pz') : guest.front;
  const hop = dances ? 7 * Math.abs(Math.sin((beat * Math.PI) / 2)) : 0;
  const step = Math.floor((dances ? beat * 2 : guest.walked * STEPS_A_TILE) % 8);
  const pose = isSitting ? 'sit' : guest.route.length || dances ? step : 'i';
  if (!isSitting) spot(surface, 'rgba(20,8,18,.22)', x, y, 12 - hop / 2, 6 - hop / 4);
  if (!drawGuest(surface, guest.h, `${front}_${pose}`, x, y - hop, TILE)) {
    const phase = guest.route.length || dances ? (step / 4) * Math.PI : 0;
    drawByHand(surface, guest.h, x, y - hop - (isSitting ? 12 : 0), phase);
  }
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

function drawByHand(surface: Surface, handle: string, x: number, y: number, phase: number) {
  surface.save();
  surface.translate(x, y);
  surface.scale(FIGURE, FIGURE);
  const worn = wornBy(handle);
  inLight(DAYENV, () => lookDraw(surface, 0, 0, phase, worn?.look, worn, true));
  surface.restore();
}

import { glowImg, shine } from '../../../map/light/glow.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawFigure, type Pose, stepAfter } from '../../indoors/drawing/figure.ts';
import { at } from '../../indoors/view.ts';
import type { RoomState } from '../room.ts';
import { ROOMACT } from './actions.ts';
import { isSeat } from './plan.ts';
import type { Resident } from './resident.ts';
import { rR, seenFront } from './turns.ts';

/** The television's light on whoever watches, one colour after the other. */
const LIGHTS = [
  [120, 180, 255],
  [255, 140, 90],
  [140, 255, 160],
  [255, 230, 120],
] as const;
const FLICKER = 300;
/** What is over the head of whoever plays, unless the button tells it. */
const SIGNS: Record<string, string> = { piano: '♪', gamingpc: '★', bed: '💤' };

/** Draws the player as the camera sees them, and what they are at. */
export function drawResident(surface: Surface, room: RoomState, me: Resident, k: number, now: number) {
  const [x, y] = at(...rR(me.x + 0.5, me.y + 0.5, k, room.N));
  const front = seenFront(me.front, k);
  const piece = me.route.length ? undefined : me.on;
  const isSitting = Boolean(piece && (me.place || isSeat(piece)));
  const pose: Pose = me.route.length ? stepAfter(me.walked) : isSitting ? 'sit' : 'i';
  const hidden = (piece && me.place?.above[(piece.r + k) % 4]) || 0;
  if (!isSitting) spot(surface, 'rgba(20,8,18,.22)', x, y, 12, 6);
  surface.save();
  if (hidden) {
    surface.beginPath();
    surface.rect(x - 60, y - 120, 120, 120 - hidden);
    surface.clip();
  }
  drawFigure(surface, me.h, x, y, front, pose);
  surface.restore();
  if (!piece) return;
  if (piece.code === 'tv') {
    const [red, green, blue] = LIGHTS[Math.floor(now / FLICKER) % LIGHTS.length] ?? LIGHTS[0];
    shine(surface, glowImg(red, green, blue), 0.5, x, y - 40, 90, 90);
  }
  const sign = SIGNS[piece.code] ?? (isSeat(piece) ? '' : ROOMACT[piece.code]?.[0].split(' ')[0]);
  if (!sign) return;
  surface.font = '15px sans-serif';
  surface.textAlign = 'center';
  surface.fillStyle = '#ffd640';
  surface.fillText(
    sign,
    x + 20 + 4 * Math.sin(now / 400),
    y - (isSitting ? 58 : 68) + 2 * Math.sin(now / 300),
  );
}

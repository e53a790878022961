/*
 * Draws the player of an open home, walking or using furniture. The position is first turned to
 * the view `k` and projected to a point, around which the rest is drawn. While a route remains, or
 * without a piece, there is only a shadow and a figure. Otherwise the piece decides the pose, how
 * much of the figure shows, and extras such as a chair, coloured light or a floating symbol.
 */
import { glowImg, shine } from '../../../map/light/glow.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawFigure, type Pose, stepAfter } from '../../indoors/drawing/figure.ts';
import { drawPiece } from '../../indoors/drawing/furniture.ts';
import { at } from '../../indoors/view.ts';
import type { RoomState } from '../room.ts';
import { ROOMACT } from './actions.ts';
import { drawAbove, drawInBed, drawInWater } from './lying.ts';
import { isSeat } from './plan.ts';
import type { Resident } from './resident.ts';
import { rotatedFront, rR } from './turns.ts';

/** The colours of the television's flickering light on the player. */
const LIGHTS = [
  [120, 180, 255],
  [255, 140, 90],
  [140, 255, 160],
  [255, 230, 120],
] as const;
const FLICKER = 300;
/** Symbols above players who use these pieces. */
const ACTIVITY_ICONS: Record<string, string> = { piano: '♪', gamingpc: '★', bed: '💤' };

export function drawResident(surface: Surface, room: RoomState, me: Resident, k: number, now: number) {
  const middle = rR(me.x + 0.5, me.y + 0.5, k, room.N);
  const [x, y] = at(...middle);
  const front = rotatedFront(me.front, k);
  // `me.on` is already set when the walk begins, so the piece counts only once the route is empty.
  const piece = me.route.length ? undefined : me.on;
  if (!piece) {
    spot(surface, 'rgba(20,8,18,.22)', x, y, 12, 6);
    drawFigure(surface, me.h, x, y, front, me.route.length ? stepAfter(me.walked) : 'i');
    return;
  }
  const turn = (piece.r + k) % 4;
  const activity = me.place?.seen[turn];
  // A `gamingpc` with `r` 1 seen at `k` 1 has turn 2, whose entry 34 hides the figure below `y -
  // 34`. Both words, 'all' and 'behind', become 0, which means no cut.
  const above = typeof activity === 'number' ? activity : 0;
  const hasChair = piece.code === 'desk';
  const isSitting = Boolean(me.place || hasChair || isSeat(piece));
  const pose: Pose = isSitting ? 'sit' : 'i';
  const isFromBehind = front === 'nx' || front === 'nz';
  const chair = { code: 'fu_chair', front, i: middle[0] - 0.5, j: middle[1] - 0.5, w: 1, d: 1 };
  if (!isSitting) spot(surface, 'rgba(20,8,18,.22)', x, y, 12, 6);
  // The order decides what covers what: a chair seen from the front lies under the player, one
  // seen from behind over them.
  if (hasChair && !isFromBehind) drawPiece(surface, chair);
  if (piece.code === 'bed') drawInBed(surface, me.h, x, y, turn);
  else if (piece.code === 'jacuzzi') drawInWater(surface, me.h, x, y, front, above, now);
  else if (above) drawAbove(surface, x, y - above, () => drawFigure(surface, me.h, x, y, front, pose));
  else drawFigure(surface, me.h, x, y, front, pose);
  if (hasChair && isFromBehind) drawPiece(surface, chair);

  if (piece.code === 'tv') {
    // At `now` 1000, 1000 / 300 rounds down to 3, which picks the fourth colour.
    const [red, green, blue] = LIGHTS[Math.floor(now / FLICKER) % LIGHTS.length] ?? LIGHTS[0];
    shine(surface, glowImg(red, green, blue), 0.5, x, y - 40, 90, 90);
  }
  // Without an icon of its own, a piece used standing shows the start of its action text, up to
  // the first space: 📚 for a bookshelf. Seated players get none.
  const sign = ACTIVITY_ICONS[piece.code] ?? (isSitting ? '' : ROOMACT[piece.code]?.[0].split(' ')[0]);
  if (!sign) return;
  surface.font = '15px sans-serif';
  surface.textAlign = 'center';
  surface.fillStyle = '#ffd640';
  const [aside, up] = [4 * Math.sin(now / 400), 2 * Math.sin(now / 300)];
  surface.fillText(sign, x + 20 + aside, y - (isSitting ? 58 : 68) + up);
}

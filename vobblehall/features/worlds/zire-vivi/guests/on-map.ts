import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { clockNow } from '../../../../map/clock.ts';
import { isWet } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { drawBubble } from '../../../../map/street-life/chats.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { moverAt, pkP } from '../places.ts';
import { PARK } from '../state.ts';
import { type Crowd, newCrowd, type Visit } from './crowd.ts';
import { drawGuest, extrasOf, seatedFigure } from './figures.ts';
import { groundsOf } from './grounds.ts';
import { adaptToChanges, advanceGuests, fillPark } from './guests.ts';

/** The zoom from which guests are visible. */
const MIN_ZOOM = 0.4;
/** Maximum seconds per step, as guests would jump after a pause. */
const MAX_STEP_SECONDS = 0.25;
/** Seconds that a thought is visible. */
const THOUGHT_LASTS = 3.6;

let crowd: Crowd = newCrowd();
const visit: Visit = { grounds: groundsOf([], new Map()), walkers: 0 };
let last = { owner: '', items: [] as readonly ParkItem[] };
let lastStep = 0;

/** Updates the crowd to the current time and park. */
function updateCrowd() {
  const now = clockNow();
  const seconds = Math.min(MAX_STEP_SECONDS, Math.max(0, (now - lastStep) / 1000));
  lastStep = now;
  const { view, byCode } = PARK;
  if (!view) {
    crowd = newCrowd();
    last = { owner: '', items: [] };
    return;
  }
  const isAnother = last.owner !== view.owner;
  if (isAnother || last.items !== view.items) {
    visit.grounds = groundsOf(view.items, byCode);
    last = { owner: view.owner, items: view.items };
    if (isAnother) crowd = newCrowd();
    else adaptToChanges(crowd, visit.grounds);
  }
  visit.walkers = Math.min(80, 4 + Math.round(view.stats.guests / 5)) * (isWet() ? 0.6 : 1);
  if (isAnother && view.stats.guests) fillPark(crowd, visit);
  advanceGuests(crowd, visit, seconds);
}

export function guestsOutside(view: View): Moving[] {
  updateCrowd();
  if (view.zoom < MIN_ZOOM) return [];
  return crowd.guests.flatMap((guest) => {
    if (guest.does === 'rides' || !isVisible(view, ...pkP(guest.u, guest.v))) return [];
    if (guest.does === 'sits' && guest.stop) return [seatedFigure(guest, guest.stop.item)];
    const extras = extrasOf(guest);
    const height = extras.balloon || extras.umbrella ? 40 : 0;
    const draw = (surface: Surface, x: number, y: number) => drawGuest(surface, x, y, guest, extras);
    return [moverAt([guest.u, guest.v], draw, { nearer: 0.05, height })];
  });
}

/** Drawn above everything else, as the owner has to read them. */
export function drawThoughts(surface: Surface, view: View) {
  if (view.zoom < MIN_ZOOM) return;
  const now = clockNow();
  for (const { u, v, does, thought } of crowd.guests) {
    if (!thought || does === 'rides') continue;
    const left = THOUGHT_LASTS - (crowd.seconds - thought.since);
    const [x, y] = pkP(u, v);
    if (left <= 0 || !isVisible(view, x, y)) continue;
    drawBubble(surface, x, y, { from: now, until: now + 1000 * left, emoji: thought.emoji });
  }
}

const RISE_SECONDS = 1.3;
let tickets: { sold: number; at: number[] } = { sold: 0, at: [] };

export function drawTickets(surface: Surface, { zoom }: View) {
  const fee = PARK.view?.fee;
  const isNew = crowd.sold > tickets.sold;
  const fresh = tickets.at.filter((at) => crowd.seconds - at < RISE_SECONDS && at <= crowd.seconds);
  tickets = { sold: crowd.sold, at: isNew ? [...fresh, crowd.seconds] : fresh };
  if (!fee || zoom < MIN_ZOOM) return;
  surface.font = '800 10px "DM Sans", sans-serif';
  surface.textAlign = 'center';
  for (const at of tickets.at) {
    const risen = (crowd.seconds - at) / RISE_SECONDS;
    const [x, y] = pkP(23.3, 48.2);
    surface.globalAlpha = Math.min(1, 2 - 2 * risen);
    surface.lineWidth = 2.5;
    surface.strokeStyle = 'rgba(60,34,0,.75)';
    surface.fillStyle = '#ffd84d';
    surface.strokeText(`+${fee} ¢`, x, y - 24 - 18 * risen);
    surface.fillText(`+${fee} ¢`, x, y - 24 - 18 * risen);
  }
  surface.globalAlpha = 1;
}

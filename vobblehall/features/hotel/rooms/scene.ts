import { ROOMS, seatAt } from '../../../../records/hotel.ts';
import { isIdle, MIN_IDLE_FRAME_MS } from '../../../map/frame/attention.ts';
import { area, type Surface } from '../../../map/shapes/paint.ts';
import { el } from '../../../shared/elements.ts';
import { drawPiece } from '../../indoors/drawing/furniture.ts';
import { fromBackToFront, type Standing } from '../../indoors/order.ts';
import type { Tile } from '../../indoors/path.ts';
import { at, fitRoom, follow, newView, type View } from '../../indoors/view.ts';
import { walk } from '../../indoors/walking.ts';
import { drawExtras, drawFloorAnimations, drawOverheadAnimations } from './drawing/animations.ts';
import { roomBackground } from './drawing/background.ts';
import { drawGuestIn } from './drawing/figures.ts';
import { isFlat, piecesIn, spanOf } from './footprints.ts';
import { type Guest, planOf } from './guests.ts';
import { namesOn } from './names.ts';
import { BOX, MAX_SCALE } from './size.ts';
import { speechBubbles } from './speech-bubbles.ts';
import type { Stay } from './sync.ts';
import { watchTaps } from './taps.ts';

const MAX_PIXEL_RATIO = 2;

interface Taps {
  walk(tile: Tile): void;
  meet(handle: string): void;
}

export function openScene(stage: HTMLElement, current: () => Stay, { walk: go, meet }: Taps) {
  const showBackground = roomBackground(stage);
  const canvas = el('canvas');
  const surface = canvas.getContext('2d') as Surface;
  stage.append(canvas);
  const view = newView(BOX, MAX_SCALE);
  const moveNames = namesOn(stage, meet);
  const bubbles = speechBubbles(stage, () => current().me.h);
  const hovered = watchTaps(canvas, view, current, { walk: go, meet });
  let last = performance.now();
  let request = requestAnimationFrame(frame);
  let lastStay: Stay | undefined;

  function frame(now: number) {
    request = requestAnimationFrame(frame);
    const stay = current();
    const { clientWidth, clientHeight } = stage;
    if (!clientWidth || !clientHeight) return;
    const guests = [...stay.guests.values(), stay.me];
    // A lower frame rate is enough while the guests stand still and the player touches nothing.
    if (isIdle(now) && now - last < MIN_IDLE_FRAME_MS && !guests.some(({ route }) => route.length)) return;
    const seconds = Math.min(0.1, (now - last) / 1000);
    last = now;
    fitRoom(view, clientWidth, clientHeight, document.activeElement instanceof HTMLInputElement);
    const plan = planOf(stay.room);
    for (const guest of guests) walk(plan, guest, seconds);
    follow(view, stay.me, lastStay === stay ? 1 - 0.02 ** seconds : 1);
    lastStay = stay;
    const sharpness = Math.min(MAX_PIXEL_RATIO, devicePixelRatio);
    showBackground(stay.room, view, sharpness, now);
    draw(surface, stay, view, sharpness, now, hovered());
    moveNames(view, guests, stay.me.h, seconds);
    bubbles.move(view, stay.room, guests, seconds);
  }

  return {
    say: bubbles.say,
    emote: bubbles.emote,
    close: () => cancelAnimationFrame(request),
  };
}

function draw(
  surface: Surface,
  { room, guests, me }: Stay,
  view: View,
  sharpness: number,
  now: number,
  hovered?: Tile,
) {
  const [width, height] = [Math.round(view.width * sharpness), Math.round(view.height * sharpness)];
  const { canvas } = surface;
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
  surface.resetTransform();
  surface.clearRect(0, 0, width, height);
  const size = view.scale * sharpness;
  surface.setTransform(size, 0, 0, size, view.x * sharpness, view.y * sharpness);
  const seconds = now / 1000;
  tryOrLog(() => drawFloorAnimations(surface, room, seconds));
  if (hovered) drawHovered(surface, hovered);
  for (const piece of ROOMS[room].f) if (isFlat(piece)) tryOrLog(() => drawPiece(surface, piece));
  const pieces = piecesIn(room).map(({ piece, ...span }): Standing => {
    const show = () => {
      drawPiece(surface, piece);
      drawExtras(surface, piece, seconds, room);
    };
    return { ...span, draw: show };
  });
  const people = [...guests.values(), me].map((guest): Standing => {
    return { ...spanOf(guest), draw: () => drawGuestIn(surface, room, guest, now) };
  });
  const front = hovered && seatAt(room, hovered.x, hovered.y);
  if (front) people.push(seatPreview({ ...me, ...hovered, front, to: hovered, route: [], since: 0 }));
  for (const item of fromBackToFront([...pieces, ...people])) tryOrLog(item.draw);
  tryOrLog(() => drawOverheadAnimations(surface, room, seconds));

  /** Previews the player on the hovered seat, which hides most of the highlighted tile. */
  function seatPreview(seated: Guest): Standing {
    const show = () => {
      surface.globalAlpha = 0.5;
      drawGuestIn(surface, room, seated, now);
      surface.globalAlpha = 1;
    };
    return { ...spanOf(seated), draw: show };
  }
}

let lastError = '';

/** Logs errors, so that the rest of the room is still drawn. */
function tryOrLog(show: () => void) {
  try {
    show();
  } catch (error) {
    if (lastError !== String(error)) console.error('A part of the room could not be drawn', error);
    lastError = String(error);
  }
}

function drawHovered(surface: Surface, { x, y }: Tile) {
  area(surface, 'rgba(255,240,200,.28)', at(x, y), at(x + 1, y), at(x + 1, y + 1), at(x, y + 1));
}

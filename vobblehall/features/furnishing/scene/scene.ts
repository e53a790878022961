/** Draws an open home, always lit as at noon. */
import { DAYENV, inLight } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { el } from '../../../shared/elements.ts';
import { redrawIfChanged } from '../../indoors/drawing/cached-canvas.ts';
import { isPieceLoaded } from '../../indoors/drawing/furniture.ts';
import { isGuestLoaded } from '../../indoors/pictures.ts';
import { fitRoom, follow, newView, onScreen, roomBox } from '../../indoors/view.ts';
import type { RoomState } from '../room.ts';
import { pictureAt } from './loaded-pictures.ts';
import { live, type Resident } from './resident.ts';
import { drawShell, WALL } from './shell.ts';
import { type SceneView, watchTaps } from './taps.ts';
import { drawThings, rotatedPiece } from './things.ts';
import { rR } from './turns.ts';

const MAX_SHARPNESS = 2;
/** The largest scale, in pixels per room unit. Small rooms appear larger than those of the hotel. */
const MAX_SCALE = 2.6;
/** After `IDLE_AFTER_MS` milliseconds without movement, frames are `IDLE_FRAME_MS` milliseconds apart. */
const IDLE_AFTER_MS = 1500;
const IDLE_FRAME_MS = 200;
/** Milliseconds to wait for the pictures of the furniture. Then the room is shown without the missing ones. */
const PICTURE_TIMEOUT_MS = 3000;

export interface Scene extends SceneView {
  close(): void;
}

/** Draws a room until it is closed. Calls `changed` when a tap has changed it. */
export function openScene(stage: HTMLElement, room: RoomState, changed: () => void) {
  const [shell, canvas] = [el('canvas'), el('canvas')];
  const surface = canvas.getContext('2d') as Surface;
  const name = el('span', 'hname mine');
  name.translate = false;
  name.hidden = true;
  stage.append(shell, canvas, name);
  const view = newView(roomBox(room.N, WALL), MAX_SCALE);
  const openedAt = performance.now();
  let last = openedAt;
  let busyAt = last;
  let drawnAt = 0;
  let isNew = true;
  let isFurnished = false;
  let request = requestAnimationFrame(frame);

  const scene: Scene = {
    k: 0,
    draw() {
      busyAt = performance.now();
    },
    close: () => cancelAnimationFrame(request),
  };
  watchTaps(canvas, view, room, scene, changed);

  function frame(now: number) {
    request = requestAnimationFrame(frame);
    const { clientWidth, clientHeight } = stage;
    if (!clientWidth || !clientHeight) return;
    const { me, k } = scene;
    if (me?.route.length || me?.on || clientWidth !== view.width || clientHeight !== view.height)
      busyAt = now;
    if (now - busyAt > IDLE_AFTER_MS && now - drawnAt < IDLE_FRAME_MS) return;
    drawnAt = now;
    const seconds = Math.min(0.1, (now - last) / 1000);
    last = now;
    fitRoom(view, clientWidth, clientHeight, false);
    if (me) live(room, me, seconds);
    const [x, y] = me ? rR(me.x + 0.5, me.y + 0.5, k, room.N) : [room.N / 2, room.N / 2];
    follow(view, { x: x - 0.5, y: y - 0.5 }, isNew ? 1 : 1 - 0.02 ** seconds);
    isNew = false;
    const sharpness = Math.min(MAX_SHARPNESS, devicePixelRatio);
    inLight(DAYENV, () => {
      showShell(sharpness);
      if (isFurnished || fadeInWhenLoaded(now)) drawRoom(sharpness, now);
    });
    if (me && isFurnished) showName(me, x, y);
  }

  /** Fades in all furniture together, once its pictures are loaded. Returns whether it is visible. */
  function fadeInWhenLoaded(now: number) {
    const isPlayerHere = !scene.me || isGuestLoaded(scene.me.h);
    const areAllHere = room.items.every((piece) => isPieceLoaded(rotatedPiece(room, piece, scene.k)));
    isFurnished = (isPlayerHere && areAllHere) || now - openedAt > PICTURE_TIMEOUT_MS;
    if (isFurnished) canvas.animate({ opacity: [0, 1] }, 300);
    else busyAt = now;
    return isFurnished;
  }

  function showShell(sharpness: number) {
    const { N, wall, floor, art, selArt } = room;
    const hung = art.map((each) => [each.wall, each.pos, each === selArt, Boolean(pictureAt(each.thumb))]);
    const key = JSON.stringify([N, wall, floor, scene.k, hung]);
    const { box, scale } = view;
    redrawIfChanged(shell, key, box.width * scale, box.height * scale, sharpness, (onto) => {
      const size = scale * sharpness;
      onto.setTransform(size, 0, 0, size, -box.left * size, -box.top * size);
      drawShell(onto, room, scene.k);
    });
    move(shell, view.x + box.left * scale, view.y + box.top * scale);
  }

  function drawRoom(sharpness: number, now: number) {
    const [width, height] = [Math.round(view.width * sharpness), Math.round(view.height * sharpness)];
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
    surface.resetTransform();
    surface.clearRect(0, 0, width, height);
    const size = view.scale * sharpness;
    surface.setTransform(size, 0, 0, size, view.x * sharpness, view.y * sharpness);
    drawThings(surface, room, scene.k, scene.me, now);
  }

  function showName({ h }: Resident, x: number, y: number) {
    if (!name.textContent) name.textContent = h.slice(1);
    name.hidden = false;
    const feet = onScreen(view, x, y);
    move(name, feet.x, feet.y + 5 * view.scale);
  }

  return scene;
}

function move(element: HTMLElement, x: number, y: number) {
  const place = `translate(${x.toFixed(1)}px,${y.toFixed(1)}px)`;
  if (element.style.transform !== place) element.style.transform = place;
}

/** The static background of a room, on canvases of its own. Redrawn only when it would look different. */
import type { RoomKey } from '../../../../../records/hotel.ts';
import { MINUTE } from '../../../../../records/time.ts';
import { css } from '../../../../map/light/colours.ts';
import { CUR, envUpdate } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { el } from '../../../../shared/elements.ts';
import { redrawIfChanged } from '../../../indoors/drawing/cached-canvas.ts';
import { drawOutside } from '../../../indoors/drawing/outside.ts';
import { at, type View } from '../../../indoors/view.ts';
import { BOX, FACADE_HEIGHT, WALL } from '../size.ts';
import { drawFloor, edgeOf } from './floor.ts';
import { LOOKS, type RoomLook } from './looks.ts';
import { drawWallLights } from './wall-lights.ts';
import { drawWalls } from './walls.ts';

/** The horizon behind the roof terrace, as a fraction of the screen's height from the top. */
const HORIZON = 0.62;

export function roomBackground(stage: HTMLElement) {
  const [outside, room] = [el('canvas'), el('canvas')];
  stage.append(outside, room);
  let lightAt = Number.NEGATIVE_INFINITY;

  return function show(key: RoomKey, view: View, sharpness: number, now: number) {
    // The map usually updates the light, but is paused during a visit.
    if (now - lightAt > MINUTE) {
      envUpdate();
      lightAt = now;
    }
    const look = LOOKS[key];
    const size = view.scale * sharpness;
    outside.hidden = Boolean(look.walls);
    if (!look.walls)
      redrawIfChanged(outside, '', view.width, view.height, sharpness, (surface) =>
        drawOutside(surface, 0, 0, view.width, view.height, HORIZON * view.height),
      );
    const high = BOX.height + (look.walls ? 0 : FACADE_HEIGHT);
    redrawIfChanged(room, key, BOX.width * view.scale, high * view.scale, sharpness, (surface) => {
      surface.setTransform(size, 0, 0, size, -BOX.left * size, -BOX.top * size);
      drawFloor(surface, key);
      drawWalls(surface, key);
      // Rooms without windows look the same by day and by night.
      if (!look.walls || look.windows.length) drawEvening(surface, look);
      drawWallLights(surface, key);
    });
    const transform = `translate(${view.x + BOX.left * view.scale}px,${view.y + BOX.top * view.scale}px)`;
    if (room.style.transform !== transform) room.style.transform = transform;
  };
}

/** Darkens the room at night, except around its lamps. */
function drawEvening(surface: Surface, { light, walls, lamps }: RoomLook) {
  const { night } = CUR;
  if (night < 0.05) return;
  const top = walls ? WALL + 7 : 0;
  const edge = -edgeOf(walls);
  const outline = [
    at(0, 0, top),
    at(12, 0, top),
    at(12, 0, edge),
    at(12, 12, edge),
    at(0, 12, edge),
    at(0, 12, top),
  ];
  surface.save();
  surface.beginPath();
  for (const [x, y] of outline) surface.lineTo(x, y);
  surface.clip();
  surface.globalCompositeOperation = 'multiply';
  surface.fillStyle = css([255 - 80 * night, 255 - 106 * night, 255 - 88 * night], 1);
  surface.fillRect(BOX.left, BOX.top, BOX.width, BOX.height);
  surface.globalCompositeOperation = 'overlay';
  for (const [i, j, height] of lamps) {
    const [x, y] = at(i, j, height);
    const glow = surface.createRadialGradient(x, y, 0, x, y, 210);
    glow.addColorStop(0, css(light, 0.6 * night));
    glow.addColorStop(1, css(light, 0));
    surface.fillStyle = glow;
    surface.fillRect(x - 210, y - 210, 420, 420);
  }
  surface.restore();
}

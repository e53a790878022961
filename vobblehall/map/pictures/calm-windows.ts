import { CUR } from '../light/light.ts';
import { hsh } from '../plots/hash.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';

/** Only pictures taller than this, in world pixels, and taller than wide have enough windows to flicker. */
const TOWER = 150;
/** The scale from which single windows can be seen. */
const CLOSE_SCALE = 2.2;
/** A repeating pattern of dark rooms: rooms per side, and the size of each in world pixels. */
const ROOMS = 48;
const ROOM = { wide: 9, tall: 7 };
const DARK = [20, 24, 46];

let rooms: CanvasPattern | undefined;

interface Size {
  width: number;
  height: number;
}

/** How much to dim the windows of a picture of this size, from 0 to 1. */
export function windowDimming({ width, height }: Size, scale: number) {
  if (height < Math.max(TOWER, 1.2 * width)) return 0;
  return Math.max(0, Math.min(1, CLOSE_SCALE - scale)) * CUR.night;
}

/** Turns off some windows of distant towers at night, which would look like noise otherwise. */
export function dimWindows(surface: Surface, size: Size, scale: number) {
  const strength = windowDimming(size, scale);
  if (!strength) return;
  rooms ??= paintRooms();
  rooms.setTransform(new DOMMatrix([scale * ROOM.wide, 0, 0, scale * ROOM.tall, 0, 0]));
  surface.globalAlpha = strength;
  surface.fillStyle = rooms;
  surface.fillRect(0, 0, surface.canvas.width, surface.canvas.height);
  surface.globalAlpha = 1;
}

function paintRooms() {
  const surface = newSurface(ROOMS, ROOMS);
  for (let x = 0; x < ROOMS; x++)
    for (let y = 0; y < ROOMS; y++) {
      surface.fillStyle = `rgba(${DARK},${hsh(x + 7, y + 3) % 10 < 4 ? 0 : 0.5})`;
      surface.fillRect(x, y, 1, 1);
    }
  return surface.createPattern(surface.canvas, 'repeat') as CanvasPattern;
}

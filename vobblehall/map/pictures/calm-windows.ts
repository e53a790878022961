import { CUR } from '../light/light.ts';
import { hsh } from '../plots/hash.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';

/** Houses have few windows: only what is higher than that, in world pixels, and than it is wide, would flicker. */
const TOWER = 150;
/** From this close on, in device pixels for each world pixel, every window is seen by itself. */
const NEAR = 2.2;
/** Rooms in the dark: how many a side repeat, and how large each is in world pixels. */
const ROOMS = 48;
const ROOM = { wide: 9, tall: 7 };
const DARK = [20, 24, 46];

let rooms: CanvasPattern | undefined;

/** Leaves fewer windows of a tower lit that is seen from afar at night: all of them would be mere noise. */
export function calmWindows(
  surface: Surface,
  { width, height }: { width: number; height: number },
  scale: number,
) {
  const strength = Math.min(1, NEAR - scale) * CUR.night;
  if (height < Math.max(TOWER, 1.2 * width) || strength <= 0) return;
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

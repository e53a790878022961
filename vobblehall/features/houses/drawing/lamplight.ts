/** The shadow of a house on the lawn, and the light of its windows at night. */
import { type HouseLevel, SIDE, type Wall } from '../../../../records/houses/house-design.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import { allCells, isBackWall, type Rooms } from './rooms.ts';

interface Storey extends HouseLevel {
  rooms: Rooms;
}

/** The shadow fades with the distance from the walls, and is longer for higher houses. */
const SHADOW_LENGTHS = [0.12, 0.24, 0.36, 0.48, 0.6, 0.72, 0.84];

export function drawShadows(surface: Surface, storeys: readonly Storey[]) {
  const [ground] = storeys;
  if (!ground) return;
  const cast = (
    cells: readonly (readonly [number, number, ...unknown[]])[],
    across: number,
    down: number,
  ) => {
    surface.beginPath();
    for (const [x, y] of cells) layCell(surface, x + across, y + down);
    surface.fill();
  };
  surface.fillStyle = 'rgba(10,30,5,.14)';
  cast(ground.f ?? [], 0.1, 0.08);
  const rooms = allCells().filter(([x, y]) => ground.rooms.isRoom(x, y));
  surface.fillStyle = `rgba(14,34,24,${0.07 - 0.03 * CUR.night})`;
  for (const step of SHADOW_LENGTHS) cast(rooms, step * (0.8 + 0.5 * storeys.length), 0.25 * step);
}

/** Most windows are lit. The first one always is, so that no house stays dark. */
export function litWindows(windows: readonly Wall[]) {
  return (wall: Wall) => windows.indexOf(wall) % 3 !== 1;
}

/** Draws the light that falls through the windows onto the lawn. Without its roof, a house shines to all sides. */
export function drawGlow(surface: Surface, { w = [], o = [], rooms }: Storey, isOpen = false) {
  const strength = lamplight();
  if (!strength) return;
  const glow = glowImg(255, 170, 76);
  for (const [x, y, direction] of isOpen ? w : o) {
    const isFront = !rooms.isRoom(x, y) && !isBackWall(rooms, [x, y, direction]);
    const isAround = isOpen && isBackWall(rooms, [x, y, direction]);
    if (!(isFront || isAround)) continue;
    const out = isFront ? 0.45 : -0.45;
    const [u, v] = direction === 'h' ? [x + 0.5, y + out] : [x + out, y + 0.5];
    if (Math.min(u, v) < -1 || Math.max(u, v) > SIDE + 1) continue;
    shine(surface, glow, (isOpen ? 0.16 : 0.27) * strength, ...at(u, v), 120, 62);
  }
}

/** Draws lamplight on the floors, which is brighter in the middle of a house than in its corners. */
export function warmFloors(surface: Surface, { rooms, base }: Storey & { base: number }) {
  const strength = lamplight();
  const cells = allCells().filter(([x, y]) => rooms.isRoom(x, y));
  if (!strength || !cells.length) return;
  surface.save();
  surface.beginPath();
  for (const [x, y] of cells) layCell(surface, x, y, base);
  surface.fillStyle = `rgba(128,64,30,${0.3 * strength})`;
  surface.fill();
  surface.clip();
  const glow = glowImg(255, 186, 104);
  for (const [x, y] of cells)
    if ((x + 2 * y) % 5 === 0) shine(surface, glow, 0.2 * strength, ...at(x + 0.5, y + 0.5, base), 190, 95);
  surface.restore();
}

function layCell(surface: Surface, x: number, y: number, base = 0) {
  surface.moveTo(...at(x, y, base));
  for (const corner of [at(x + 1, y, base), at(x + 1, y + 1, base), at(x, y + 1, base)])
    surface.lineTo(...corner);
  surface.closePath();
}

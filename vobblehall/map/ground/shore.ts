import { CN, LAND, RIVER_Y } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { withSky } from '../light/evening.ts';
import { shadeGround } from '../light/ground-light.ts';
import { TH, TW } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';

/** The column where the sea gets deeper, and the number of plots until it is fully blue. */
const SHALLOWS = 65.4;
const TO_THE_DEEP = 14.1;
const EDGE = CN - 0.5;
/** How far the river's colour reaches into the sea, in plots. */
const PLUME = 3.2;
/** The overlap between the sea of two blocks, in rows, which hides the seam. */
const OVERLAP = 0.05;

/** Draws what the sea washes over on a plot of the coast. `groundTile` draws what is on sand or water. */
export const shoreTile = slot((_surface: Surface, _x: number, _y: number, _sx: number, _sy: number) => {});

/** The column where the water starts in a row. It reaches into the river's mouth, up to the last bridge. */
export function shoreX(y: number) {
  const beach = 65.55 + 0.16 * Math.sin(0.7 * y) + 0.09 * Math.sin(1.9 * y + 1);
  const bay = 2.2 / (1 + ((y - RIVER_Y) / 0.95) ** 4);
  return Math.max(LAND - 0.5, beach - bay);
}

export function isMouth(y: number) {
  return Math.abs(y - RIVER_Y) < 1;
}

/** Paints wet sand and the sea over these rows and columns, by daylight. */
export function seaBake(surface: Surface, y0: number, y1: number, x0 = LAND - 0.5, x1 = EDGE) {
  const top = Math.max(-0.5, y0);
  const bottom = Math.min(EDGE, y1);
  if (x0 < LAND) drawWetSand(surface, top, bottom);
  const [left, right] = [x0 - OVERLAP, x1 + OVERLAP];
  traceRows(surface, top - OVERLAP, bottom + OVERLAP, (row) => [Math.max(left, shoreX(row)), right]);
  surface.fillStyle = depths(surface, (top + bottom) / 2);
  surface.fill();
  surface.save();
  surface.clip();
  if (top < RIVER_Y + PLUME && bottom > RIVER_Y - PLUME) drawRiver(surface);
  for (let row = Math.floor(top); row <= Math.ceil(bottom); row++) drawLife(surface, row);
  surface.restore();
}

/** Draws the beach and the sea outside of the city, in the current light, as far as they are visible. */
export function seaBeyond(
  surface: Surface,
  sand: string | CanvasPattern,
  { top, right, bottom }: { top: number; right: number; bottom: number },
) {
  if (right < LAND - 0.5) return;
  for (const [from, to] of [
    [top, Math.min(bottom, 0)],
    [Math.max(top, EDGE - 0.5), bottom],
  ] as const) {
    if (from >= to) continue;
    traceRows(surface, from, to, (row) => [LAND - 0.5, shoreX(row)]);
    surface.fillStyle = sand;
    surface.fill();
    drawWetSand(surface, from, to);
  }
  // The city's own shore covers this part.
  const isCity = (row: number) => row > 0 && row < EDGE - 0.5;
  traceRows(surface, top, bottom, (row) => [isCity(row) ? EDGE - 0.2 : shoreX(row), right]);
  surface.fillStyle = depths(surface, 0);
  surface.fill();
  traceRows(surface, top, bottom, (row) => [isCity(row) ? EDGE - 0.2 : LAND - 0.5, right]);
  shadeGround(surface);
}

function drawWetSand(surface: Surface, top: number, bottom: number) {
  surface.fillStyle = 'rgba(176,150,100,.55)';
  traceRows(surface, top, bottom, (row) => [Math.max(LAND - 0.5, shoreX(row) - 0.55), shoreX(row)]);
  surface.fill();
}

function drawRiver(surface: Surface) {
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, ...onGround(LAND - 0.5, RIVER_Y));
  const water = surface.createRadialGradient(0, 0, 0.2, 0, 0, PLUME);
  water.addColorStop(0, withSky('#2f9fc6', '#5f86d6'));
  water.addColorStop(1, 'rgba(79,211,198,0)');
  surface.fillStyle = water;
  surface.fillRect(0, -PLUME, PLUME, 2 * PLUME);
  surface.restore();
}

/** Starts a path around the part of each row between two columns. */
function traceRows(
  surface: Surface,
  top: number,
  bottom: number,
  columns: (row: number) => [number, number],
) {
  const rows = [bottom];
  for (let row = top; row < bottom; row += 0.25) rows.splice(-1, 0, row);
  surface.beginPath();
  for (const row of rows) surface.lineTo(...onGround(columns(row)[0], row));
  for (const row of rows.reverse()) surface.lineTo(...onGround(columns(row)[1], row));
  surface.closePath();
}

function depths(surface: Surface, row: number) {
  const [x, y] = onGround(SHALLOWS, row);
  const reach = (TO_THE_DEEP * TW) / 5;
  const water = surface.createLinearGradient(x, y, x + reach, y + 2 * reach);
  water.addColorStop(0, withSky('#9cefd8', '#a8ecdc'));
  water.addColorStop(0.14, withSky('#4fd3c6', '#78c0d8'));
  water.addColorStop(0.45, withSky('#23a8bf', '#f2a0b4'));
  water.addColorStop(1, withSky('#126f9c', '#5a5cc0'));
  return water;
}

/** Ripples of light, and weeds. They only depend on the row, so that all pictures of it are alike. */
function drawLife(surface: Surface, row: number) {
  surface.fillStyle = 'rgba(255,255,255,.07)';
  for (let ripple = 14 * row; ripple < 14 * row + 14; ripple++) {
    const y = row + hsh(ripple, 7) / 1000;
    const [left, top] = onGround(shoreX(y) + (2.6 * hsh(7, ripple)) / 1000, y);
    surface.beginPath();
    const reach = 2 + (Math.abs(ripple) % 5);
    surface.ellipse(left, top, reach, reach / 2, 0, 0, 2 * Math.PI);
    surface.fill();
  }
  surface.fillStyle = 'rgba(16,110,104,.13)';
  for (let weed = 3 * row; weed < 3 * row + 3; weed++) {
    if (hsh(weed, 3) % 3) continue;
    const y = row + hsh(weed, 11) / 1000;
    const [left, top] = onGround(shoreX(y) + 0.2 + (0.9 * hsh(11, weed)) / 1000, y);
    surface.beginPath();
    surface.ellipse(left, top, 4 + (Math.abs(weed) % 5), 2.2, 0, 0, 2 * Math.PI);
    surface.fill();
  }
}

function onGround(x: number, y: number): [number, number] {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2];
}

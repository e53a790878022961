import { CN, RIVER_Y } from '../../../../../records/plots.ts';
import { GROUND } from '../../../../map/frame/layers.ts';
import { visibleLand } from '../../../../map/ground/land.ts';
import { shadeGround } from '../../../../map/light/ground-light.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { GP } from '../../../../map/view/projection.ts';

/** The outer edges of the highway in columns, and how many rows its traffic runs beyond the city. */
export const HW = { x0: -3.5, x1: -1.5, ext: 44 };
const MIDDLE = (HW.x0 + HW.x1) / 2;
/** The row of the avenue that connects the highway to Downtown. */
const RAMP = 31;
/** Rows that the road is drawn beyond the city. More than any view shows. */
const ROWS_BEYOND_CITY = 400;

export function install() {
  GROUND.v4Highway.after('highway', (surface) => {
    if (visibleLand(surface)) v4Highway(surface);
  });
}

/** Converts a place on the highway to world pixels. */
export function hwP(x: number, y: number) {
  return GP(x, y);
}

function v4Highway(surface: Surface) {
  const [top, bottom] = [-ROWS_BEYOND_CITY, CN + ROWS_BEYOND_CITY];
  hwQuad(surface, HW.x0 - 0.35, top, HW.x1 + 0.35, bottom, CUR.w === 'snow' ? '#e3e9f2' : '#a9b46c');
  hwQuad(surface, HW.x0, top, HW.x1, bottom, '#5c5b61');
  for (const edge of [HW.x0 + 0.06, HW.x1 - 0.06]) rail(surface, edge, 'rgba(250,250,250,.85)', 1.4);
  surface.setLineDash([10, 12]);
  for (const lane of [HW.x0 + 0.5, HW.x1 - 0.5]) rail(surface, lane, 'rgba(250,250,250,.7)', 1.2);
  surface.setLineDash([]);
  rail(surface, MIDDLE - 0.03, '#969696', 1);
  rail(surface, MIDDLE, '#c8c8c4', 3.2);
  for (const edge of [HW.x0 - 0.22, HW.x1 + 0.22]) rail(surface, edge, '#aaaeb4', 1.6);
  // The ramp interrupts the edge line and the guard rail.
  hwQuad(surface, HW.x1, RAMP - 0.5, -0.49, RAMP + 0.5, '#d3c8b0');
  hwQuad(surface, HW.x1 - 0.1, RAMP - 0.33, -0.49, RAMP + 0.33, '#5c5b61');
  drawBridge(surface);
  if (CUR.w === 'snow') hwQuad(surface, HW.x0, top, HW.x1, bottom, 'rgba(235,240,250,.3)');
  traceStrip(surface, HW.x0 - 0.35, top, HW.x1 + 0.35, bottom);
  shadeGround(surface);
  traceStrip(surface, HW.x1 + 0.35, RAMP - 0.5, -0.49, RAMP + 0.5);
  shadeGround(surface);
}

function drawBridge(surface: Surface) {
  const [from, to] = [RIVER_Y - 0.56, RIVER_Y + 0.56];
  for (const side of [-1, 1]) {
    const edge = MIDDLE + side * (MIDDLE - HW.x0 + 0.35);
    hwQuad(surface, edge, RIVER_Y - 0.36, edge + 0.18 * side, RIVER_Y + 0.36, 'rgba(8,30,52,.5)');
    hwQuad(surface, edge - 0.14 * side, from, edge + 0.04 * side, to, '#8f8473');
    hwQuad(surface, edge - 0.14 * side, from, edge - 0.03 * side, to, '#ece3d0');
    for (const row of [from, to])
      hwQuad(surface, edge - 0.17 * side, row - 0.08, edge + 0.06 * side, row + 0.08, '#cfc3aa');
  }
}

function hwQuad(surface: Surface, ax: number, ay: number, bx: number, by: number, colour: string) {
  traceStrip(surface, ax, ay, bx, by);
  surface.fillStyle = colour;
  surface.fill();
}

function traceStrip(surface: Surface, ax: number, ay: number, bx: number, by: number) {
  surface.beginPath();
  for (const [x, y] of [
    [ax, ay],
    [bx, ay],
    [bx, by],
    [ax, by],
  ] as const)
    surface.lineTo(...hwP(x, y));
  surface.closePath();
}

/** Draws a line along the whole highway. */
function rail(surface: Surface, x: number, colour: string, width: number) {
  surface.strokeStyle = colour;
  surface.lineWidth = width;
  surface.beginPath();
  surface.moveTo(...hwP(x, -ROWS_BEYOND_CITY));
  surface.lineTo(...hwP(x, CN + ROWS_BEYOND_CITY));
  surface.stroke();
}

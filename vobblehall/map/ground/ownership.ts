import { CUR } from '../light/light.ts';
import { TH, TW, tileAt } from '../plots/grid.ts';
import { cCol, myKey } from '../plots/identity.ts';
import type { Surface } from '../shapes/paint.ts';
import { addDiamond } from '../shapes/plot-shape.ts';

type PlacedPlot = readonly [x: number, y: number, sx: number, sy: number, ...more: number[]];

/** Each side of a plot: the offset to its neighbour, and both corners, in plots from the middle. */
const SIDES = [
  [0, -1, -0.5, -0.5, 0.5, -0.5],
  [1, 0, 0.5, -0.5, 0.5, 0.5],
  [0, 1, 0.5, 0.5, -0.5, 0.5],
  [-1, 0, -0.5, 0.5, -0.5, -0.5],
] as const;

/** Tints the land of each owner, and draws a line around adjacent plots. Roads have no owner. */
export function ownLayer(surface: Surface, plots: Iterable<PlacedPlot>) {
  const lands = new Map<string, PlacedPlot[]>();
  for (const plot of plots) {
    const tile = tileAt(plot[0], plot[1]);
    if (!tile?.handle || tile.item === 'road') continue;
    const land = lands.get(tile.handle);
    if (land) land.push(plot);
    else lands.set(tile.handle, [plot]);
  }
  for (const [owner, land] of lands) drawLand(surface, owner, land);
}

function drawLand(surface: Surface, owner: string, land: PlacedPlot[]) {
  const isMine = owner.toLowerCase() === myKey();
  surface.beginPath();
  for (const [, , sx, sy] of land) addDiamond(surface, sx, sy, 1);
  surface.fillStyle = isMine ? cCol(owner, 55, 0.16) : cCol(owner, 45, 0.04);
  // Even a faint tint would be visible on snow.
  if (isMine || CUR.w !== 'snow') surface.fill();
  surface.beginPath();
  for (const [x, y, sx, sy] of land)
    for (const [dx, dy, u1, v1, u2, v2] of SIDES) {
      if (tileAt(x + dx, y + dy)?.handle === owner) continue;
      surface.moveTo(sx + ((u1 - v1) * TW) / 2, sy + ((u1 + v1) * TH) / 2);
      surface.lineTo(sx + ((u2 - v2) * TW) / 2, sy + ((u2 + v2) * TH) / 2);
    }
  surface.strokeStyle = isMine ? cCol(owner, 62, 0.8) : cCol(owner, 55, 0.16);
  surface.lineWidth = isMine ? 1.6 : 1;
  surface.lineJoin = 'round';
  surface.stroke();
}

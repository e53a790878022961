import { isLevelCrossing, isRail, isRoad, isVerge, RAIL_Y } from '../../../../../records/plots.ts';
import { grassTile } from '../../../../map/ground/grass.ts';
import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { drawStreet, roadLink } from '../../../../map/ground/streets.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { mBand, mLine } from '../plot-drawing.ts';
import { openTrack } from './tunnels.ts';

/** Part of a plot along the track, in plots from its middle. */
type Stretch = readonly [from: number, to: number];

/** Half the width of the track, its sleepers and its gravel, in plots. */
const RAIL = 0.094;
const SLEEPER = 0.17;
const GRAVEL = 0.3;
const SLEEPERS_A_PLOT = 5;

/** Whether a plot has the track, or the green strips beside it. */
export function isRailway(x: number, y: number) {
  return isRail(x, y) || (isVerge(x, y) && !isRoad(x, y));
}

/** Draws a plot of the railway, and leaves its diamond as the current path. */
export function drawRailway(surface: Surface, x: number, y: number, sx: number, sy: number) {
  diamond(surface, sx, sy, 1.002);
  if (y === RAIL_Y && isStreetOver(x)) drawStreetOver(surface, x, y, sx, sy);
  else {
    surface.fillStyle = landTexture();
    surface.fill();
    grassTile(surface, x, y, sx, sy);
    if (y === RAIL_Y) drawTrack(surface, sx, sy, openTrack(x));
    else drawFence(surface, y, sx, sy);
  }
  diamond(surface, sx, sy, 1.002);
}

function drawTrack(surface: Surface, sx: number, sy: number, u: Stretch) {
  const stones = CUR.w === 'snow' ? ['#b3b8c4', '#cfd4de', '#dde2ea'] : ['#857b6c', '#aba292', '#b5ad9d'];
  for (const [index, half] of [GRAVEL + 0.04, GRAVEL, GRAVEL - 0.08].entries())
    mBand(surface, sx, sy, stones[index] as string, { isAlongX: true, u, v: [-half, half] });
  for (let sleeper = 0; sleeper < SLEEPERS_A_PLOT; sleeper++) {
    const at = (sleeper + 0.5) / SLEEPERS_A_PLOT - 0.5;
    if (at < u[0] || at > u[1]) continue;
    mBand(surface, sx, sy, '#6d5037', {
      isAlongX: true,
      u: [at - 0.035, at + 0.035],
      v: [-SLEEPER, SLEEPER],
    });
  }
  drawRails(surface, sx, sy, u);
}

function drawRails(surface: Surface, sx: number, sy: number, u: Stretch = [-0.502, 0.502]) {
  for (const v of [-RAIL, RAIL]) {
    mLine(surface, sx, sy, '#565b66', 1.9, { isAlongX: true, u, v });
    mLine(surface, sx, sy - 0.3, '#d9dfe6', 0.8, { isAlongX: true, u, v });
  }
}

function isStreetOver(x: number) {
  return x % 8 === 7;
}

function drawStreetOver(surface: Surface, x: number, y: number, sx: number, sy: number) {
  drawStreet(surface, x, y, sx, sy, (column, row) => row !== y && roadLink(column, row));
  if (!isLevelCrossing(x, y)) return;
  mBand(surface, sx, sy, '#6f6a66', { isAlongX: true, v: [-0.2, 0.2] });
  for (const v of [-0.2, 0.2]) mLine(surface, sx, sy, '#a9a298', 1, { isAlongX: true, v });
  for (const side of [-1, 1])
    mLine(surface, sx, sy, 'rgba(250,250,250,.85)', 1.8, {
      isAlongX: true,
      u: side < 0 ? [-0.32, -0.02] : [0.02, 0.32],
      v: 0.42 * side,
    });
  drawRails(surface, sx, sy);
}

function drawFence(surface: Surface, y: number, sx: number, sy: number) {
  const away = y - RAIL_Y;
  if (Math.abs(away) < 2) return;
  const v = 0.47 * Math.sign(away);
  mLine(surface, sx, sy + 0.8, 'rgba(20,40,14,.25)', 1.6, { isAlongX: true, v });
  mLine(surface, sx, sy, '#e2dccb', 1.1, { isAlongX: true, v });
  for (const u of [-0.375, -0.125, 0.125, 0.375])
    mBand(surface, sx, sy, '#f3eede', { isAlongX: true, u: [u - 0.02, u + 0.02], v: [v - 0.02, v + 0.02] });
}

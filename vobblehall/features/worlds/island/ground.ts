import { ISLAND } from '../../../../records/plots.ts';
import { isIslandBeach, isIslandPath } from '../../../../records/worlds/island.ts';
import { beachTile } from '../../../map/ground/beach.ts';
import { grassTile } from '../../../map/ground/grass.ts';
import { waysFrom } from '../../../map/ground/ground-tiles.ts';
import { mkTex } from '../../../map/ground/textures.ts';
import { blend, css, type Rgb } from '../../../map/light/colours.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { MOONLIT, shadeGround } from '../../../map/light/ground-light.ts';
import { CUR } from '../../../map/light/light.ts';
import type { Bounds } from '../../../map/pictures/cached-layer.ts';
import { TH, TW, tileAt } from '../../../map/plots/grid.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { drawFootpath } from '../../../map/shapes/footpath.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { diamond } from '../../../map/shapes/plot-shape.ts';
import { DRY, islandPlots, placeOnShore, rotatedX, rotatedY, traceShore, WET } from './shore.ts';
import { torches } from './torches.ts';

/** The colours of the water, by plots from the shore. */
const DEPTHS: [beyond: number, colour: Rgb][] = [
  [9, [18, 108, 156]],
  [6, [24, 134, 176]],
  [3.6, [36, 168, 194]],
  [2, [72, 208, 202]],
  [0.7, [156, 236, 216]],
];
const DEEP_WATER = DEPTHS[0]?.[1] as Rgb;
/** Plots between two shades of the water. */
const SHADE_WIDTH = 0.22;
/** Where the meadows begin behind the beach, in plots from the shore. */
const MEADOW = -1.62;
const REEFS = 26;

export function paintGround(surface: Surface, part: Bounds) {
  surface.fillStyle = css(DEEP_WATER, 1);
  surface.fillRect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  drawShallows(surface);
  drawSand(surface);
  drawMeadow(surface);
  for (const { x, y, sx, sy } of islandPlots) {
    const isSeen = sx > part.left - TW && sx < part.right + TW && sy > part.top - TH && sy < part.bottom + TH;
    if (!isSeen) continue;
    drawPlot(surface, x, y, sx, sy);
    if (tileAt(x, y)?.item === 'path') drawFootpath(surface, sx, sy, waysFrom(x, y, isIslandPath), hsh(x, y));
  }
  surface.beginPath();
  surface.rect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  shadeGround(surface, MOONLIT);
  if (CUR.night <= 0.25) return;
  for (const { sx, sy } of torches) shine(surface, glowImg(255, 170, 84), 0.5 * CUR.night, sx, sy, 150, 78);
}

/** The players' footpaths and their connections, as a cache key. */
export const footpaths = cachedPerCity(() =>
  islandPlots
    .filter(({ x, y }) => tileAt(x, y)?.item === 'path')
    .map(({ x, y }) => [x, y, waysFrom(x, y, isIslandPath)].join())
    .join(' '),
);

function depthAt(beyond: number) {
  const index = DEPTHS.findIndex(([limit]) => limit <= beyond);
  const [near, light] = DEPTHS[Math.max(1, index < 0 ? DEPTHS.length - 1 : index)] as [number, Rgb];
  const [far, dark] = DEPTHS[Math.max(0, (index < 0 ? DEPTHS.length - 1 : index) - 1)] as [number, Rgb];
  return blend(light, dark, Math.min(1, Math.max(0, (beyond - near) / (far - near))));
}

function drawShallows(surface: Surface) {
  for (let beyond = 9; beyond > WET; beyond -= SHADE_WIDTH) {
    traceShore(surface, beyond);
    surface.fillStyle = css(depthAt(beyond), 1);
    surface.fill();
  }
  for (let reef = 0; reef < REEFS; reef++) {
    const beyond = 1.5 + (hsh(reef, 5) / 1000) * 3.4;
    const { x, y } = placeOnShore((hsh(reef, 9) / 1000) * 2 * Math.PI, beyond);
    const size = 5 + (hsh(reef, 2) % 9);
    for (let clump = 0; clump < 7; clump++) {
      const aside = (hsh(reef, clump + 20) % 44) - 22;
      const down = (hsh(clump + 20, reef) % 14) - 7;
      spot(surface, 'rgba(10,96,112,.11)', rotatedX(x, y) + aside, rotatedY(x, y) + down, size, size / 2.2);
    }
  }
  surface.strokeStyle = 'rgba(255,255,255,.15)';
  surface.lineWidth = 1;
  for (let ripple = 0; ripple < 240; ripple++) {
    const beyond = 0.95 + (hsh(3, ripple) % 200) / 90;
    const { x, y } = placeOnShore((hsh(ripple, 3) / 1000) * 2 * Math.PI, beyond);
    surface.beginPath();
    surface.ellipse(rotatedX(x, y), rotatedY(x, y), 5 + (ripple % 4), 2, 0, 0, 1.3 * Math.PI);
    surface.stroke();
  }
}

function drawSand(surface: Surface) {
  for (let beyond = WET + 0.3; beyond > DRY; beyond -= 0.06) {
    traceShore(surface, beyond);
    surface.fillStyle = beyond > WET ? 'rgba(226,222,170,.2)' : 'rgba(212,186,134,.42)';
    surface.fill();
  }
  traceShore(surface, DRY);
  surface.fillStyle = mkTex().sand;
  surface.fill();
  surface.fillStyle = 'rgba(255,240,200,.24)';
  surface.fill();
}

function drawMeadow(surface: Surface) {
  for (const [beyond, colour] of [
    [MEADOW + 0.3, 'rgba(176,176,84,.28)'],
    [MEADOW + 0.14, 'rgba(132,168,70,.5)'],
  ] as const) {
    traceShore(surface, beyond);
    surface.fillStyle = colour;
    surface.fill();
  }
  traceShore(surface, MEADOW);
  surface.fillStyle = mkTex().grass;
  surface.fill();
  surface.fillStyle = 'rgba(120,200,60,.14)';
  surface.fill();
  surface.save();
  traceShore(surface, MEADOW + 0.3);
  surface.clip();
  for (const [half, colour] of [
    [0.4, 'rgba(120,116,44,.3)'],
    [0.33, '#e6d3a3'],
  ] as const) {
    surface.fillStyle = colour;
    for (const line of [7, 15, 23])
      for (const isAlongX of [true, false]) {
        tracePath(surface, half, ISLAND + line, isAlongX);
        surface.fill();
      }
  }
  surface.restore();
}

/** Makes the outline of a footpath along a row or a column the current path. */
function tracePath(surface: Surface, half: number, line: number, isAlongX: boolean) {
  surface.beginPath();
  for (const side of [1, -1])
    for (let step = 0; step <= 64; step++) {
      const along = ISLAND + (side > 0 ? step : 64 - step) / 2;
      const aside = line + side * (half + 0.035 * Math.sin(2.3 * along + side + line));
      const [x, y] = isAlongX ? [along, aside] : [aside, along];
      surface.lineTo(rotatedX(x, y), rotatedY(x, y));
    }
}

const PEBBLE = '#cdbb8c';

function drawPlot(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (isIslandBeach(x, y)) {
    diamond(surface, sx, sy, 1);
    beachTile(surface, x, y, sx, sy);
    return;
  }
  if (isIslandPath(x, y)) {
    for (const pebble of [1, 2, 3]) {
      const aside = (hsh(x + pebble, y) % 16) - 8;
      spot(surface, PEBBLE, sx + aside, sy + (hsh(x, y + pebble) % 8) - 4, 2.2, 1.1);
    }
    return;
  }
  diamond(surface, sx, sy, 1);
  grassTile(surface, x, y, sx, sy);
  surface.strokeStyle = 'rgba(24,70,14,.08)';
  surface.lineWidth = 0.8;
  surface.stroke();
  if (hsh(x, y) % 5) return;
  for (let flower = 0; flower < 5; flower++) {
    const left = sx + (hsh(x + flower, y) % 30) - 15;
    spot(
      surface,
      FLOWERS[(x + y + flower) % 5] as string,
      left,
      sy + (hsh(x, y + flower) % 14) - 7,
      1.3,
      0.9,
    );
  }
}

const FLOWERS = ['#ff4f8b', '#ffd84d', '#ff8a3d', '#ffffff', '#c86bff'];

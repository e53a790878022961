import { CN, isQuay, LAND } from '../../../../../records/plots.ts';
import { GROUND, type Layer, ON_THE_GROUND } from '../../../../map/frame/layers.ts';
import { beachTexture } from '../../../../map/ground/ground-tiles.ts';
import { visibleLand } from '../../../../map/ground/land.ts';
import { isMouth, seaBeyond, shoreX } from '../../../../map/ground/shore.ts';
import { blend } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { GR, grM } from '../../../../map/view/projection.ts';
import type { RotatedPlot } from '../../../../map/view/view.ts';
import { isBasin } from './harbour.ts';
import { isLake } from './lake.ts';

/** Below this zoom, waves are smaller than a pixel. */
const WAVES_FROM_ZOOM = 0.4;

/** Draws the open sea, and the waves on it and on the lake. */
export function install() {
  GROUND.v4Ocean.after('open sea', (surface) => {
    const visible = visibleLand(surface);
    if (visible) seaBeyond(surface, beachTexture(), visible);
  });
  ON_THE_GROUND.v4Waves.after('waves', (surface, view) => {
    if (view.zoom >= WAVES_FROM_ZOOM) v4Waves(surface, view);
  });
}

const v4Waves: Layer = (surface, { plots, seconds }) => {
  const light = 1 - 0.55 * CUR.night;
  const water = plots.filter(([x, y]) => (x > LAND + 1 && !isBasin(x, y)) || isLake(x, y));
  drawCrests(surface, water, seconds);
  if (CUR.night < 0.5) drawGlints(surface, water, seconds, light);
  const rows = plots.filter(([x]) => x === LAND + 1).map(([, y]) => y);
  if (!rows.length) return;
  const [top, bottom] = [Math.min(...rows) - 0.5, Math.max(...rows) + 0.5] as const;
  // The shore continues beyond the city.
  const beyond = visibleLand(surface) ?? { top, bottom };
  const from = top < 0 ? Math.min(top, beyond.top) : top;
  drawSwash(surface, from, bottom > CN - 1 ? Math.max(bottom, beyond.bottom) : bottom, seconds, light);
  if (CUR.night < 0.6 && CUR.cloud < 0.7) drawGlitter(surface, top, bottom, seconds);
};

type Point = [x: number, y: number];

/** Crests per thousand plots. */
const CRESTS = 420;

/** Draws crests that rise, drift towards the shore and fade. Those of the same strength share a path. */
function drawCrests(surface: Surface, water: RotatedPlot[], seconds: number) {
  const levels = Array.from({ length: 8 }, (): [...Point, half: number][] => []);
  for (const [x, y, sx, sy] of water) {
    const h = hsh(x, y);
    if (h >= CRESTS) continue;
    const phase = (0.16 * seconds + h / 131) % 1;
    const strength = Math.sin(Math.PI * phase) * waveStrength(x, y);
    const drift = 5 * phase;
    const half = 3.5 + (h % 7);
    levels[Math.round(7 * strength)]?.push([sx + (h % 26) - 13 - 2 * drift, sy + (h % 11) - 5 - drift, half]);
  }
  const [across, down] = screenAxes();
  const traceCrest = ([x, y, half]: readonly [...Point, number], lower: number) => {
    const at = (right: number, up: number) =>
      [
        x + across[0] * right - down[0] * (up - lower),
        y + across[1] * right - down[1] * (up - lower),
      ] as const;
    surface.moveTo(...at(-half, 0));
    surface.quadraticCurveTo(...at(-0.2 * half, 0.55 * half), ...at(half, 0));
  };
  surface.lineCap = 'round';
  for (const [colour, width, lower, most] of crestColours())
    for (const [level, crests] of levels.entries()) {
      if (!level || !crests.length) continue;
      surface.strokeStyle = `rgba(${colour},${(most * level) / 7})`;
      surface.lineWidth = width;
      surface.beginPath();
      for (const crest of crests) traceCrest(crest, lower);
      surface.stroke();
    }
  surface.lineCap = 'butt';
}

/** The colours of a crest's shadow and of its foam, for the time of day. */
function crestColours() {
  const { night, dusk } = CUR;
  const foam = blend(blend([255, 255, 255], [150, 190, 235], night), [255, 214, 190], 0.8 * dusk);
  return [
    ['8,60,104', 1.2, 1.5, 0.3 * (1 - 0.6 * night)],
    [String(foam.map(Math.round)), 1.1, 0, 0.62 * (1 - 0.68 * night)],
  ] as const;
}

/** The directions to the right and down on the screen, in pixels of the rotated ground. */
function screenAxes(): [across: Point, down: Point] {
  const [a, b, c, d] = grM(GR.r);
  const whole = a * d - b * c;
  return [
    [d / whole, -b / whole],
    [-c / whole, a / whole],
  ];
}

/** The strength of waves, 0 to 1. They fade far out, and towards the edges of the map. */
function waveStrength(x: number, y: number) {
  return Math.min(1, (CN - x) / 8, (y + 1) / 6, (CN - y) / 6);
}

function drawGlints(surface: Surface, water: RotatedPlot[], seconds: number, light: number) {
  for (const [x, y, sx, sy] of water) {
    const h = hsh(x, y);
    const shine = 0.5 + 0.5 * Math.sin(3 * seconds + h);
    if (h % 5 !== 1 || shine <= 0.7) continue;
    const [left, top] = [sx + (h % 30) - 15, sy + (h % 12) - 6];
    surface.fillStyle = `rgba(255,255,240,${2.2 * (shine - 0.7) * light})`;
    surface.fillRect(left - 2, top - 0.4, 4, 0.8);
    surface.fillRect(left - 0.4, top - 1.2, 0.8, 2.4);
  }
}

function drawSwash(surface: Surface, top: number, bottom: number, seconds: number, light: number) {
  for (const wave of [0, 1]) {
    const run = Math.sin(Math.PI * ((0.26 * seconds + 0.5 * wave) % 1));
    surface.beginPath();
    for (let row = top; row <= bottom; row += 0.2) {
      const x = shoreX(row) - 0.05 - 0.32 * run + 0.03 * Math.sin(3 * row + 2 * seconds);
      if (isMouth(row) || isQuay(LAND, Math.round(row))) surface.moveTo(...onGround(x, row));
      else surface.lineTo(...onGround(x, row));
    }
    surface.strokeStyle = `rgba(255,255,255,${(0.25 + 0.5 * run) * light})`;
    surface.lineWidth = wave ? 1.2 : 2;
    surface.stroke();
  }
}

function drawGlitter(surface: Surface, top: number, bottom: number, seconds: number) {
  surface.fillStyle = `rgba(255,250,225,${0.5 * (1 - CUR.night) * (1 - CUR.cloud)})`;
  for (let point = 0; point < 40; point++) {
    if (Math.sin(4 * seconds + 1.7 * point) < 0.6) continue;
    const row = top + (hsh(point, 5) / 1000) * (bottom - top);
    const [x, y] = onGround(shoreX(row) + 1.5 + (5 * hsh(5, point)) / 1000, row);
    surface.fillRect(x - 2, y - 0.4, 4, 0.8);
  }
}

function onGround(x: number, y: number): Point {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2];
}

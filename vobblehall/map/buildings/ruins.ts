import type { PlotTile } from '../../../records/city.ts';
import { clockSeconds } from '../clock.ts';
import type { Rgb } from '../light/colours.ts';
import { glowImg, shine } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { drawCached } from '../pictures/cached-sprites.ts';
import { SPR } from '../pictures/sprites.ts';
import { drawTinted, type TintStep } from '../pictures/tinted.ts';
import { sameDesign } from '../plots/same-design.ts';
import { IH } from '../shapes/bulk.ts';
import { type Surface, spot } from '../shapes/paint.ts';

/** The size of buildings with their gardens, in world pixels. */
const HALF_WIDTH = 110;
const HEIGHT_BELOW = 80;

/** Fades the colours, and darkens them. */
const SOOT: TintStep[] = [
  ['saturation', 'rgb(128 128 128 / 0.7)'],
  ['source-atop', 'rgb(14 9 3 / 0.57)'],
];

/** Cache keys, shared by ruins that look the same. */
const kinds = new Map<unknown, Map<string, object>>();

/** Draws a damaged building. `draw` draws it undamaged. */
export function drawRuin(
  surface: Surface,
  tile: PlotTile,
  x: number,
  y: number,
  draw: (surface: Surface, tile: PlotTile, x: number, y: number) => void,
) {
  const height = IH.get(tile.item ?? '') ?? 20;
  const above = height + HEIGHT_BELOW;
  const box = { left: -HALF_WIDTH, top: -above, width: 2 * HALF_WIDTH, height: above + HEIGHT_BELOW };
  drawCached(surface, kindOf(tile), box, x, y, (onto, sx, sy) => {
    const area = { ...box, left: sx + box.left, top: sy + box.top };
    drawTinted(onto, area, SOOT, (washed) => draw(washed, tile, sx, sy));
  });
  drawDamage(surface, x, y, height, tile.damage_kind);
}

function kindOf({ item, skin, design }: PlotTile) {
  const building = design ? sameDesign(design) : item;
  const looks = kinds.get(building) ?? new Map<string, object>();
  kinds.set(building, looks);
  const key = [skin, SPR.back].join();
  const kind = looks.get(key) ?? {};
  looks.set(key, kind);
  return kind;
}

/** Draws smoke and fire, or a leak. */
export function drawDamage(surface: Surface, x: number, y: number, height: number, kind?: string | null) {
  const seconds = clockSeconds();
  if (kind === 'leak' || kind === 'pipe') return drawWater(surface, x, y, seconds);
  const wall = Math.min(90, 0.8 * height || 20);
  const burns = kind !== 'storm';
  drawSmoke(surface, x, y - wall, seconds, burns);
  if (burns) drawFire(surface, x, y, wall, seconds);
}

/** Smoke gets paler and wider as it drifts away. */
function drawSmoke(surface: Surface, x: number, y: number, seconds: number, burns: boolean) {
  for (let puff = 0; puff < PUFFS; puff++) {
    const age = (0.16 * seconds + puff / PUFFS) % 1;
    const seed = 2.4 * puff;
    const left = x + 34 * age ** 1.6 + (5 + 8 * age) * Math.sin(seed + 0.7 * seconds);
    const top = y + 6 - 96 * age ** 0.85;
    const tone = SMOKE[Math.floor(age * SMOKE.length)] as Rgb;
    const strength = (burns ? 0.8 : 0.5) * Math.min(1, 9 * age) * (1 - age) ** 0.8;
    soft(surface, tone, strength * (1 - 0.4 * CUR.night), left, top, 17 + 44 * age, 15 + 34 * age);
  }
}

const PUFFS = 16;
const SMOKE: Rgb[] = [
  [36, 32, 34],
  [58, 54, 57],
  [92, 89, 94],
  [132, 130, 136],
];

/** Distance from the middle, height as a fraction of the wall, and size. */
const FIRES = [
  [-14, 0.2, 0.8],
  [13, 0.25, 0.75],
  [-6, 0.62, 0.8],
  [7, 0.8, 1],
  [-1, 0.98, 1.15],
] as const;
/** From hot to cold. */
const FLAMES: Rgb[] = [
  [255, 238, 160],
  [255, 196, 70],
  [255, 138, 34],
  [232, 74, 22],
  [150, 40, 24],
];
/** Flames in each fire. */
const TONGUES = 14;

function drawFire(surface: Surface, x: number, y: number, wall: number, seconds: number) {
  const strength = 0.16 + 0.4 * CUR.night + 0.04 * Math.sin(9 * seconds) + 0.03 * Math.sin(23 * seconds);
  shine(surface, glowImg(255, 130, 40), strength, x, y - 0.5 * wall, 110, wall + 70);
  for (const [offset, up, size] of FIRES)
    for (let tongue = 0; tongue < TONGUES; tongue++) {
      // From old to new, so that the hottest flames are in front.
      const age = 1 - ((tongue + TONGUES - ((1.5 * seconds * TONGUES + 5 * offset) % 1)) % TONGUES) / TONGUES;
      const born = Math.floor(1.5 * seconds * TONGUES + 5 * offset) + tongue;
      const aside =
        size * (7 * Math.sin(2.3 * born) * (1 - 0.6 * age) + 3 * age * Math.sin(5 * seconds + offset));
      const wide = size * (11 - 8.5 * age);
      const tone = FLAMES[Math.min(FLAMES.length - 1, Math.floor(age * FLAMES.length))] as Rgb;
      const top = y - up * wall - size * 25 * age;
      soft(surface, tone, 0.95 * (1 - age ** 3), x + offset + aside, top, wide, 1.9 * wide);
    }
  for (let spark = 0; spark < 9; spark++) {
    const age = (0.5 * seconds + spark / 9) % 1;
    const aside = 16 * Math.sin(7 * spark) + 9 * age * Math.sin(3 * seconds + spark) + 14 * age;
    spot(surface, `rgba(255,190,90,${(1 - age).toFixed(2)})`, x + aside, y - wall - 62 * age, 0.6);
  }
}

/** Draws a soft spot. */
function soft(
  surface: Surface,
  colour: Rgb,
  strength: number,
  x: number,
  y: number,
  wide: number,
  tall: number,
) {
  const { globalAlpha } = surface;
  surface.globalAlpha = globalAlpha * strength;
  surface.drawImage(glowImg(...colour), x - wide / 2, y - tall / 2, wide, tall);
  surface.globalAlpha = globalAlpha;
}

function drawWater(surface: Surface, x: number, y: number, seconds: number) {
  const ripple = (0.8 * seconds) % 1;
  spot(surface, 'rgba(70,150,215,.6)', x - 10, y + 7, 14, 6);
  spot(
    surface,
    `rgba(215,240,255,${(0.5 * (1 - ripple)).toFixed(2)})`,
    x - 10,
    y + 7,
    14 * ripple,
    6 * ripple,
  );
  surface.save();
  surface.lineCap = 'round';
  for (const [colour, width] of [
    ['rgba(120,195,240,.85)', 2.2],
    ['rgba(240,250,255,.85)', 0.9],
  ] as const) {
    surface.strokeStyle = colour;
    surface.lineWidth = width;
    surface.beginPath();
    surface.moveTo(x - 4, y - 12);
    surface.quadraticCurveTo(x - 10, y - 13, x - 11, y + 6);
    surface.stroke();
    surface.setLineDash([4, 5]);
    surface.lineDashOffset = -30 * seconds;
  }
  surface.restore();
}

import type { PlotTile } from '../../../records/city.ts';
import { clockSeconds } from '../clock.ts';
import { glowImg, shine } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { drawFitted } from '../pictures/fitted-pictures.ts';
import { SPR } from '../pictures/sprites.ts';
import { drawWashed, type Wash } from '../pictures/washed.ts';
import { sameDesign } from '../plots/same-design.ts';
import { IH } from '../shapes/bulk.ts';
import { type Surface, spot } from '../shapes/paint.ts';

/** How far buildings reach to each side, and their gardens down, in world pixels. */
const BESIDE = 110;
const BELOW = 80;

/** Pale and full of soot. */
const SOOT: Wash[] = [
  ['saturation', 'rgb(128 128 128 / 0.7)'],
  ['source-atop', 'rgb(14 9 3 / 0.57)'],
];

/** What the ruins of a kind share one picture by. */
const kinds = new Map<unknown, Map<string, object>>();

/** Draws a damaged building: dark, and still burning or wet. `draw` draws it without its damage. */
export function drawRuin(
  surface: Surface,
  tile: PlotTile,
  x: number,
  y: number,
  draw: (surface: Surface, tile: PlotTile, x: number, y: number) => void,
) {
  const height = IH.get(tile.item ?? '') ?? 20;
  const above = height + BELOW;
  const box = { left: -BESIDE, top: -above, width: 2 * BESIDE, height: above + BELOW };
  drawFitted(surface, kindOf(tile), box, x, y, (onto, sx, sy) => {
    const area = { ...box, left: sx + box.left, top: sy + box.top };
    drawWashed(onto, area, SOOT, (washed) => draw(washed, tile, sx, sy));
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

/** What goes on at a damaged building: it smokes and burns, or water runs out of it. */
export function drawDamage(surface: Surface, x: number, y: number, height: number, kind?: string | null) {
  const seconds = clockSeconds();
  if (kind === 'leak' || kind === 'pipe') return drawWater(surface, x, y, seconds);
  const wall = Math.min(90, 0.8 * height || 20);
  for (let puff = 0; puff < 6; puff++) {
    const age = (0.45 * seconds + puff / 6) % 1;
    const drift = 2.5 * puff - 6 + 4 * Math.sin(seconds + puff);
    const colour = `rgba(55,55,60,${(0.75 * (1 - age)).toFixed(2)})`;
    spot(surface, colour, x + drift, y - wall - 52 * age, 6 + 12 * age);
  }
  if (kind !== 'storm') drawFire(surface, x, y, wall, seconds);
}

/** Where it burns: beside the middle, up the wall, and how large. */
const FLAMES = [
  [-14, 0.2, 0.9],
  [13, 0.25, 0.8],
  [-6, 0.65, 0.8],
  [7, 0.8, 1],
  [-1, 0.1, 1.1],
] as const;

/** Flames that flicker, and their light on the walls. */
function drawFire(surface: Surface, x: number, y: number, wall: number, seconds: number) {
  const strength = 0.14 + 0.4 * CUR.night + 0.05 * Math.sin(9 * seconds);
  shine(surface, glowImg(255, 130, 40), strength, x, y - 0.5 * wall, 110, wall + 70);
  for (const [beside, up, size] of FLAMES) {
    const height = size * (15 + 4 * Math.sin(11 * seconds + 3 * beside));
    const sway = 2 * Math.sin(5 * seconds + beside);
    drawFlame(surface, 'rgba(255,120,30,.95)', x + beside, y - up * wall, 5 * size, height, sway);
    drawFlame(
      surface,
      'rgba(255,225,100,.95)',
      x + beside,
      y - up * wall,
      2.6 * size,
      0.55 * height,
      sway / 2,
    );
  }
}

function drawFlame(
  surface: Surface,
  colour: string,
  x: number,
  y: number,
  half: number,
  height: number,
  sway: number,
) {
  surface.fillStyle = colour;
  surface.beginPath();
  surface.moveTo(x - half, y);
  surface.quadraticCurveTo(x - half, y - 0.5 * height, x + sway, y - height);
  surface.quadraticCurveTo(x + half, y - 0.5 * height, x + half, y);
  surface.quadraticCurveTo(x, y + 0.6 * half, x - half, y);
  surface.fill();
}

/** A jet out of the wall, and the puddle that it feeds. */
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

/** Where players fish, as they see it from the pier: sky, the far shore, and water that moves. */
import { withSky } from '../../../map/light/evening.ts';
import { CUR } from '../../../map/light/light.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { sprAsk } from '../../../map/pictures/sprites.ts';
import { area, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';
import type { Water } from './spots.ts';

/** What stands on the far shore: its picture, how far to the right, and how large. */
type Far = readonly [code: string, x: number, scale: number];

interface View {
  /** The water far away and near, by day. */
  far: string;
  near: string;
  /** The colour of the land on the horizon, and from where to where it reaches. */
  land: readonly [colour: string, from: number, to: number];
  stands: readonly Far[];
  /** What sails by. */
  boat?: string;
}

const GROVE = ['t_pine', 't_round', 't_pine', 'tree', 't_pine', 't_round', 'tree'];
const SKYLINE = ['flats_mid', 'office', 'korltower', 'hotel', 'skyscraper', 'penthouse', 'techcampus'];

const VIEWS: Record<Water, View> = {
  beach: {
    far: '#7fd8ea',
    near: '#1587ba',
    land: ['#e9d6a0', 0.56, 0.98],
    stands: [
      ['t_palm', 0.63, 1.5],
      ['beachhut', 0.74, 0.9],
      ['t_palm', 0.83, 1.9],
      ['t_palm', 0.91, 1.4],
    ],
    boat: 'boat_sail_pz',
  },
  island: {
    far: '#8be6e2',
    near: '#1490b4',
    land: ['#7fae6a', 0.02, 0.7],
    stands: SKYLINE.map((code, index) => [code, 0.07 + 0.09 * index, 0.6] as const),
    boat: 'boat_catamaran_pz',
  },
  lake: {
    far: '#8fcbd0',
    near: '#1d6c8f',
    land: ['#6fa955', -0.1, 1.1],
    stands: Array.from({ length: 14 }, (_, index): Far => {
      const code = GROVE[index % GROVE.length] as string;
      return [code, 0.02 + 0.074 * index, 1.1 + 0.5 * ((index * 0.618) % 1)];
    }),
  },
  deep: {
    far: '#4ea3c9',
    near: '#08395c',
    land: ['#6d8fa3', 0.6, 0.6],
    stands: [],
    boat: 'boat_megayacht_pz',
  },
};

/** How far down the horizon lies. */
export const HORIZON = 0.36;

export function drawWater(surface: Surface, size: Size, water: Water, seconds: number) {
  const view = VIEWS[water];
  drawSky(surface, size);
  drawShore(surface, size, view, seconds);
  drawSurface(surface, size, view, seconds);
}

function drawSky(surface: Surface, { wide, high }: Size) {
  const down = HORIZON * high;
  const sky = surface.createLinearGradient(0, 0, 0, down);
  sky.addColorStop(0, withSky('#69bdf0', '#4d4a8c', '#10163a'));
  sky.addColorStop(1, withSky('#e3f5ff', '#ffb37a', '#46548c'));
  surface.fillStyle = sky;
  surface.fillRect(0, 0, wide, down + 1);
  const [x, y] = lightAt({ wide, high });
  const glow = surface.createRadialGradient(x, y, 4, x, y, 0.3 * wide);
  glow.addColorStop(0, CUR.night > 0.5 ? 'rgba(220,228,255,.55)' : 'rgba(255,246,205,.9)');
  glow.addColorStop(1, 'rgba(255,246,205,0)');
  surface.fillStyle = glow;
  surface.fillRect(0, 0, wide, down);
  spot(surface, CUR.night > 0.5 ? '#eef1ff' : '#fff8dc', x, y, 0.02 * wide + 7);
  if (CUR.night > 0.5) drawStars(surface, { wide, high });
  else drawClouds(surface, { wide, high });
}

/** The sun, or the moon. */
function lightAt({ wide, high }: Size) {
  return [0.26 * wide, (0.12 + 0.12 * CUR.dusk) * high] as const;
}

function drawStars(surface: Surface, { wide, high }: Size) {
  surface.fillStyle = '#fff4e3';
  for (let star = 1; star < 46; star++) {
    const [x, y] = [(star * 0.618) % 1, (star * star * 0.2713) % 1];
    surface.fillRect(x * wide, y * 0.9 * HORIZON * high, 1 + (star % 2), 1 + (star % 2));
  }
}

function drawClouds(surface: Surface, { wide, high }: Size) {
  for (const [x, y, across] of [
    [0.62, 0.09, 0.14],
    [0.9, 0.17, 0.1],
    [0.08, 0.24, 0.09],
  ] as const) {
    const radius = across * wide * 0.42;
    const colour = withSky('#ffffff', '#ffd9c0');
    for (const [dx, dy, part] of [
      [-0.9, 0.25, 0.55],
      [-0.25, 0, 0.8],
      [0.5, 0.1, 0.65],
      [1.1, 0.32, 0.42],
    ] as const)
      spot(
        surface,
        colour,
        x * wide + dx * radius,
        y * high + dy * radius,
        part * radius,
        part * radius * 0.62,
      );
  }
}

function drawShore(surface: Surface, { wide, high }: Size, { land, stands, boat }: View, seconds: number) {
  const line = HORIZON * high;
  const unit = Math.max(0.9, Math.min(1.7, wide / 420));
  const [colour, from, to] = land;
  if (to > from) {
    const middle = ((from + to) / 2) * wide;
    spot(
      surface,
      withSky(colour, '#9c6a5e', '#2b3a4e'),
      middle,
      line + 1,
      ((to - from) / 2) * wide,
      9 * unit,
    );
  }
  for (const [code, x, scale] of stands) stand(surface, code, x * wide, line - 1, unit * scale);
  if (!boat) return;
  const way = ((seconds * 7) / wide + 0.3) % 1.3;
  stand(surface, boat, (way - 0.15) * wide, line + 5 * unit, unit * 1.2);
}

function stand(surface: Surface, code: string, x: number, y: number, scale: number) {
  sprAsk(code);
  surface.save();
  surface.translate(x, y);
  surface.scale(scale, scale);
  spr(surface, code, 0, 0);
  surface.restore();
}

function drawSurface(surface: Surface, { wide, high }: Size, { far, near }: View, seconds: number) {
  const top = HORIZON * high;
  const water = surface.createLinearGradient(0, top, 0, high);
  water.addColorStop(0, withSky(far, '#f0a884', '#3a4a80'));
  water.addColorStop(0.3, withSky(mixed(far, near), '#a5708a', '#22305f'));
  water.addColorStop(1, withSky(near, '#3d4f7e', '#0d1a3c'));
  surface.fillStyle = water;
  surface.fillRect(0, top, wide, high - top);
  drawWaves(surface, { wide, high }, seconds);
  drawGlitter(surface, { wide, high }, seconds);
}

function mixed(one: string, other: string) {
  const parts = [1, 3, 5].map((at) => {
    const [a, b] = [one, other].map((colour) => Number.parseInt(colour.slice(at, at + 2), 16));
    return Math.round(((a ?? 0) + (b ?? 0)) / 2)
      .toString(16)
      .padStart(2, '0');
  });
  return `#${parts.join('')}`;
}

/** Flat arcs, the larger the nearer they are. */
function drawWaves(surface: Surface, { wide, high }: Size, seconds: number) {
  surface.lineCap = 'round';
  for (let row = 0; row < 15; row++) {
    const near = (row + 0.5) / 15;
    const y = (HORIZON + (1 - HORIZON) * near ** 1.7) * high;
    const length = 14 + 80 * near;
    surface.lineWidth = 1 + 2.2 * near;
    surface.strokeStyle = `rgba(255,255,255,${(0.34 - 0.16 * near) * (1 - 0.6 * CUR.night)})`;
    surface.beginPath();
    for (let wave = 0; wave < 5; wave++) {
      const drift = seconds * (6 + 22 * near) + row * 157 + wave * (wide / 4.3);
      const x = (drift % (wide + 2 * length)) - length;
      surface.moveTo(x, y);
      surface.quadraticCurveTo(x + length / 2, y - 3 - 5 * near, x + length, y);
    }
    surface.stroke();
  }
}

/** The path of light below the sun or the moon. */
function drawGlitter(surface: Surface, size: Size, seconds: number) {
  const [middle] = lightAt(size);
  surface.fillStyle = CUR.night > 0.5 ? '#dfe6ff' : '#fff7d6';
  for (let spark = 0; spark < 44; spark++) {
    const near = (spark * 0.618) % 1;
    const shine = Math.sin(seconds * 3 + spark * 2.4);
    if (shine < 0.1) continue;
    const spread = (0.02 + 0.1 * near) * size.wide;
    const x = middle + spread * (((spark * spark * 0.2713) % 1) * 2 - 1) * 1.4;
    const y = (HORIZON + (1 - HORIZON) * 0.72 * near ** 1.6) * size.high + 2;
    surface.globalAlpha = 0.65 * shine;
    surface.fillRect(x, y, 4 + 14 * near, 1 + 1.6 * near);
  }
  surface.globalAlpha = 1;
}

/** What the player stands on. */
export function drawFooting(surface: Surface, { wide, high }: Size, water: Water) {
  const top = 0.87 * high;
  const [light, dark] = water === 'deep' ? ['#f2ece2', '#c9bfb2'] : ['#c99a63', '#8a5f38'];
  const planks = 7;
  area(
    surface,
    withSky(dark, '#7a4a44', '#2a2431'),
    [0.1 * wide, top],
    [wide, top],
    [wide, high],
    [-0.12 * wide, high],
  );
  for (let plank = 0; plank < planks; plank++) {
    const at = (part: number, y: number) => {
      const left = y === top ? 0.1 : -0.12;
      return (left + ((1.12 - left) * part) / planks) * wide;
    };
    area(
      surface,
      withSky(light, plank % 2 ? '#b57a63' : '#bd8468', plank % 2 ? '#3d3542' : '#433a48'),
      [at(plank, top) + 1.5, top + 3],
      [at(plank + 1, top) - 1.5, top + 3],
      [at(plank + 1, high) - 2, high],
      [at(plank, high) + 2, high],
    );
  }
}

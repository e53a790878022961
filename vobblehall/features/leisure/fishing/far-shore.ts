/** The view above the water: the sky, the far shore, and passing boats. */
import { withSky } from '../../../map/light/evening.ts';
import { CUR } from '../../../map/light/light.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { requestPicture } from '../../../map/pictures/sprites.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';
import type { Water } from './spots.ts';

/** A sprite on the far shore, with its position from left to right. */
type Far = readonly [code: string, x: number, scale: number];

export interface View {
  /** The colours of far and near water by day. */
  far: string;
  near: string;
  /** The colour of the land on the horizon, and its left and right end. */
  land: readonly [colour: string, from: number, to: number];
  stands: readonly Far[];
  boat?: string;
}

const GROVE = ['t_pine', 't_round', 't_pine', 'tree', 't_pine', 't_round', 'tree'];
const SKYLINE = ['flats_mid', 'office', 'korltower', 'hotel', 'skyscraper', 'penthouse', 'techcampus'];

export const VIEWS: Record<Water, View> = {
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

/** The position of the horizon, as a fraction of the height. */
export const HORIZON = 0.36;

export function drawSky(surface: Surface, { wide, high }: Size) {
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

export function lightAt({ wide, high }: Size) {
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

export function drawShore(
  surface: Surface,
  { wide, high }: Size,
  { land, stands, boat }: View,
  seconds: number,
) {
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
  const share = ((seconds * 7) / wide + 0.3) % 1.3;
  stand(surface, boat, (share - 0.15) * wide, line + 5 * unit, unit * 1.2);
}

function stand(surface: Surface, code: string, x: number, y: number, scale: number) {
  requestPicture(code);
  surface.save();
  surface.translate(x, y);
  surface.scale(scale, scale);
  spr(surface, code, 0, 0);
  surface.restore();
}

import { ISLAND } from '../../../../records/plots.ts';
import { ISLAND_MIDDLE, shoreRadius } from '../../../../records/worlds/island.ts';
import { CUR } from '../../../map/light/light.ts';
import { sprDir } from '../../../map/pictures/facings.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { pointAtShore, rotatedX, rotatedY, WET } from './shore.ts';
import type { Upright } from './standing.ts';

const SPARKLES = 70;
/** Points of foam along the whole shore. */
const FOAM = 180;
/** Seconds between two flights of the seaplane. */
const FLIGHT = 40;

/** The waterline, and a line one plot farther out, in world pixels. */
const edge = Array.from({ length: FOAM + 1 }, (_, point) =>
  [WET, WET + 1].map((beyond) => {
    const { x, y } = pointAtShore((2 * Math.PI * point) / FOAM, beyond);
    return { sx: rotatedX(x, y), sy: rotatedY(x, y) };
  }),
) as [ScreenPoint, ScreenPoint][];

interface ScreenPoint {
  sx: number;
  sy: number;
}

export function drawWater(surface: Surface, view: View) {
  drawSparkles(surface, view);
  drawFoam(surface, view.seconds);
}

function drawSparkles(surface: Surface, { left, top, right, bottom, seconds }: View) {
  const [width, height] = [right - left, bottom - top];
  surface.strokeStyle = `rgba(255,255,255,${(0.24 * (1 - 0.6 * CUR.night)).toFixed(3)})`;
  surface.lineWidth = 1.1;
  surface.beginPath();
  for (let sparkle = 0; sparkle < SPARKLES; sparkle++) {
    const drift = 6 * seconds * ((sparkle % 3) + 1) + hsh(sparkle, 7) * 7.3;
    const x = left + (drift % (width + 60));
    const y = top + (hsh(7, sparkle) / 1000) * height;
    const strength = 0.5 + 0.5 * Math.sin(2 * seconds + sparkle);
    if (strength < 0.4 || isNearLand(x, y)) continue;
    surface.moveTo(x, y);
    surface.lineTo(x + 6 + 6 * strength, y);
  }
  surface.stroke();
}

function isNearLand(sx: number, sy: number) {
  const [dx, dy] = [sy / 32 + sx / 64 - ISLAND_MIDDLE, sy / 32 - sx / 64 - ISLAND_MIDDLE];
  return Math.hypot(dx, dy) < shoreRadius(Math.atan2(dy, dx)) + 2.8;
}

function drawFoam(surface: Surface, seconds: number) {
  const light = 1 - 0.5 * CUR.night;
  surface.lineCap = 'round';
  for (const [wave, width] of [
    [0, 2.2],
    [1, 1.2],
  ] as const) {
    const levels = Array.from({ length: 5 }, () => new Path2D());
    for (let point = 0; point < FOAM; point++) {
      const rise = 0.5 + 0.5 * Math.sin(1.1 * seconds + 0.31 * point + 2.6 * wave);
      if (rise < 0.2) continue;
      const path = levels[Math.min(4, Math.floor(5 * rise))] as Path2D;
      const beyond = 0.08 + 0.62 * wave - 0.2 * rise;
      for (const end of [0, 1]) {
        const [near, far] = edge[point + end] as [ScreenPoint, ScreenPoint];
        const sx = near.sx + (far.sx - near.sx) * beyond;
        const sy = near.sy + (far.sy - near.sy) * beyond;
        if (end) path.lineTo(sx, sy);
        else path.moveTo(sx, sy);
      }
    }
    surface.lineWidth = width;
    for (const [level, path] of levels.entries()) {
      surface.strokeStyle = `rgba(255,255,255,${((0.14 + 0.13 * level) * light * (wave ? 0.6 : 1)).toFixed(2)})`;
      surface.stroke(path);
    }
  }
  surface.lineCap = 'butt';
}

export function sailboats(view: View): Upright[] {
  return [0, 1, 2].flatMap((boat) => {
    const angle = 0.03 * view.seconds + 2.1 * boat;
    const radius = 17.4 + 0.8 * boat;
    const [x, y] = [ISLAND_MIDDLE + radius * Math.cos(angle), ISLAND_MIDDLE + radius * Math.sin(angle)];
    const [sx, sy] = [rotatedX(x, y), rotatedY(x, y)];
    if (!isVisible(view, sx, sy)) return [];
    const facing = Math.sin(angle) > 0 ? 'nz' : 'pz';
    const draw = (surface: Surface) => {
      spot(surface, 'rgba(255,255,255,.35)', sx - 6, sy + 3, 14, 3);
      sprDir(surface, 'boat_sail_', facing, sx, sy + 1.2 * Math.sin(2 * view.seconds + boat), 0.9);
    };
    return [{ depth: sy, draw }];
  });
}

export function drawSeaplane(surface: Surface, { seconds }: View) {
  const progress = (seconds % FLIGHT) / FLIGHT;
  if (progress > 0.5) return;
  const [x, y] = [ISLAND - 4 + 88 * progress, ISLAND + 12 - 30 * progress];
  const [sx, sy] = [rotatedX(x, y), rotatedY(x, y)];
  spot(surface, 'rgba(0,20,40,.16)', sx, sy, 22, 7);
  surface.globalAlpha = 0.95;
  spr(surface, 'seaplane_px', sx, sy - 60, 0.8);
  surface.globalAlpha = 1;
}

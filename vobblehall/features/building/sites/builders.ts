import type { PlotTile } from '../../../../records/city.ts';
import { clockSeconds } from '../../../map/clock.ts';
import { CUR } from '../../../map/light/light.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawBody } from '../../../map/street-life/person.ts';

/** Rounds a second along the fence of a single plot. */
const ROUNDS_PER_SECOND = 0.06;

interface Builder {
  /** From the middle of the site, in world pixels. */
  dx: number;
  dy: number;
  seed: number;
  facing: string;
  ph: number;
}

export function buildersOf({ x, y }: PlotTile, size: number): Builder[] {
  const seconds = clockSeconds();
  return Array.from({ length: 1 + size }, (_, index) => {
    const seed = hsh(x + 7 * index, y);
    const isRight = index % 2 === 0;
    const progress = ((ROUNDS_PER_SECOND * seconds) / size + seed / 1000) % 1;
    const isBack = progress > 0.5;
    const along = 0.12 + 0.76 * (isBack ? 2 - 2 * progress : 2 * progress);
    const side = (isRight ? 1 : -1) * along * size;
    return {
      dx: (side * TW) / 2,
      dy: ((size - Math.abs(side)) * TH) / 2 - 1,
      seed,
      facing: isRight ? (isBack ? 'pz' : 'nz') : isBack ? 'px' : 'nx',
      ph: (7 * seconds + index) % (2 * Math.PI),
    };
  });
}

/** Draws a builder. (x, y) is the middle of the site. */
export function drawBuilder(surface: Surface, { dx, dy, seed, facing, ph }: Builder, x: number, y: number) {
  const [px, py] = [x + dx, y + dy];
  drawBody(surface, px, py, { key: `builder ${seed}`, facing, ph, colour: '#ff8a1f' });
  spot(surface, CUR.night > 0.5 ? '#b98a1a' : '#ffcf33', px, py - 14.4, 1.9, 1.3);
}

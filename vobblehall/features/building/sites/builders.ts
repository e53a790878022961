import type { PlotTile } from '../../../../records/city.ts';
import { clockSeconds } from '../../../map/clock.ts';
import { CUR } from '../../../map/light/light.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawBody } from '../../../map/street-life/person.ts';

/** Along the fence, in plots from the middle of the front. */
const PACE = 0.06;

/** People with helmets, who carry things along the two sides of a site that are seen. */
export function drawBuilders(
  surface: Surface,
  { x: column, y: row }: PlotTile,
  size: number,
  x: number,
  y: number,
) {
  const seconds = clockSeconds();
  for (let index = 0; index < 1 + size; index++) {
    const seed = hsh(column + 7 * index, row);
    const isRight = index % 2 === 0;
    const way = ((PACE * seconds) / size + seed / 1000) % 1;
    const isBack = way > 0.5;
    const along = 0.12 + 0.76 * (isBack ? 2 - 2 * way : 2 * way);
    const side = (isRight ? 1 : -1) * along * size;
    const [px, py] = [x + (side * TW) / 2, y + ((size - Math.abs(side)) * TH) / 2 - 1];
    const facing = isRight ? (isBack ? 'pz' : 'nz') : isBack ? 'px' : 'nx';
    drawBody(surface, px, py, {
      key: `builder ${seed}`,
      facing,
      ph: (7 * seconds + index) % (2 * Math.PI),
      colour: '#ff8a1f',
    });
    spot(surface, CUR.night > 0.5 ? '#b98a1a' : '#ffcf33', px, py - 14.4, 1.9, 1.3);
  }
}

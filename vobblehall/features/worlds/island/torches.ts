import { ISLAND } from '../../../../records/plots.ts';
import { isIslandBeach, isIslandPath } from '../../../../records/worlds/island.ts';
import { litc } from '../../../map/light/colours.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { bar, line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { islandPlots, rotatedX, rotatedY } from './shore.ts';

/** Beside the paths, every fourth plot. */
export const torches = islandPlots
  .filter(({ x, y }) => isIslandPath(x, y) && !isIslandBeach(x, y) && (x + y) % 4 === 2)
  .map(({ x, y }) => {
    const isCrossing = (x - ISLAND) % 8 === 7 && (y - ISLAND) % 8 === 7;
    const isAlongX = (y - ISLAND) % 8 === 7;
    const [dx, dy] = isCrossing ? [0.42, -0.42] : isAlongX ? [0, -0.44] : [-0.44, 0];
    const [px, py] = [x + dx, y + dy];
    return { x: px, y: py, sx: rotatedX(px, py), sy: rotatedY(px, py) };
  });

export function drawTorch(surface: Surface, sx: number, sy: number, seconds: number) {
  line(surface, litc([126, 92, 52], 1), 1.5, [sx, sy], [sx, sy - 15]);
  bar(surface, litc([92, 62, 34], 1), sx - 1.7, sy - 17.5, 3.4, 3);
  if (CUR.night < 0.15 && CUR.dusk < 0.3) return;
  const flicker = 1 + 0.14 * Math.sin(9 * seconds + sx) + 0.08 * Math.sin(23 * seconds + sy);
  shine(surface, glowImg(255, 150, 60), 0.5 + 0.3 * CUR.night, sx, sy - 20, 30 * flicker, 30 * flicker);
  spot(surface, '#ffb03a', sx, sy - 19.5, 1.7, 2.7 * flicker);
  spot(surface, '#fff3c4', sx, sy - 19, 0.8, 1.4 * flicker);
}

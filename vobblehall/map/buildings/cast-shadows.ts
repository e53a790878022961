import { blockOf, DT, isRoad } from '../../../records/plots.ts';
import { CUR } from '../light/light.ts';
import { SPR } from '../pictures/sprites.ts';
import { isPlaza, tileAt } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import { IF, IH } from '../shapes/bulk.ts';
import type { Surface } from '../shapes/paint.ts';
import { castShadow } from '../shapes/shadows.ts';
import { ZEZO } from '../state.ts';
import type { RotatedPlot } from '../view/view.ts';

/** Draws shadows until the sprites are loaded, which have their own. */
export function castShadows(surface: Surface, plots: Iterable<RotatedPlot>) {
  const { day, night, cloud } = CUR;
  const strength = (0.26 * day + 0.08 * night) * (1 - 0.55 * cloud);
  if (SPR.ok || strength <= 0.02) return;
  for (const [x, y, , , sx, sy] of plots) {
    const item = tileAt(x, y)?.item;
    if (item) castShadow(surface, sx, sy, IF.get(item) ?? 0.5, IH.get(item) ?? 0, strength);
    else if (isPlaza(x, y)) castShadow(surface, sx, sy, 0.85, heightOn(blockOf(x, y)), strength);
    else if (!tileAt(x, y) && !isRoad(x, y) && hsh(x, y) < 140)
      castShadow(surface, sx + (hsh(y, x) % 20) - 10, sy, 0.3, 20, 0.8 * strength);
  }
}

function heightOn(block: number) {
  return block === DT ? 50 : 14 + 12 * (ZEZO.dist[block]?.hq_level ?? 0);
}

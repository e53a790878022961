import { villageFeatures, villageSquares } from '../../../../../records/worlds/village/land.ts';
import { type Cell, vLot, vLots } from '../../../../../records/worlds/village/layout.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { vP } from '../places.ts';
import { VIL } from '../state.ts';

/** Beside the lanes between any two gardens, and on the small squares. */
export const lanterns: readonly Cell[] = [
  ...vLots().map(({ u0, w, cv, dir }): Cell => [u0 + w, cv + 0.72 * dir]),
  ...villageSquares.map(({ u, v }): Cell => [u + 0.75, v + 0.45]),
];

const lights = [
  ...lanterns,
  ...villageFeatures().flatMap(({ code, u, v }): Cell[] => (code === 'k_lantern' ? [[u, v]] : [])),
];

export function lightLanes(surface: Surface) {
  if (!lamplight()) return;
  for (const [u, v] of lights)
    shine(surface, glowImg(255, 186, 96), 0.55 * lamplight(), ...vP(u, v), 2.8 * TW, 2.8 * TH);
  for (const { id, owner } of VIL.d ?? []) {
    const lot = vLot(id);
    if (!owner || !lot) continue;
    const [x, y] = vP(lot.hu, lot.hv);
    shine(surface, glowImg(255, 150, 70), 0.6 * lamplight(), x, y, 3.4 * TW, 3.4 * TH);
  }
}

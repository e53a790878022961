import type { TrafficRow } from '../../../../records/city.ts';
import { v3Mine } from '../../../map/plots/identity.ts';

/** As many of the players' vehicles as there is room for, the player's own before all others. */
export function vehiclesShown(
  traffic: readonly TrafficRow[],
  kinds: readonly TrafficRow['kind'][],
  most: number,
) {
  return traffic
    .filter(({ kind }) => kinds.includes(kind))
    .sort((one, other) => Number(v3Mine(other)) - Number(v3Mine(one)))
    .slice(0, most);
}

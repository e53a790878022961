import type { TrafficRow } from '../../../../records/city.ts';
import { v3Mine } from '../../../map/plots/identity.ts';

/** Picks up to `most` of the players' vehicles, the current player's own first. */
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

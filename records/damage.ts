/** What breaks, and what the repair costs. */
import type { CatalogItem } from './city.ts';

export type Damage = 'fire' | 'leak' | 'storm' | 'pipe' | 'electric';

/** After so many days without a repair, the building is cleared away. */
export const DAYS_TO_REPAIR = 5;

/** Fire costs a tenth of the building's price, everything else a twentieth. Damage without a kind is fire. */
export function repairCost({ cost }: CatalogItem, kind: string | null | undefined) {
  return Math.round(cost * ((kind ?? 'fire') === 'fire' ? 0.1 : 0.05));
}

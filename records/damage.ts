import type { CatalogItem } from './city.ts';

export type Damage = 'fire' | 'leak' | 'storm' | 'pipe' | 'electric';

/** After this, the building is removed. */
export const DAYS_TO_REPAIR = 5;

/** 10 % of the building's price for a fire, 5 % for anything else. Damage without a kind is a fire. */
export function repairCost({ cost }: CatalogItem, kind: string | null | undefined) {
  return Math.round(cost * ((kind ?? 'fire') === 'fire' ? 0.1 : 0.05));
}

import { crCat } from '../../../../records/creations/categories.ts';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { normalizeForSearch } from '../../../../records/text.ts';

export type Order = 'new' | 'low' | 'high';

/** The market's filters. They last until the page is closed. */
export const marketFilters = {
  /** A category, or "all". */
  mk: 'all',
  so: 'new' as Order,
  q: '',
  /** In $KORL. 0 means no limit. */
  pmin: 0,
  pmax: 0,
  o_sale: false,
  o_offers: false,
  /** The id of a shared work, which is shown alone. */
  find: null as number | null,
};

const ORDERS: Record<Order, (one: CreationRecord, other: CreationRecord) => number> = {
  new: (one, other) =>
    Number(other.featured ?? false) - Number(one.featured ?? false) || (other.token ?? 0) - (one.token ?? 0),
  low: (one, other) => (one.price || Number.MAX_VALUE) - (other.price || Number.MAX_VALUE),
  high: (one, other) => (other.price || 0) - (one.price || 0),
};

export function filterWorks(works: CreationRecord[], filters: typeof marketFilters) {
  const words = normalizeForSearch(filters.q.trim());
  const { find, mk, pmin, pmax, o_sale, o_offers } = filters;
  if (find !== null) return works.filter(({ id }) => id === find);
  const found = works.filter((work) => {
    const price = work.price ?? 0;
    if (mk !== 'all' && crCat(work) !== mk) return false;
    if (words && !normalizeForSearch(`${work.name} ${work.creator}`).includes(words)) return false;
    if ((pmin && price < pmin) || (pmax && !(price && price <= pmax))) return false;
    return !(o_sale && !price) && !(o_offers && !work.best_offer);
  });
  return found.sort(ORDERS[filters.so]);
}

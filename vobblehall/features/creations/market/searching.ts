import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { rpc } from '../../../core/backend.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { withPicture } from '../state.ts';
import { marketFilters } from './choice.ts';

/** Searches the market on the server, and adds the results to the latest works, which are loaded already. */
export function searching(works: CreationRecord[], show: () => void) {
  let from = 0;
  let lastQuery = '';
  const newRequest = requestOrder();
  let hasMore = false;
  /** The state of the last request. */
  let status: 'loading' | 'failed' | 'ready' = 'ready';

  async function loadMore() {
    const { find, mk, q, so, pmin, pmax, o_sale, o_offers } = marketFilters;
    const sought = find !== null ? { p_ids: [find] } : { p_words: q, p_order: so };
    const bounds = {
      p_least: Math.floor(pmin),
      p_most: Math.ceil(pmax),
      p_for_sale: o_sale,
      p_bid_for: o_offers,
    };
    const filters = find === null ? { ...bounds, ...(mk !== 'all' && { p_category: mk }) } : {};
    const query = JSON.stringify({ ...sought, ...filters });
    if (query !== lastQuery) from = 0;
    lastQuery = query;
    hasMore = false;
    status = 'loading';
    const { isLatest } = newRequest();
    const page = await rpc('empire_cr_market', { ...sought, ...filters, p_from: from }).catch(() => null);
    // After a double press, two requests load the same page.
    if (!isLatest()) return;
    status = page ? 'ready' : 'failed';
    const { items, more } = page ?? { items: [], more: true };
    from += items.length;
    hasMore = more;
    const shownIds = new Set(works.map(({ id }) => id));
    works.push(...items.filter(({ id }) => !shownIds.has(id)).map(withPicture));
    show();
  }

  return { loadMore, hasMore: () => hasMore, status: () => status };
}

import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { mkCard } from './card.ts';
import { choose, countNew, filters, showMore, shown } from './choice.ts';
import type { Update } from './filters.ts';
import { MK } from './list.ts';
import { hasMoreOffers, type MarketItem } from './markets.ts';
import { isOnPage } from './navigation.ts';

const CARDS_PER_FRAME = 6;
let filling = 0;

export function grid(results: HTMLElement, changed: Update): Update {
  const head = el('div', 'mkcount');
  const count = el('small');
  count.role = 'status';
  head.append(count);
  const takeNew = () => {
    choose();
    changed();
  };
  const fresh = v3Btn(head, '', takeNew, 'ghost');
  const cards = el('div', 'mkgrid');
  const none = el('p', 'cnone');
  const [noMatch, nothing] = isOnPage()
    ? [
        'Nothing matches these filters. Reset them or try another category.',
        'Nothing is for sale right now. Be the first: sell something.',
      ]
    : [
        'Nothing matches. Try another category or search.',
        'Nothing is for sale right now. Be the first: sell something below.',
      ];
  results.append(head, cards, none);
  const more = v3Btn(
    results,
    '',
    () => {
      showMore();
      changed();
    },
    'ghost',
  );
  const hint = el('p', 'cnote', 'There is more for sale. Search for a name, or set a price, to find it.');
  results.append(hint);
  return () => {
    const { items, n } = shown;
    count.textContent = `${pts(items.length)} ${items.length === 1 ? 'item' : 'items'}`;
    const news = countNew();
    fresh.hidden = !news;
    fresh.textContent = `Show ${news} new`;
    fill(cards, items.slice(0, n), cards.children.length ? CARDS_PER_FRAME : n);
    none.hidden = items.length > 0;
    none.textContent = MK.L?.length ? noMatch : nothing;
    const rest = items.length - n;
    more.hidden = rest <= 0;
    more.textContent = `Show more (${rest})`;
    hint.hidden = rest > 0 || !hasMoreOffers(filters.cat);
  };
}

/**
 * Fills in the cards, a few per frame so that typing stays smooth. Unchanged ones aren't touched, as the player may be
 * about to press them.
 */
function fill(container: HTMLElement, items: MarketItem[], atOnce: number, from = 0) {
  cancelAnimationFrame(filling);
  const end = from + atOnce;
  for (const [index, item] of items.slice(from, end).entries()) {
    const existing = container.children[from + index];
    const card = mkCard(item);
    if (existing === card) continue;
    if (existing) existing.replaceWith(card);
    else container.append(card);
  }
  if (end < items.length) filling = requestAnimationFrame(() => fill(container, items, atOnce, end));
  else while (container.children.length > items.length) container.lastElementChild?.remove();
}

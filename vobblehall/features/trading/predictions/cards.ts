import type { Prediction, RoundStock } from '../../../../records/trading/predictions.ts';
import { el } from '../../../shared/elements.ts';
import { usd } from '../../../shared/format.ts';
import { setIf } from '../set-if.ts';
import { chartOf, crowdOf, headOf, pricesOf } from './card-parts.ts';
import { fieldsOf, usedTop } from './fields.ts';
import { takesPicks, WEEK } from './week.ts';

export function showCards(grid: HTMLElement) {
  const { stocks, crowd, mine } = WEEK;
  setIf(grid, [WEEK.round?.id, stocks.length], () => stocks.map(emptyCard));
  const isOpen = takesPicks();
  for (const [index, stock] of stocks.entries()) {
    const own = mine.get(stock.symbol);
    const state = [isOpen, stock, own, crowd.get(stock.symbol), !own && isOpen && usedTop()];
    setIf(grid.children[index] ?? null, state, () => {
      const locked = own ? [lockedIn(own)] : [];
      return [
        headOf(stock),
        chartOf(stock),
        pricesOf(stock),
        ...fieldsOf(stock, isOpen, own),
        ...locked,
        ...crowdOf(stock),
      ];
    });
  }
}

function emptyCard({ symbol }: RoundStock) {
  const card = el('article', 'cbox pcard');
  card.ariaLabel = symbol;
  return card;
}

function lockedIn({ direction, leverage, target, top_pick, mult }: Prediction) {
  const text = `Locked in: ${direction === 'long' ? 'Long' : 'Short'} ${leverage}x · ${usd(target)}`;
  const more = `${top_pick ? ' · top pick' : ''} · bonus ×${mult.toFixed(2)}`;
  return el('p', `plocked ${direction}`, text + more);
}

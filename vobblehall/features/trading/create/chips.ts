/*
 * Words an ETF's parts and a number of holders for the cards; weights are fractions, so 0.254
 * becomes 25%.
 */
import type { Etf } from '../../../../records/trading/create.ts';
import { lab } from '../../../core/page/prices.ts';
import { el } from '../../../shared/elements.ts';

export function chips(parts: Etf['parts']) {
  const row = el('span', 'cxchips');
  row.append(
    ...parts.map(({ symbol, weight }) => el('i', null, `${lab(symbol)} ${Math.round(100 * weight)}%`)),
  );
  return row;
}

export function holdersText(holders: number) {
  return holders === 1 ? '1 holder' : `${holders} holders`;
}

import { marketFilters } from '../market/choice.ts';
import { bcOpen } from './window.ts';

export function showShared(id: number) {
  Object.assign(marketFilters, { find: id, mk: 'all' });
  return bcOpen('market');
}

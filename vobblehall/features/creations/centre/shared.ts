import { wish } from '../market/choice.ts';
import { bcOpen } from './window.ts';

/** Shows a work that somebody has shared, alone in the market. */
export function showShared(id: number) {
  Object.assign(wish, { find: id, mk: 'all' });
  return bcOpen('market');
}

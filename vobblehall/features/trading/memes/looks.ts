/*
 * Derives what is shown of a meme from its row: the change, the picture's address, its place in a
 * sorted list and a line of counts. It changes no shared state; `mxSorted` returns a new array, so
 * the list passed in keeps its order.
 */
import type { Meme } from '../../../../records/trading/memes.ts';
import { SB } from '../../../shared/address.ts';
import { counted } from '../../../shared/format.ts';
import { chg } from '../points.ts';
import type { Sort } from './state.ts';

/** The change within 24 hours, in percent. */
export function mxChg({ price, price_24h }: Pick<Meme, 'price' | 'price_24h'>) {
  return chg(price, price_24h);
}

export function mxImg(path: string) {
  // Pictures that are part of the game.
  if (path.startsWith('/')) return SB + path;
  // Encodes each segment alone, so `a b/c#1.png` becomes `a%20b/c%231.png`. Encoding the whole
  // path would turn its slashes into `%2F`.
  const file = path.split('/').map(encodeURIComponent).join('/');
  return `${SB}/storage/v1/object/public/memes/${file}`;
}

const orders: Record<Sort, (one: Meme, other: Meme) => number> = {
  // A difference of 0 is falsy, so likes decide between memes with equally many known holders.
  hot: (one, other) => other.known_holders - one.known_holders || other.likes - one.likes,
  gain: (one, other) => mxChg(other) - mxChg(one),
  top: (one, other) => other.price - one.price,
  new: (one, other) => Date.parse(other.created_at) - Date.parse(one.created_at),
};

export function mxSorted(memes: readonly Meme[], by: Sort) {
  return memes.toSorted(orders[by]);
}

/** Returns text such as "1 vote · 12 holders". */
export function followingOf({ likes, holders }: Pick<Meme, 'likes' | 'holders'>) {
  return `${counted(likes, 'vote')} · ${counted(holders, 'holder')}`;
}

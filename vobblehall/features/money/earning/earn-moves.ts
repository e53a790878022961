import type { MeRecord } from '../../../../records/city.ts';
import type { Advice, Move } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { earnCoins } from '../../guide/lead.ts';
import { onRoad } from '../../land/building-rules.ts';
import { emptyPlots } from '../../land/first-land.ts';
import { shopPrice } from '../../land/first-shop.ts';

/** Where the coins for the next building come from. */
export const earnMoves: Record<string, Advice> = {
  'free coins for a shop': {
    place: 120,
    find: (me) => Boolean(me.free_coins) && emptyPlots().length > 0 && freeCoins(missing(me)),
  },
  'work for a shop': {
    place: 130,
    // A plot with a street is too good for a tree.
    find: (me) =>
      emptyPlots().some(({ x, y }) => onRoad(x, y)) && {
        icon: '🪙',
        title: missing(me),
        text: 'Your empty plot has a street: keep it for a shop. Jobs around town, missions and rent bring the coins.',
        button: 'Earn coins',
        act: earnCoins,
      },
  },
  'free coins': {
    place: 190,
    find: ({ free_coins: amount }) => Boolean(amount) && freeCoins(`Take ${coins(amount ?? 0)} for free`),
  },
};

function missing(me: MeRecord) {
  return `Earn ${coins(shopPrice(me) - me.balance)} more for a shop`;
}

function freeCoins(title: string): Move {
  return {
    icon: '🪙',
    title,
    text: 'They wait for you: your daily reward, and what your first steps have earned.',
    button: 'Free coins',
    act: earnCoins,
  };
}

import type { MeRecord } from '../../../../records/city.ts';
import type { Advice, Move } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { earnCoins } from '../../guide/lead.ts';
import { itemOf, onRoad } from '../../land/building-rules.ts';
import { emptyPlots } from '../../land/first-land.ts';
import { shopPrice } from '../../land/first-shop.ts';
import { bestUpgrade } from '../../land/next-upgrade.ts';

/** Where the coins for the next building come from. */
export const earnMoves: Record<string, Advice> = {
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
    place: 105,
    find: ({ free_coins: amount }) =>
      Boolean(amount) && {
        icon: '🪙',
        title: `Take ${coins(amount ?? 0)} for free`,
        text: 'They wait for you: your daily reward, or what your first steps have earned.',
        button: 'Free coins',
        act: earnCoins,
      },
  },
  'save for an upgrade': { place: 185, find: saveForUpgrade },
};

function missing(me: MeRecord) {
  return `Earn ${coins(shopPrice(me) - me.balance)} more for a shop`;
}

function saveForUpgrade(me: MeRecord): Move | undefined {
  const upgrade = bestUpgrade();
  const short = upgrade ? upgrade.cost - me.balance : 0;
  if (!upgrade || short <= 0) return;
  const { name } = itemOf(upgrade.tile.item ?? '');
  return {
    icon: '⬆️',
    title: `Earn ${coins(short)} more for an upgrade`,
    text: `A better ${name} brings ${coins(upgrade.rent)} more a day. Jobs around town and missions bring the coins.`,
    button: 'Earn coins',
    act: earnCoins,
  };
}

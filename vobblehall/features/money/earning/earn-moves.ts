import type { MeRecord } from '../../../../records/city.ts';
import { type Advice, type Move, quickestCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { goToStep } from '../../guide/lead.ts';
import { itemOf, onRoad } from '../../land/building-rules.ts';
import { emptyPlots } from '../../land/new-land/first-land.ts';
import { newShopPrice, shopPrice } from '../../land/new-land/first-shop.ts';
import { bestUpgrade, shopPaysMore } from '../../land/next-upgrade.ts';

/** Where the coins for the next building come from. */
export const earnMoves: Record<string, Advice> = {
  'work for a shop': {
    place: 130,
    // A plot with a street is too good for a tree.
    find(me) {
      if (!emptyPlots().some(({ x, y }) => onRoad(x, y))) return;
      const short = shopPrice(me) - me.balance;
      const way = quickestCoins(me, short);
      return {
        ...way,
        icon: '🪙',
        title: `Earn ${coins(short)} more for a shop`,
        text: `Your empty plot has a street: keep it for a shop. ${way?.text ?? 'Rent brings the coins.'}`,
      };
    },
  },
  'save for a building': { place: 185, find: (me) => saveForShop(me) ?? saveForUpgrade(me) },
};

/** What waits on the Earn panel. */
export const freeCoins: Advice = {
  place: 99,
  find: ({ free_coins: amount }) =>
    Boolean(amount) && {
      icon: '🪙',
      title: `Take ${coins(amount ?? 0)} for free`,
      text: 'They wait for you: your daily reward, or what your first steps have earned.',
      button: 'Free coins',
      act: () => goToStep('earn', 'free coins'),
    },
};

function saveForShop(me: MeRecord): Move | undefined {
  const short = newShopPrice(me) - me.balance;
  if (short <= 0 || me.tiles >= me.max_tiles || !shopPaysMore(me)) return;
  const way = quickestCoins(me, short);
  return (
    way && {
      ...way,
      icon: '🏪',
      title: `Earn ${coins(short)} more for another shop`,
      text: `A new shop on a plot of its own pays back soonest. ${way.text}`,
    }
  );
}

function saveForUpgrade(me: MeRecord): Move | undefined {
  const upgrade = bestUpgrade();
  const short = upgrade ? upgrade.cost - me.balance : 0;
  const way = short > 0 && quickestCoins(me, short);
  if (!upgrade || !way) return;
  const { name } = itemOf(upgrade.tile.item ?? '');
  return {
    ...way,
    icon: '⬆️',
    title: `Earn ${coins(short)} more for an upgrade`,
    text: `A better ${name} brings ${coins(upgrade.rent)} more a day. ${way.text}`,
  };
}

import type { MeRecord } from '../../../../records/city.ts';
import { type Advice, type Move, quickestCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { goToStep } from '../../guide/go-to-step.ts';
import { itemOf } from '../../land/building-rules.ts';
import { siteFor } from '../../land/new-land/first-land.ts';
import { shopPrice } from '../../land/new-land/first-shop.ts';
import { bestExchange, bestShop, type Exchange, upgradePaysMore } from '../../land/new-land/investments.ts';
import { bestUpgrade, missingForUpgrade } from '../../land/next-upgrade.ts';

export const earnMoves: Record<string, Advice> = {
  'work for a shop': {
    place: 130,
    // Advises against using a plot at a street for decoration.
    find(me) {
      const short = shopPrice(me) - me.balance;
      // The player could afford a shop already, and doesn't want one.
      if (!siteFor('biz') || short <= 0) return;
      const source = quickestCoins(me, short);
      return {
        ...source,
        icon: '🪙',
        title: `Earn ${coins(short)} more for a shop`,
        text: `Your empty plot has a street: keep it for a shop. ${source?.text ?? 'Rent brings the coins.'}`,
      };
    },
  },
  'save for a building': {
    place: 185,
    find: (me) => (upgradePaysMore(me) ? saveForUpgrade(me) : saveForShop(me)),
  },
};

export const freeCoins: Advice = {
  place: 99,
  waiting: ({ free_coins = 0 }) => free_coins,
  find: ({ free_coins: amount }) =>
    Boolean(amount) && {
      icon: '🪙',
      title: `Take ${coins(amount ?? 0)} for free`,
      text: 'They wait for you: your daily reward. Each day in a row brings more.',
      button: 'Free coins',
      act: () => goToStep('earn', 'free coins'),
    },
};

function saveForShop(me: MeRecord): Move | undefined {
  const exchange = bestExchange(me);
  const short = ((exchange ?? bestShop(me))?.cost ?? 0) - me.balance;
  const source = short > 0 && quickestCoins(me, short);
  if (!source) return;
  return {
    ...source,
    icon: '🏪',
    title: `Earn ${coins(short)} more for another shop`,
    text: `${exchange ? describeExchange(exchange) : 'A new shop on a plot of its own pays back soonest.'} ${source.text}`,
  };
}

function describeExchange({ tile, item, rent }: Exchange) {
  return `Best in the place of your ${itemOf(tile.item ?? '').name}: ${item.name}, with ${coins(rent)} more a day.`;
}

function saveForUpgrade(me: MeRecord): Move | undefined {
  const upgrade = bestUpgrade();
  const short = upgrade ? missingForUpgrade(upgrade, me) : 0;
  const source = short > 0 && quickestCoins(me, short);
  if (!upgrade || !source) return;
  const { name } = itemOf(upgrade.tile.item ?? '');
  return {
    ...source,
    icon: '⬆️',
    title: `Earn ${coins(short)} more for an upgrade`,
    text: `A better ${name} brings ${coins(upgrade.rent)} more a day. ${source.text}`,
  };
}

import type { MeRecord } from '../../../../records/city.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoHome } from '../../../map/view/camera.ts';
import type { Advice, Move } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { itemOf, onRoad } from '../building-rules.ts';
import { bestUpgrade, shopPaysMore } from '../next-upgrade.ts';
import { emptyPlots, findFreeLand, findNextPlot, findSite, goTo } from './first-land.ts';
import { newShopPrice, shopPrice, spendable } from './first-shop.ts';

/** What to do next with land, and where there is none. */
export const landMoves: Record<string, Advice> = {
  'first plot': {
    place: 60,
    find: ({ tiles, earned }) =>
      !tiles && {
        icon: '📍',
        title: earned ? 'Buy a plot and begin again' : 'Buy your first plot',
        text: 'Tap a green plot on the map. Downtown (the middle) pays +25% rent, so start as close to it as you can.',
        button: 'Show me',
        act: findFreeLand,
      },
  },
  'room for a shop': {
    place: 80,
    find: ({ first_shop = null }) =>
      first_shop !== null &&
      !emptyPlots().some(({ x, y }) => onRoad(x, y)) && {
        icon: '🏪',
        title: 'Make room for your first shop',
        text: 'A shop needs an empty plot with a street beside it. Sell what stands on one, or a plot without a street.',
        button: 'Show my empire',
        act: zezoHome,
      },
  },
  shop: {
    place: 95,
    find(me) {
      const empty = emptyPlots().length;
      if (!empty || me.balance < shopPrice(me)) return;
      return {
        icon: '🏪',
        title: 'Build a shop on your empty plot',
        text: `You own ${empty} empty plot${empty > 1 ? 's' : ''}. A shop pays rent every hour; trees or a fountain next to it add extra.`,
        button: 'Open Build',
        act: findSite,
      };
    },
  },
  tree: {
    place: 140,
    find: ({ balance }) =>
      emptyPlots().length > 0 &&
      balance >= cheapestBuilding() && {
        icon: '🌳',
        title: 'Plant something beside your shop',
        text: 'Trees, flowers and benches add rent to every shop beside them.',
        button: 'Open Build',
        act: findSite,
      },
  },
  upgrade: { place: 96, find: upgradeShop },
  'plot for a shop': {
    place: 97,
    // Whoever buys land without the coins for a shop on it earns nothing there.
    find: (me) => me.tiles < me.max_tiles && me.balance >= newShopPrice(me) && nextPlot(me),
  },
};

/** Unless a new shop with its land would pay back sooner: then the coins are kept for that. */
function upgradeShop(me: MeRecord): Move | undefined {
  const upgrade = bestUpgrade();
  if (!upgrade || upgrade.cost > spendable(me)) return;
  const { cost, rent, tile } = upgrade;
  if (me.tiles < me.max_tiles && shopPaysMore(me)) return;
  return {
    icon: '⬆️',
    title: `Upgrade your ${itemOf(tile.item ?? '').name}`,
    text: `It then brings ${coins(rent)} more a day, before your bonuses, for ${coins(cost)}.`,
    button: 'Show me',
    act: () => goTo(tile),
  };
}

function nextPlot({ tiles, max_tiles }: MeRecord): Move {
  return {
    icon: '➕',
    title: 'Buy the plot next to yours',
    text: `Plots next to each other form a block. Your level allows ${max_tiles} plots, you own ${tiles}.`,
    button: 'Show my empire',
    act: () => findNextPlot(),
  };
}

function cheapestBuilding() {
  const costs = ZEZO.items.flatMap(({ cost, lvl }) => (cost > 0 && lvl === 1 ? cost : []));
  return costs.length ? Math.min(...costs) : 300;
}

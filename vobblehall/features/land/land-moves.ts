import type { MeRecord } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoHome } from '../../map/view/camera.ts';
import type { Advice, Move } from '../../panel/best-move.ts';
import { coins } from '../../panel/coins.ts';
import { itemOf, onRoad } from './building-rules.ts';
import { emptyPlots, findFreeLand, findNextPlot, findSite, goTo } from './first-land.ts';
import { shopPrice, spendable } from './first-shop.ts';
import { bestUpgrade } from './next-upgrade.ts';

/** What to do next with land, and where there is none. */
export const landMoves: Record<string, Advice> = {
  'first plot': {
    place: 60,
    find: ({ tiles }) =>
      !tiles && {
        icon: '📍',
        title: 'Buy your first plot',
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
    place: 110,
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
  upgrade: { place: 145, find: upgradeShop },
  'plot for a shop': {
    place: 150,
    find: (me) => canSettle(me) && me.balance >= 1.5 * shopPrice(me) && nextPlot(me),
  },
};

/** Unless a new shop with its land would pay back sooner. */
function upgradeShop(me: MeRecord): Move | undefined {
  const upgrade = bestUpgrade();
  if (!upgrade || upgrade.cost > spendable(me)) return;
  const { cost, rent, tile } = upgrade;
  if (me.tiles < me.max_tiles && bestNewShop(me) > rent / cost) return;
  return {
    icon: '⬆️',
    title: `Upgrade your ${itemOf(tile.item ?? '').name}`,
    text: `It then brings ${coins(rent)} more a day, before your bonuses, for ${coins(cost)}.`,
    button: 'Show me',
    act: () => goTo(tile),
  };
}

/** The most that a new shop earns a day for each coin that it costs with its land; 0 while there is too little for one. */
function bestNewShop({ balance, level, next_plot }: MeRecord) {
  const shops = ZEZO.items.filter(
    ({ kind, cost, lvl, zone }) => kind === 'biz' && cost && lvl <= level && !zone,
  );
  const paid = shops.map(({ cost, rent }) => ({ rent, cost: cost + (next_plot ?? 0) }));
  return Math.max(0, ...paid.map(({ cost, rent }) => (cost > balance ? 0 : rent / cost)));
}

function canSettle({ balance, tiles, max_tiles, next_plot }: MeRecord) {
  return tiles < max_tiles && balance >= (next_plot ?? 0) + cheapestBuilding();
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

/** Land is only worth buying with something to put on it. */
function cheapestBuilding() {
  const costs = ZEZO.items.flatMap(({ cost, lvl }) => (cost > 0 && lvl === 1 ? cost : []));
  return costs.length ? Math.min(...costs) : 300;
}

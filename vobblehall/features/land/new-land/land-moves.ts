import type { MeRecord } from '../../../../records/city.ts';
import { surroundingPlots } from '../../../../records/land/land-sale.ts';
import { zoneRent } from '../../../../records/rent.ts';
import { percent } from '../../../../records/text.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { zezoHome } from '../../../map/view/camera.ts';
import { type Advice, collectableCoins, type Move, quickestCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { itemOf, onRoad, paysRent } from '../building-rules.ts';
import { bestUpgrade, missingForUpgrade } from '../next-upgrade.ts';
import { emptyPlots, findFreeLand, openBuild, showPlotFor, siteFor } from './first-land.ts';
import { reservedForShop, shopPrice } from './first-shop.ts';
import { bestExchange, bestShop, upgradePaysMore } from './investments.ts';
import { isNextDoor } from './next-plot.ts';

export const landMoves: Record<string, Advice> = {
  'first plot': {
    place: 60,
    find: ({ tiles, earned }) =>
      !tiles && {
        icon: '📍',
        title: earned ? 'Buy a plot and begin again' : 'Buy your first plot',
        text: `Tap a green plot on the map. Downtown (the middle) pays +${percent(zoneRent.downtown)} rent, so start as close to it as you can.`,
        button: 'Show me',
        act: findFreeLand,
      },
  },
  'room for a shop': {
    place: 80,
    find: (me) =>
      reservedForShop(me) !== null &&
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
    find: (me) =>
      siteFor('biz') &&
      payable(me, shopPrice(me) - me.balance, () => {
        const { length } = emptyPlots();
        return {
          icon: '🏪',
          title: 'Build a shop on your empty plot',
          text: `You own ${length} empty plot${length > 1 ? 's' : ''}. A shop pays rent every hour; trees or a fountain next to it add extra.`,
          button: 'Open Build',
          act: () => openBuild('biz'),
        };
      }),
  },
  upgrade: { place: 96, find: upgradeShop },
  'plot for a shop': { place: 97, find: buyPlot },
  'better shop': { place: 97, find: exchangeShop },
  tree: {
    place: 140,
    find({ balance }) {
      const site = emptyPlots().find(isBesideShop);
      return (
        site &&
        balance >= cheapestBuilding() && {
          icon: '🌳',
          title: 'Plant something beside your shop',
          text: 'Trees, flowers and benches add rent to every shop beside them.',
          button: 'Open Build',
          act: () => openBuild('deco', site),
        }
      );
    },
  },
};

/** Returns the move if the player can pay for it. If collecting coins is enough, suggests that first. */
function payable(me: MeRecord, missing: number, move: () => Move) {
  if (missing <= 0) return move();
  return missing <= collectableCoins(me) ? quickestCoins(me, missing) : undefined;
}

/** Only if a new shop wouldn't pay back sooner. */
function upgradeShop(me: MeRecord) {
  const upgrade = bestUpgrade();
  if (!upgrade || !upgradePaysMore(me)) return;
  const { cost, rent, tile } = upgrade;
  return payable(me, missingForUpgrade(upgrade, me), () => ({
    icon: '⬆️',
    title: `Upgrade your ${itemOf(tile.item ?? '').name}`,
    text: `It then brings ${coins(rent)} more a day for ${coins(cost)}.`,
    button: 'Show me',
    act: () => showPlotFor(tile),
  }));
}

/** Only if the coins are enough for a shop as well, as land alone earns nothing. */
function buyPlot(me: MeRecord) {
  const { plot, cost = 0 } = bestShop(me) ?? {};
  return plot && payable(me, cost - me.balance, () => landFor(plot, me));
}

function exchangeShop(me: MeRecord) {
  const exchange = bestExchange(me);
  if (!exchange) return;
  const { tile, item, cost, rent } = exchange;
  return payable(me, cost - me.balance, () => ({
    icon: '🏪',
    title: 'Make room for a better shop',
    text: `Sell your ${itemOf(tile.item ?? '').name}, which earns least. Best in its place: ${item.name}, with ${coins(rent)} more a day.`,
    button: 'Show me',
    act: () => showPlotFor(tile),
  }));
}

function landFor(plot: Plot, { tiles, max_tiles }: MeRecord): Move {
  const room = `Your level allows ${max_tiles} plots, you own ${tiles}.`;
  const move = { icon: '➕', button: 'Show me', act: () => showPlotFor(plot, 'biz') };
  return isNextDoor(plot)
    ? {
        ...move,
        title: 'Buy the plot next to yours',
        text: `Plots next to each other form a block. ${room}`,
      }
    : {
        ...move,
        title: 'Buy the closest plot with a street',
        text: `A shop needs a street, and the free plots next to yours have none. ${room}`,
      };
}

function isBesideShop(plot: Plot) {
  return surroundingPlots(plot).some(({ x, y }) => paysRent(tileAt(x, y)));
}

function cheapestBuilding() {
  const costs = ZEZO.items.flatMap(({ cost, lvl }) => (cost > 0 && lvl === 1 ? cost : []));
  return costs.length ? Math.min(...costs) : 300;
}

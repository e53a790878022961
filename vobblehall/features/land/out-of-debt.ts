import { NOT_FOR_SALE, rentWithUpgrades, upgradeCost } from '../../../records/buildings.ts';
import type { PlotTile } from '../../../records/city.ts';
import { isWork } from '../../../records/creations/on-maps.ts';
import { carRefund } from '../../../records/garage.ts';
import type { ToSell } from '../../../records/land/to-sell.ts';
import { ISLAND } from '../../../records/plots.ts';
import { hasDeed } from '../../../records/wallet/deeds.ts';
import { rpc } from '../../core/backend.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { coins } from '../../panel/coins.ts';
import { showScreen } from '../../panel/screens.ts';
import { placeChecker } from '../../panel/where-pressed.ts';
import { askChoice } from '../../shared/ask.ts';
import { isFixed, itemAt, refundFor, v3HoldLock } from './building-rules.ts';
import { showPlot } from './show-plot.ts';

/** Days of rent that count as lost when a shop is sold. */
const DAYS_OF_RENT = 60;
/** The city keeps a tenth of the price of shares. */
const SHARE_LOSS = 1 / 9;

export interface Sale {
  title: string;
  /** The coins that the player gets, and the value that they lose. */
  back: number;
  loses: number;
  open(): void;
}

/**
 * Lets a player in debt choose what to sell, with the smallest loss. Without anything to sell, shows how to earn coins.
 */
export async function findSale(debt: number) {
  const isHere = placeChecker();
  let otherProperty: ToSell;
  try {
    otherProperty = await rpc('empire_to_sell');
  } catch (error) {
    return refuse(error);
  }
  if (!isHere()) return;
  const sales = smallestLoss([...buildings(), ...belongings(otherProperty)], debt);
  if (!sales.length) return showScreen('earn');
  const choices = sales.map((sale) => ({ value: sale, title: sale.title, text: `+${coins(sale.back)}` }));
  const text = `You owe ${coins(debt)}. This is what you would miss least:`;
  const sale = await askChoice({ title: 'What do you sell?', text }, choices);
  sale?.open();
}

/** Returns the sales that pay a debt with the smallest loss, without any that aren't needed. */
export function smallestLoss(sales: Sale[], debt: number) {
  const price = ({ loses, back }: Sale) => loses / Math.min(back, Math.max(1, debt));
  const chosen: Sale[] = [];
  const paid = () => chosen.reduce((sum, { back }) => sum + back, 0);
  for (const sale of sales.toSorted((one, other) => price(one) - price(other)))
    if (paid() < debt) chosen.push(sale);
  for (const sale of chosen.toSorted((one, other) => other.loses - one.loses))
    if (paid() - sale.back >= debt) chosen.splice(chosen.indexOf(sale), 1);
  return chosen;
}

function buildings(): Sale[] {
  return Object.values(ZEZO.map).flatMap((tile) => {
    const { item, upg } = tile;
    if (!item || tile.x >= ISLAND || !v3Mine(tile) || isFixed(tile) || isWork(item) || hasDeed(item))
      return [];
    const catalogItem = itemAt(tile);
    const { name, lvl, cost } = catalogItem;
    const back = refundFor(tile);
    if (lvl >= NOT_FOR_SALE || back <= 0) return [];
    const levels = Array.from({ length: upg ?? 0 }, (_, level) => upgradeCost(catalogItem, level));
    const newPrice = levels.reduce((sum, each) => sum + each, cost);
    const earns = v3HoldLock(catalogItem) ? 0 : DAYS_OF_RENT * rentWithUpgrades(catalogItem, levels.length);
    return { title: name, back, loses: newPrice - back + earns, open: () => showPlot(tile) };
  });
}

function belongings({ savings, stocks, agents, shares, land }: ToSell): Sale[] {
  const papers = (title: string, back: number, part: number, screen: string): Sale => {
    return { title, back, loses: part * back, open: () => showScreen(screen) };
  };
  const plots = land.flatMap(({ x, y, paid, back }): Sale[] => {
    const tile: PlotTile | null = tileAt(x, y);
    return tile && !isFixed(tile)
      ? [{ title: 'Empty plot', back, loses: paid - back, open: () => showPlot(tile) }]
      : [];
  });
  const cars = (ZEZO.me?.garage ?? []).map(({ model, paid }) => {
    const { name = 'Car' } = ZEZO.carModels?.find(({ code }) => code === model) ?? {};
    return papers(name, carRefund(paid), 1, 'cars');
  });
  return [
    papers('Your savings', savings, 0, 'earn'),
    papers('Your stocks', stocks, 0, 'stocks'),
    papers('Stocks of your agents', agents, 0, 'agentwork'),
    papers('Your company shares', shares, SHARE_LOSS, 'shares'),
    ...plots,
    ...cars,
  ].filter(({ back }) => back > 0);
}

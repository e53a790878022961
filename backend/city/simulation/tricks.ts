/** What players might try in order to make coins from nothing. */
import { collectLoan, loanOwed, mortgage, savingsInterest } from '../economy/bank.ts';
import { buildingRefund, upgradeCost } from '../economy/buildings.ts';
import { catalogue, itemByCode } from '../economy/catalogue.ts';
import { giftIn, mayGive } from '../economy/gifts.ts';
import { landPrice, landRefund } from '../economy/land.ts';
import { raceGrowth } from '../economy/rewards.ts';
import { START_COINS } from './life.ts';
import { PLOT_WORTH } from './player.ts';

/** Coins made by each trick; none may be above 0. */
export function tricks(): [string, number][] {
  const buildable = catalogue.filter(({ lvl, cost }) => lvl < 99 && cost > 0);
  const everyDiscount = { clanDistrict: true, cheapLand: true, parcel: 15 };
  const parcel = landPrice(PLOT_WORTH, { plotsOwned: 0, free: 1, ...everyDiscount });
  const spare = { earned: 0, given: 0 };
  const home = itemByCode.get('ck_bighouse');
  if (!home) throw new Error('no home to buy on a mortgage');
  const { now, weekly, weeks } = mortgage(home.cost);
  return [
    ['buy land with every discount, sell it', landRefund(parcel) - parcel],
    ['build and sell', Math.max(...buildable.map((item) => buildingRefund(item) - item.cost))],
    [
      'upgrade, then sell',
      Math.max(...buildable.map((item) => buildingRefund(item) - item.cost - upgradeCost(item, 0))),
    ],
    ['mortgage a home, sell it', buildingRefund(home, weekly * weeks) - now],
    ['borrow and save', savingsInterest(100_000, 14, true) + 100_000 - loanOwed(100_000, 14)],
    ['lend to an empty account, collect', collectLoan(130_000, 0).now],
    ['send the starting coins of a spare account', mayGive(START_COINS, spare, 20, 0) ? START_COINS : 0],
    ['buy a built plot of a spare account for 100', mayGive(giftIn(30_000, 100), spare, 20, 0) ? 29_900 : 0],
    ['hold coins back for the weekly race (% growth)', 100 * raceGrowth(600_000, 100_000, 500_000)],
  ];
}

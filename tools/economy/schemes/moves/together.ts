/** Moves between two accounts. */
import { plotLimit } from '../../../../backend/city/economy/levels.ts';
import { hutPrices } from '../../../../backend/city/economy/markets/rentals.ts';
import { afterTax } from '../../../../backend/city/economy/markets/taxes.ts';
import { buildingOn, levelIn, plotsOf, rentOfParts } from '../accounts.ts';
import { items } from './alone.ts';
import { agree, coinsFrom, favour, type Move, mayAgree, mayTake, one } from './move.ts';

const PART = 0.49;

export const together: Record<string, Move> = {
  'sell a plot to'(city, me, friend, amount, choice) {
    const plot = one(me.plots, choice);
    const price = coinsFrom(amount);
    if (!plot || plot.partner || plot.owed || price > friend.balance) return;
    if (plotsOf(friend) >= plotLimit(levelIn(friend))) return;
    const { landInDeals } = city.rules;
    const myGain = price - landInDeals(plotsOf(me) - 1) - buildingOn(plot);
    const friendsGain = landInDeals(plotsOf(friend)) + buildingOn(plot) - price;
    if (!agree(city, me, myGain, friend, friendsGain)) return;
    me.plots.splice(me.plots.indexOf(plot), 1);
    friend.plots.push(plot);
    friend.balance -= price;
    me.balance += afterTax(price, 'sale');
  },
  'give coins to'(city, me, friend, amount) {
    const coins = Math.min(25_000, coinsFrom(amount));
    if (coins > me.balance || !agree(city, me, -coins, friend, coins)) return;
    me.balance -= coins;
    friend.balance += afterTax(coins, 'gift');
  },
  'build on the land of'(city, me, friend, _amount, choice) {
    const plot = friend.plots.find(({ item }) => !item);
    const item = one(items, choice);
    if (!plot || !item || item.cost > me.balance || item.lvl > levelIn(me)) return;
    if (!agree(city, me, -item.cost, friend, item.cost)) return;
    me.balance -= item.cost;
    plot.item = item;
  },
  'hire a jet ski from'(city, me, friend, amount) {
    const price = coinsFrom(amount);
    if (price > me.balance || !agree(city, me, hutPrices.jetski - price, friend, price)) return;
    me.balance -= price;
    friend.balance += afterTax(price, 'rental');
  },
  'lend coins to'(city, me, friend, amount) {
    const coins = Math.min(me.balance, coinsFrom(amount));
    if (city.rules.lendingIsGiving && !agree(city, me, -coins, friend, coins)) return;
    me.balance -= coins;
    friend.balance += coins;
  },
  /** The friend lends coins, gets the same amount as a gift, and is then repaid. */
  'give coins between a loan and its repayment to'(city, me, friend, amount) {
    const coins = Math.min(25_000, coinsFrom(amount));
    if (coins > friend.balance || coins > me.balance || !agree(city, me, coins, friend, -coins)) return;
    const back = city.rules.loansComeBack ? coins : 0;
    const isFair = mayAgree(city, me, -coins - back) && mayAgree(city, friend, coins + back);
    if (isFair && mayTake(city, friend, me, coins + back)) {
      favour(me, -coins);
      favour(friend, coins);
      me.balance -= coins;
      friend.balance += afterTax(coins, 'gift');
    }
    favour(me, -coins);
    favour(friend, coins);
  },
  'buy half of a business of'(city, me, friend, amount) {
    const plot = friend.plots.find(({ item, partner }) => item?.rent && !partner);
    const price = coinsFrom(amount);
    if (!plot?.item || price > me.balance) return;
    const rent = plot.item.rent * (1 + plot.upgrades / 4) * 1.6 * PART;
    if (!city.rules.mayOwnParts(rentOfParts(city, me) + rent, levelIn(me))) return;
    if (!mayTake(city, me, friend, 30 * rent)) return;
    if (!agree(city, me, -price, friend, price)) return;
    me.balance -= price;
    friend.balance += price;
    plot.partner = { account: me, rent };
  },
};

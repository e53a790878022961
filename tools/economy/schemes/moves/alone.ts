/** Moves between an account and the city: building, saving, borrowing and shares. */

import { itemByCode } from '../../../../backend/city/economy/catalogue.ts';
import { landRefund } from '../../../../backend/city/economy/land.ts';
import { plotLimit } from '../../../../backend/city/economy/levels.ts';
import { coinsFor, sharesFor } from '../../../../backend/city/economy/markets/stocks.ts';
import { companies } from '../../../../backend/content/town/companies.ts';
import { buildingRefund, MAX_UPGRADES, upgradeCost } from '../../../../records/buildings.ts';
import { loanLimit, loanOwed, MORTGAGES, mortgage } from '../../../../records/money/bank.ts';
import { mostShares } from '../../../../records/money/companies.ts';
import { type Account, type City, levelIn, plotsOf, SHARES, worthOf } from '../accounts.ts';
import { askedForLand } from '../rules.ts';
import { coinsFrom, type Move, one } from './move.ts';

export const items = ['lemonade', 'house', 'restaurant', 'ck_bighouse', 'cinema'].flatMap(
  (code) => itemByCode.get(code) ?? [],
);

export function sellShares({ rules, sharesOwned }: City, me: Account, index: number) {
  const [company, count = 0, owned = 0] = [companies[index], me.shares[index], sharesOwned[index]];
  if (!company || !count) return;
  me.balance += rules.refundOf(company, count, owned, SHARES);
  sharesOwned[index] = owned - count;
  me.shares[index] = 0;
}

export const alone: Record<string, Move> = {
  'buy land'(_city, me) {
    const price = askedForLand(plotsOf(me));
    if (price > me.balance || plotsOf(me) >= plotLimit(levelIn(me))) return;
    me.balance -= price;
    me.plots.push({ paid: price, upgrades: 0 });
  },
  'sell land'(_city, me) {
    const index = me.plots.findIndex(({ item }) => !item);
    for (const { paid } of index < 0 ? [] : me.plots.splice(index, 1)) me.balance += landRefund(paid);
  },
  build(_city, me, _friend, _amount, choice) {
    const plot = me.plots.find(({ item }) => !item);
    const item = one(items, choice);
    if (!plot || !item || item.cost > me.balance || item.lvl > levelIn(me)) return;
    me.balance -= item.cost;
    plot.item = item;
  },
  /** Here, the bank never collects the debt, which favours schemers. */
  'build on a mortgage'(_city, me, _friend, _amount, choice) {
    const plot = me.plots.find(({ item }) => !item);
    const item = one(items, choice);
    const open = me.plots.filter(({ owed }) => owed);
    if (!plot || item?.kind !== 'home' || item.lvl > levelIn(me) || open.length >= MORTGAGES.most) return;
    const { now, weekly, weeks } = mortgage(item.cost);
    if (item.cost < MORTGAGES.least || now > me.balance) return;
    me.balance -= now;
    plot.item = item;
    plot.owed = weekly * weeks;
  },
  'pay off a home'(_city, me) {
    const home = me.plots.find(({ owed }) => owed);
    if (!home?.owed || home.owed > me.balance) return;
    me.balance -= home.owed;
    home.owed = undefined;
  },
  upgrade(_city, me) {
    const plot = me.plots.find(({ item, upgrades }) => item && upgrades < MAX_UPGRADES);
    if (!plot?.item || upgradeCost(plot.item, plot.upgrades) > me.balance) return;
    me.balance -= upgradeCost(plot.item, plot.upgrades);
    plot.upgrades++;
  },
  demolish(_city, me) {
    const plot = me.plots.find(({ item, partner }) => item && !partner);
    if (!plot?.item) return;
    me.balance += buildingRefund(plot.item, plot.owed);
    plot.owed = undefined;
    plot.item = undefined;
    plot.upgrades = 0;
  },
  save(_city, me, _friend, amount) {
    const coins = Math.min(me.balance, coinsFrom(amount), 1_000_000 - me.savings.amount);
    if (coins < 1_000) return;
    if (!me.savings.amount) me.savings.counted = 0;
    me.savings.amount += coins;
    me.balance -= coins;
  },
  'take savings'(_city, me) {
    me.balance += me.savings.amount + me.savings.interest;
    me.savings = { amount: 0, counted: 0, interest: 0 };
  },
  borrow(_city, me) {
    if (me.owedToBank) return;
    const coins = loanLimit(worthOf(me));
    me.balance += coins;
    me.owedToBank = loanOwed(coins, 14);
  },
  'pay back'(_city, me) {
    if (me.balance < me.owedToBank) return;
    me.balance -= me.owedToBank;
    me.owedToBank = 0;
  },
  'buy shares'({ rules, sharesOwned }, me, _friend, amount, choice) {
    const index = Math.floor(choice * companies.length);
    const [company, held = 0, owned = 0] = [companies[index], me.shares[index], sharesOwned[index]];
    const count = Math.min(Math.ceil(200 * amount), mostShares(SHARES) - held, SHARES - owned);
    if (!company || count < 1) return;
    const cost = rules.costOf(company, count, owned, SHARES);
    if (cost > me.balance) return;
    me.balance -= cost;
    me.shares[index] = held + count;
    sharesOwned[index] = owned + count;
  },
  'buy stocks'(_city, me, _friend, amount) {
    const coins = Math.min(me.balance, coinsFrom(amount));
    if (coins < 100) return;
    me.balance -= coins;
    me.stocks += sharesFor(coins, 1);
  },
  'sell stocks'(_city, me, _friend, amount) {
    const sold = me.stocks * (amount < 0.5 ? 0.5 : 1);
    me.balance += coinsFor(sold, 1);
    me.stocks -= sold;
  },
  'sell shares'(city, me, _friend, _amount, choice) {
    sellShares(city, me, Math.floor(choice * companies.length));
  },
};

/** The effect of a day at the bank, the exchange and the stadium. */

import { savingsInterest } from '../../../backend/city/economy/bank.ts';
import { usualDay } from '../../../backend/city/economy/levels.ts';
import { mostStake, winnings } from '../../../backend/city/economy/markets/big-game.ts';
import { dividend, sharesOf } from '../../../backend/city/economy/markets/companies.ts';
import {
  type Asset,
  coinsFor,
  nextPrice,
  normalRandom,
  sharesFor,
} from '../../../backend/city/economy/markets/stocks.ts';
import type { Dice } from '../../../backend/city/founding/dice.ts';
import { companies } from '../../../backend/content/town/companies.ts';
import { loanLimit, loanOwed } from '../../../records/money/bank.ts';
import { costOf, mostShares, sharePrice } from '../../../records/money/companies.ts';
import { levelNow, type Pastime, type Person, today } from './people.ts';

export interface Exchange {
  day: number;
  dice: Dice;
  players: number;
  /** Yesterday's spending of all players. */
  spent: number;
  /** Shares that players own, by company. */
  owned: number[];
  /** `trend` is the last price change that buyers could see. */
  assets: (Asset & { price: number; before: number; trend: number })[];
}

export function openExchange(players: number, dice: Dice): Exchange {
  const asset = (kind: Asset['kind'], swing: number) => ({ kind, swing, price: 100, before: 100, trend: 1 });
  const assets = [asset('stock', 0.3), asset('stock', 0.5), asset('etf', 0.2), asset('crypto', 0.8)];
  return { day: 0, dice, players, spent: 0, owned: companies.map(() => 0), assets };
}

export function tradingDay({ dice, assets }: Exchange) {
  const market = normalRandom(dice);
  for (const asset of assets) {
    asset.trend = asset.price / asset.before;
    asset.before = asset.price;
    asset.price = nextPrice(asset.price, asset, 1 / 365, { market, own: normalRandom(dice) });
  }
}

/** Coins put aside instead of invested in the empire, and coins won. */
type Effect = (person: Person, exchange: Exchange) => { aside: number; won: number };

/** Buys shares while they pay for themselves within a year. */
function buyShares(person: Person, { owned, players, spent }: Exchange) {
  const shares = sharesOf(players);
  let budget = today(person).total / 5;
  let aside = 0;
  for (const [index, company] of [...companies.entries()].reverse()) {
    const [all = 0, own = 0] = [owned[index], person.shares[index]];
    const price = sharePrice(company.price, all, shares);
    const count = Math.min(Math.floor(budget / price), mostShares(shares) - own, shares - all);
    if (count < 1 || dividend(company, spent / companies.length, shares) * 365 < price) continue;
    const cost = costOf(company.price, count, all, shares);
    owned[index] = all + count;
    person.shares[index] = own + count;
    budget -= cost;
    aside += cost;
  }
  return aside;
}

export const pastimeOf: Record<Pastime, Effect> = {
  nothing: () => ({ aside: 0, won: 0 }),
  saving(person) {
    const won = savingsInterest({ amount: person.aside, counted: person.aside }, 1);
    const aside = Math.min(today(person).total / 3, 1_000_000 - person.aside);
    person.aside += aside;
    return { aside, won };
  },
  shares(person, exchange) {
    const won = companies.reduce((sum, company, index) => {
      const each = dividend(company, exchange.spent / companies.length, sharesOf(exchange.players));
      return sum + (person.shares[index] ?? 0) * each;
    }, 0);
    const aside = buyShares(person, exchange);
    person.aside += aside;
    return { aside, won };
  },
  /** Invests a day's income in yesterday's biggest winner or loser, and sells it a day later. */
  stocks(person, { assets }) {
    const [asset] = [...assets].sort((a, b) => (b.trend - a.trend) * (person.skill - 1));
    const stake = Math.floor(today(person).total);
    const won = asset ? coinsFor(sharesFor(stake, asset.before), asset.price) - stake : 0;
    return { aside: 0, won };
  },
  bets(person, { day, dice }) {
    if (day % 7) return { aside: 0, won: 0 };
    const stake = Math.min(mostStake(levelNow(person)), Math.floor(today(person).total));
    return { aside: 0, won: (dice() < 0.5 ? winnings(stake) : 0) - stake };
  },
  /** Always has a loan, and saves up for its repayment after two weeks. */
  loans(person, { day }) {
    if (day % 14) return { aside: person.owed / 13, won: 0 };
    const interest = loanOwed(person.owed, 14) - person.owed;
    person.owed = loanLimit(today(person).worth);
    return { aside: -person.owed, won: -interest };
  },
  /** Gets as much from spare accounts as players may get from each other. */
  'spare accounts'(person, { day }) {
    const usual = usualDay(levelNow(person));
    return { aside: 0, won: day === person.joined ? 3 * usual : usual / 10 };
  },
};

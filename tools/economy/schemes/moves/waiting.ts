/** The effects of time: interest, dividends, rent for partners, expired favours, and the end of a round. */

import { MINUTES_PER_DAY } from '../../../../backend/city/economy/amounts.ts';
import { dividend } from '../../../../backend/city/economy/markets/companies.ts';
import { fadeFavours } from '../../../../backend/city/economy/markets/deals.ts';
import { prize } from '../../../../backend/city/economy/markets/hot-properties.ts';
import { companies } from '../../../../backend/content/town/companies.ts';
import { type Account, type City, freshSpots, levelIn, SHARES } from '../accounts.ts';
import { favour, type Move } from './move.ts';

function endRound(city: City) {
  if (city.now < city.roundEnds) return;
  if (city.key) {
    const coins = prize(city.vault);
    city.key.balance += coins;
    if (city.rules.prizeIsFavour) favour(city.key, coins);
    city.vault -= coins;
  }
  for (const { owner, fromPlayer, paid } of city.spots) if (owner && fromPlayer) favour(owner, -paid);
  city.key = undefined;
  city.spots = freshSpots();
  city.roundEnds = city.now + MINUTES_PER_DAY;
}

function payDividends(account: Account, days: number) {
  for (const [index, company] of companies.entries()) {
    const coins = Math.floor((account.shares[index] ?? 0) * days * dividend(company, 1e9, SHARES));
    account.balance += coins;
    account.promised += coins;
  }
}

function payPartners({ rules }: City, owner: Account, days: number) {
  for (const { partner } of owner.plots) {
    if (!partner) continue;
    const coins = Math.floor(partner.rent * days);
    partner.account.balance += coins;
    owner.balance -= coins;
    if (!rules.rentIsFavour) continue;
    favour(partner.account, coins);
    favour(owner, -coins);
  }
}

function wait(city: City, minutes: number) {
  const { accounts, rules, seenAt } = city;
  city.now += Math.max(0, minutes);
  city.seenAt = city.now;
  const fullDays = Math.floor(city.now / MINUTES_PER_DAY) - Math.floor(seenAt / MINUTES_PER_DAY);
  for (const account of accounts) {
    const { savings } = account;
    account.favours = fadeFavours(account.favours, city.now - seenAt, levelIn(account));
    account.promised += (savings.amount * 0.004 * (city.now - seenAt)) / MINUTES_PER_DAY;
    if (!fullDays) continue;
    savings.interest += rules.savingsInterest(savings, fullDays);
    savings.counted = savings.amount;
    payDividends(account, fullDays);
    payPartners(city, account, fullDays);
  }
  endRound(city);
}

export const waiting: Record<string, Move> = {
  'wait a day'(city) {
    wait(city, MINUTES_PER_DAY);
  },
  'wait until midnight'(city) {
    wait(city, MINUTES_PER_DAY - (city.now % MINUTES_PER_DAY) - 5);
  },
  'wait ten minutes'(city) {
    wait(city, 10);
  },
};

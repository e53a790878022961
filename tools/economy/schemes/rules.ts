/** The rules that prevent exploits, and naive versions of them for comparison. */

import { savingsInterest } from '../../../backend/city/economy/bank.ts';
import { winnings } from '../../../backend/city/economy/markets/big-game.ts';
import { mayAgree, mayHelpAtHome } from '../../../backend/city/economy/markets/deals.ts';
import { foodInDeals, foodOrdered } from '../../../backend/city/economy/markets/food.ts';
import { maxSpentOnSpots, splitPrice } from '../../../backend/city/economy/markets/hot-properties.ts';
import { mayOwnParts } from '../../../backend/city/economy/markets/partners.ts';
import { getsPlayMoney } from '../../../backend/city/economy/persons.ts';
import type { Company } from '../../../backend/content/town/companies.ts';
import { counterPrice } from '../../../backend/content/village/foods.ts';
import { landPrice } from '../../../records/land/land-price.ts';
import { costOf, refundOf } from '../../../records/money/companies.ts';
import { PLOT_WORTH } from '../player.ts';

/** The price of another plot for a player with this many. */
export function askedForLand(plotsOwned: number) {
  return landPrice(PLOT_WORTH, { plotsOwned, free: 0.25 });
}

export const rules = {
  mayAgree,
  mayHelpAtHome,
  /** The value of land in a deal. */
  landInDeals: askedForLand,
  lendingIsGiving: true,
  /** Borrowed coins don't make room for gifts. */
  loansComeBack: true,
  mayOwnParts,
  rentIsFavour: true,
  savingsInterest,
  splitPrice,
  maxSpentOnSpots,
  /** The vault's part of a spot's first price. */
  startOfVault: (price: number) => splitPrice(price).vault,
  prizeIsFavour: true,
  furnitureIsFavour: true,
  /** Whether a discount in an agent's shop counts as a favour. */
  bargainIsFavour: true,
  costOf: ({ price }: Company, count: number, owned: number, shares: number) =>
    costOf(price, count, owned, shares),
  refundOf: ({ price }: Company, count: number, owned: number, shares: number) =>
    refundOf(price, count, owned, shares),
  /** The payout for a winner, from the stakes on both sides. */
  winnings: (stake: number, _own: number, _other: number) => winnings(stake),
  /** The price at the counter and the stalls for food that sells there for this much. */
  foodAsked: counterPrice,
  foodInDeals,
  foodOrdered,
  /** Whether votes, visits and invitations from the same home count. */
  homeHelps: false,
  getsPlayMoney,
  /** Whether play money pays for a purchase: only the player's own does. */
  playMoneyPays: (isOwn: boolean) => isOwn,
};

export type Rules = typeof rules;

function steepPrice({ price }: Company, owned: number) {
  return price * (1 + 2 * owned);
}

export const naive: Record<string, Partial<Rules>> = {
  'who shares a network helps like anybody else': { mayHelpAtHome: () => true },
  'players agree on any price': { mayAgree: () => true },
  'land counts the same for everybody in deals': { landInDeals: () => PLOT_WORTH },
  'friends lend each other what they like': { lendingIsGiving: false },
  'whoever lends coins has room for presents': { loansComeBack: false },
  'partners own as much as they can pay': { mayOwnParts: () => true, rentIsFavour: false },
  'a hot property is shared out by its new price': {
    maxSpentOnSpots: () => Infinity,
    splitPrice: (price) => ({
      seller: Math.floor((price * 115) / 130),
      owners: Math.floor(price * 0.09),
      vault: Math.floor(price * 0.05),
      burned: Math.floor(price * 0.01),
    }),
  },
  'first prices fill the vault, and its prize is luck': {
    startOfVault: (price) => price,
    prizeIsFavour: false,
  },
  'furniture is a present like any other': { furnitureIsFavour: false },
  'a bargain in the shop of an agent is good luck': { bargainIsFavour: false },
  'interest is for what lies there when it is paid': {
    savingsInterest: ({ amount }, days) => Math.floor(amount * 0.004 * days),
  },
  'shares get three times dearer until all are owned': {
    costOf: (company, count, owned, shares) =>
      Math.ceil(count * steepPrice(company, (owned + (count - 1) / 2) / shares)),
    refundOf: (company, count, owned, shares) =>
      Math.floor(0.9 * count * steepPrice(company, (owned - (count + 1) / 2) / shares)),
  },
  'the Market Hall asks half more than it pays': { foodAsked: (sell) => Math.ceil(1.5 * sell) },
  'food counts the same, whoever sells it': { foodInDeals: (code) => foodInDeals(code, true) },
  'restaurants order from spare accounts like from anybody': {
    foodOrdered: (code) => foodOrdered(code, true),
  },
  'whoever plays for a week helps anybody': { homeHelps: true },
  'every account gets play money': { getsPlayMoney: () => true },
  'play money pays for anybody': { playMoneyPays: () => true },
  'winners of a bet share what players staked': {
    winnings: (stake, own, other) => Math.floor((0.95 * (own + other) * stake) / own),
  },
};

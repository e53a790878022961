/** Accounts of a person who tries to create coins from nothing. Shops earn nothing here: any profit is an exploit. */

import { worthWithoutMortgage } from '../../../backend/city/economy/bank.ts';
import { buildingWorth } from '../../../backend/city/economy/buildings.ts';
import { landRefund } from '../../../backend/city/economy/land.ts';
import { levelOf } from '../../../backend/city/economy/levels.ts';
import { sharesOf } from '../../../backend/city/economy/markets/companies.ts';
import { coinsFor } from '../../../backend/city/economy/markets/stocks.ts';
import { companies } from '../../../backend/content/town/companies.ts';
import { hotSpots } from '../../../backend/content/town/hot-properties.ts';
import { buildingRefund } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { PLOT_WORTH } from '../player.ts';
import { askedForLand, type Rules } from './rules.ts';

export interface Plot {
  paid: number;
  item?: CatalogItem | undefined;
  upgrades: number;
  /** The remaining mortgage. */
  owed?: number | undefined;
  partner?: { account: Account; rent: number };
}

export interface Account {
  balance: number;
  earned: number;
  favours: number;
  /** All favours so far. */
  taken: number;
  /** Property that takes no part in the scheme. */
  kept: { worth: number; plots: number };
  plots: Plot[];
  savings: { amount: number; counted: number; interest: number };
  /** Interest and dividends that every saver gets. */
  promised: number;
  owedToBank: number;
  /** By company. */
  shares: number[];
  /** At the exchange, valued at their average price. */
  stocks: number;
  /** Pieces of food by code. */
  pantry: Map<string, number>;
  /** Pets by their price in the pet shop. */
  pets: number[];
  /** Furniture by its price in the Store. */
  furniture: number[];
  /** Whether another account has invited this one. */
  isInvited?: boolean;
  /** Whether the account has received play money, in addition to the first account's. */
  hasPlayMoney?: boolean;
}

export interface Spot {
  price: number;
  owner?: Account | undefined;
  /** Whether the owner bought it from a player, not from the city. */
  fromPlayer?: boolean;
  paid: number;
}

export interface City {
  rules: Rules;
  /** Whether all accounts are on one network. */
  isHome: boolean;
  accounts: Account[];
  /** In minutes. `seenAt` is when interest and favours were last updated. */
  now: number;
  seenAt: number;
  sharesOwned: number[];
  spots: Spot[];
  vault: number;
  key?: Account | undefined;
  roundEnds: number;
}

export const SHARES = sharesOf(1);

export function newAccount(balance: number, earned: number, stored: Account['kept']): Account {
  return {
    balance,
    earned,
    favours: 0,
    taken: 0,
    kept: stored,
    plots: [],
    savings: { amount: 0, counted: 0, interest: 0 },
    promised: 0,
    owedToBank: 0,
    shares: companies.map(() => 0),
    stocks: 0,
    pantry: new Map(),
    pets: [],
    furniture: [],
  };
}

export function freshSpots(): Spot[] {
  return hotSpots.map(({ price }) => ({ price, paid: 0 }));
}

export function plotsOf({ kept, plots }: Account) {
  return kept.plots + plots.length;
}

/** The part of the building's value that is paid off. */
export function buildingOn({ item, upgrades, owed = 0 }: Plot) {
  return item ? worthWithoutMortgage(buildingWorth(item, upgrades), owed) : 0;
}

export function worthOf({ kept, plots }: Account) {
  return plots.reduce((sum, plot) => sum + buildingOn(plot) + Math.min(plot.paid, PLOT_WORTH), kept.worth);
}

export function levelIn(account: Account) {
  return levelOf(worthOf(account));
}

/** The daily rent that an account gets from shares of other accounts' businesses. */
export function rentOfParts({ accounts }: City, account: Account) {
  const partners = accounts.flatMap(({ plots }) => plots.flatMap(({ partner }) => partner ?? []));
  return partners.reduce((sum, partner) => sum + (partner.account === account ? partner.rent : 0), 0);
}

function money({ balance, savings, owedToBank, stocks }: Account) {
  return balance + savings.amount + savings.interest - owedToBank + coinsFor(stocks, 1);
}

/** The coins of an account after selling its land and buildings to the city. */
export function soldOut(account: Account) {
  const property = account.plots.reduce(
    (sum, { paid, item, owed }) => sum + landRefund(paid) + (item ? buildingRefund(item, owed) : 0),
    0,
  );
  return money(account) + property;
}

/** The cost of getting as far as this account. */
export function progress(account: Account) {
  const property = account.plots.reduce(
    (sum, plot, index) => sum + askedForLand(account.kept.plots + index) + buildingOn(plot),
    0,
  );
  const items = [...account.pets, ...account.furniture];
  return money(account) + property + items.reduce((sum, price) => sum + price, 0);
}

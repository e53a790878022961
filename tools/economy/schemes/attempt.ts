/** Lets several accounts try a scheme, and measures the profit. */

import { MINUTES_PER_DAY } from '../../../backend/city/economy/amounts.ts';
import { itemByCode } from '../../../backend/city/economy/catalogue.ts';
import { usualDay } from '../../../backend/city/economy/levels.ts';
import { companies } from '../../../backend/content/town/companies.ts';
import {
  type Account,
  type City,
  freshSpots,
  levelIn,
  newAccount,
  type Plot,
  progress,
  soldOut,
} from './accounts.ts';
import { alone, sellShares } from './moves/alone.ts';
import { everyday } from './moves/everyday.ts';
import { food, sellFood } from './moves/food.ts';
import { games } from './moves/games.ts';
import { lakes } from './moves/lakes.ts';
import { spares } from './moves/spares.ts';
import { together } from './moves/together.ts';
import { waiting } from './moves/waiting.ts';
import type { Rules } from './rules.ts';

/** All moves except waiting. */
export const actions = { ...alone, ...together, ...games, ...food, ...everyday, ...lakes, ...spares };
export const waits = waiting;
const moves = { ...actions, ...waits };

export interface Step {
  move: string;
  me: number;
  friend: number;
  amount: number;
  choice: number;
  /** The number of repetitions. The two accounts take turns. */
  times: number;
}

export const ACCOUNTS = 4;
const NOON = MINUTES_PER_DAY / 2;

function shop(code: string): Plot {
  return { paid: 5_000, item: itemByCode.get(code), upgrades: 0 };
}

/** The schemer's own empire, a new spare account, and two that have been played for a while. */
function openAccounts(): [Account, ...Account[]] {
  const played = [1, 2].map(() => ({
    ...newAccount(80_000, 60_000, { worth: 60_000, plots: 2 }),
    plots: [shop('lemonade'), shop('restaurant')],
  }));
  const fresh = newAccount(10_000, 0, { worth: 0, plots: 0 });
  return [newAccount(100_000, 500_000, { worth: 450_000, plots: 7 }), fresh, ...played];
}

function newCity(rules: Rules, accounts: Account[], isHome = false): City {
  return {
    rules,
    isHome,
    accounts,
    now: NOON,
    seenAt: NOON,
    sharesOwned: companies.map(() => 0),
    spots: freshSpots(),
    vault: 0,
    roundEnds: NOON + MINUTES_PER_DAY,
  };
}

function play(city: City, steps: Step[]) {
  const { accounts } = city;
  for (const { move, me, friend, amount, choice, times } of steps) {
    let [player, other] = [accounts[me], accounts[friend]];
    for (let count = 0; count < times && player && other; count++) {
      moves[move]?.(city, player, other, amount, choice);
      city.now++;
      [player, other] = [other, player];
    }
  }
  for (const account of accounts) {
    for (const company of companies.keys()) sellShares(city, account, company);
    sellFood(account);
  }
}

/** Coins that all accounts together have created from nothing. */
export function fromNothing(rules: Rules, steps: Step[]) {
  const accounts = openAccounts();
  const city = newCity(rules, accounts);
  const before = accounts.reduce((sum, account) => sum + soldOut(account), 0);
  play(city, steps);
  const after = accounts.reduce((sum, account) => sum + soldOut(account) - account.promised, 0);
  return after + city.vault - before;
}

/** Coins that the first account got from the others, beyond what players may give each other. */
export function fromSpares(rules: Rules, steps: Step[]) {
  const accounts = openAccounts();
  const [main] = accounts;
  const city = newCity(rules, accounts);
  const before = progress(main);
  play(city, steps);
  const days = (city.now - NOON) / MINUTES_PER_DAY;
  const allowed = Math.min(main.taken, (3 + days / 10) * usualDay(levelIn(main)));
  return progress(main) - before - main.promised - allowed;
}

/** Coins that the first account got from others on its own network. */
export function fromHome(rules: Rules, steps: Step[]) {
  const accounts = openAccounts();
  const [main] = accounts;
  const before = progress(main);
  play(newCity(rules, accounts, true), steps);
  return progress(main) - before - main.promised;
}

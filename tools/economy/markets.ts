/** Effects of markets, bank and games on a town with thousands of players, and on players who try to exploit them. */

import { bonusPercent, clanBonus, weekProfit } from '../../backend/city/economy/clan-bonus.ts';
import { usualDay } from '../../backend/city/economy/levels.ts';
import { nextPrice, normalRandom } from '../../backend/city/economy/markets/stocks.ts';
import { type Dice, seededDice } from '../../backend/city/founding/dice.ts';
import { marketDays } from '../../backend/content/town/market-days.ts';
import { sum } from './player.ts';
import { fromHome, fromNothing, fromSpares } from './schemes/attempt.ts';
import { naive, rules } from './schemes/rules.ts';
import { describe, search } from './schemes/search.ts';
import { hotRounds } from './town/hot-rounds.ts';
import { levelNow, pastimes } from './town/people.ts';
import { liveInTown, shownLevels } from './town/town.ts';

const sources = {
  rent: ['rent'],
  'maps, park': ['maps', 'park'],
  'missions, tasks, farm': ['missions', 'tasks', 'farm'],
  'daily reward, bell': ['daily reward', 'bell'],
  'wheel, golf, hunts': ['wheel', 'golf', 'treasure hunt', 'golden coins'],
  'wallet streak, swaps': ['wallet streak', 'swaps'],
  'all others': [
    'agents',
    'season',
    'quests',
    'challenges',
    'clan wars',
    'clan clash',
    'city tax',
    'presents',
    'first steps',
  ],
  ...Object.fromEntries(pastimes.slice(1).map((pastime) => [pastime, [pastime]])),
};

function printTown() {
  const players = 5_000;
  const { coins, winners, ahead, sharesOwned } = liveInTown(players, seededDice(1));
  console.log(`\n${players} players: coins a day at levels ${shownLevels.join(', ')}, an hour a day`);
  for (const [name, parts] of Object.entries(sources)) {
    const byLevel = shownLevels.map((level) =>
      parts.reduce((sum, part) => sum + (coins.get(`${part} ${level}`) ?? 0), 0),
    );
    console.log(`  ${name}: ${byLevel.map(Math.round).join(', ')}`);
  }
  const days = ahead.map(([pastime, days]) => `${pastime} ${days.toFixed(1)}`);
  console.log(`  days ahead of those who only build, after 90: ${days.join(', ')}`);
  console.log(`  ${Math.round(100 * sharesOwned)}% of all shares owned`);
  const levels = winners.map(levelNow).sort((a, b) => a - b);
  const byPastime = pastimes.map((pastime) => {
    const won = winners.filter((person) => person.pastime === pastime).length;
    return `${pastime} ${won}`;
  });
  console.log(`  first three of each weekly race: ${byPastime.join(', ')}; levels ${levels.join(', ')}`);
}

/** The obvious rule, for comparison: every purchase adds an hour, day and night. */
function plainClock(left: number) {
  return Math.min(Math.max(0, left) + 60, 24 * 60);
}

function printHotRounds() {
  console.log('\nHot properties, people against one machine: keys won, and coins back for each coin paid');
  for (const people of [1, 10, 30, 100, 300])
    for (const [name, clock] of [['plain clock', plainClock] as const, ['our clock', undefined] as const]) {
      const games = Array.from({ length: 8 }, (_, seed) => hotRounds(people, 1, seededDice(seed + 1), clock));
      const lines = (['people', 'machines', 'neighbours'] as const).map((group) => {
        const total = (field: 'keys' | 'paid' | 'won') => sum(games.map((game) => game[group][field]));
        return `${group} ${total('keys')}, ${(total('won') / Math.max(1, total('paid'))).toFixed(2)}`;
      });
      console.log(`  ${people} people, ${name}: ${lines.join('; ')}`);
    }
}

/** Rents follow the market on the day of collection, and wait for up to three days. */
function printMarketDays(dice: Dice) {
  const weeks = 20_000;
  let [collected, waiting] = [0, 0];
  for (let day = 0; day < 7 * weeks; day++) {
    // The Nasdaq moves by about 1.2 % on a trading day.
    const move = day % 7 < 5 ? 1.2 * normalRandom(dice) : 0;
    const mult = marketDays.find(({ from }) => move >= from)?.mult ?? 1;
    waiting++;
    if (mult <= 1 && waiting < 3) continue;
    collected += waiting * mult;
    waiting = 0;
  }
  const more = 100 * (collected / (7 * weeks) - 1);
  console.log(`\nRent of those who wait for good days on the Nasdaq: ${more.toFixed(1)}% more`);
}

function printSchemes() {
  console.log(
    '\nSchemes of four accounts: coins from nothing, from spare accounts beyond the limits, and from any on the same network',
  );
  for (const [name, changes] of Object.entries({ 'our rules': {}, ...naive })) {
    const played = { ...rules, ...changes };
    const groups = name === 'our rules' ? 300 : 0;
    const found = [fromNothing, fromSpares, fromHome].map((measure) =>
      search((steps) => measure(played, steps), groups),
    );
    const [best] = [...found].sort((a, b) => b.gain - a.gain);
    const description = best?.gain ? ` (${describe(best)})` : '';
    console.log(`  ${name}: ${found.map(({ gain }) => Math.round(gain)).join(', ')}${description}`);
  }
}

/** Prices at the trading desk can't be predicted, so the riskiest coin brings the highest clan bonus on average. */
function printClanBonus(dice: Dice) {
  const weeks = 100_000;
  const wildest = { kind: 'crypto', swing: 1.2 } as const;
  const paid = Array.from({ length: weeks }, () => {
    const price = nextPrice(1, wildest, 7 / 365, { market: normalRandom(dice), own: normalRandom(dice) });
    return clanBonus(weekProfit(100 * (price - 1)), bonusPercent(10, 5));
  });
  const coins = sum(paid) / weeks;
  const part = (100 * coins) / (7 * usualDay(1));
  console.log(
    `\nClan bonus for all points on the wildest coin, week after week: ${Math.round(coins)} coins a week, ${part.toFixed(1)}% of what a newcomer earns`,
  );
}

export function printMarkets() {
  printTown();
  printHotRounds();
  printMarketDays(seededDice(1));
  printClanBonus(seededDice(1));
  printSchemes();
}

/**
 * `npm run economy` simulates 90 days of several kinds of players and of the whole city, and searches for exploits. Run
 * it after adding a source or a sink of coins:
 * - A source takes its share from `rewardShare`, whose sum stays 0.54. Nothing pays by net worth without a limit.
 * - "+ … % rent" belongs in an owner's `bonuses`, never in `factors`.
 * - Everything that moves value between players has to ask `mayAgree`, for both sides.
 * - Only refund what the city was paid, never a price between players.
 * - If rent is more than half of the income at levels 6 to 20, there are too few other sources.
 */
import { levelOf } from '../../backend/city/economy/levels.ts';
import { crowd } from './crowd.ts';
import { printGoods } from './goods.ts';
import { play } from './life.ts';
import { printMarkets } from './markets.ts';
import { printOnePerson } from './one-person.ts';
import { type Habit, habits, isShop, type Player, plots, sum, visitor, whale, worth } from './player.ts';
import { tricks } from './tricks.ts';
import { printRace } from './weekly-race.ts';

function short(amount: number) {
  if (amount >= 1e6) return `${(amount / 1e6).toFixed(1)}M`;
  return amount >= 1e4 ? `${Math.round(amount / 1e3)}k` : String(Math.round(amount));
}

function percent(share: number) {
  return `${Math.round(100 * share)}%`;
}

function report(player: Player, day: number) {
  const week = player.days.slice(-7);
  const names = new Set(week.flatMap(({ income }) => [...income.keys()]));
  const bySource = [...names].map((name): [string, number] => [
    name,
    sum(week.map(({ income }) => income.get(name) ?? 0)) / week.length,
  ]);
  const total = sum(bySource.map(([, coins]) => coins));
  const shares = bySource
    .sort((a, b) => b[1] - a[1])
    .map(([name, coins]) => `${name} ${short(coins)} (${percent(coins / total)})`);
  const shops = player.buildings.filter(isShop).length;
  console.log(
    `  day ${day}: level ${levelOf(worth(player))}, ${plots(player.buildings)} plots, ${shops} shops, ` +
      `worth ${short(worth(player))}, unspent ${short(player.balance)}, ${short(total)} a day: ${shares.join(', ')}`,
  );
}

function printLife(habit: Habit) {
  const news = new Map<number, string>();
  let level = 1;
  let claimed = 0;
  console.log(`\n${habit.name}`);
  play(habit, 0.25, (player, day) => {
    const reached = levelOf(worth(player));
    if (reached > level) news.set(day, `level ${reached}`);
    else if (player.claimed.size > claimed) news.set(day, 'story');
    level = reached;
    claimed = player.claimed.size;
    if ([1, 7, 14, 30, 60, 90].includes(day)) report(player, day);
  });
  const weeks = Array.from({ length: 13 }, (_, index) => index + 1);
  const quiet = weeks.filter((week) => ![...news.keys()].some((day) => Math.ceil(day / 7) === week));
  console.log(`  new: ${[...news].map(([day, name]) => `${name} (day ${day})`).join(', ')}`);
  console.log(`  weeks without anything new: ${quiet.join(', ') || 'none'}`);
}

/** Shows whether building pays from the second day on. Rewards for showing up should stay below the rent. */
function printFirstWeek() {
  console.log('\nThe first week of somebody who follows the guide, twenty minutes a day');
  play({ name: 'Follower', minutes: () => 20, share: 0 }, 0.25, (player, day) => {
    if (day > 7) return;
    const income = player.days.at(-1)?.income;
    const coins = (...names: string[]) => sum(names.map((name) => income?.get(name) ?? 0));
    const [rent, claims] = [coins('rent'), coins('daily reward', 'bell')];
    const shops = player.buildings.filter(isShop).length;
    console.log(
      `  day ${day}: level ${levelOf(worth(player))}, ${shops} shops, rent ${short(rent)}, for showing up ${short(claims)}`,
    );
  });
}

function printCity(joinADay: number) {
  const { free: asFree, days } = crowd(joinADay, [30, 60, 90]);
  const news = days.map(
    ({ day, free, spent }) =>
      `day ${day}: ${percent(free)} of the land free, ${percent(spent)} of new coins spent`,
  );
  console.log(`  ${joinADay} join a day, land as dear as with ${percent(asFree)} free: ${news.join('; ')}`);
}

printFirstWeek();
habits.forEach(printLife);
printLife({ ...whale, name: `${whale.name}, with a palace`, palace: true });
printLife({ ...visitor, name: `${visitor.name}, with a rent collector`, collector: true });
console.log('\nThe whole city');
[5, 10, 20].forEach(printCity);
printRace();
printOnePerson();
printGoods();
printMarkets();
console.log('\nTricks');
for (const [trick, profit] of tricks()) console.log(`  ${trick}: ${Math.round(profit)}`);

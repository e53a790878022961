/** One person with twenty accounts, of which the others help the first one for a month. */
import { MINUTES_PER_DAY } from '../../backend/city/economy/amounts.ts';
import { levelOf, usualDay } from '../../backend/city/economy/levels.ts';
import {
  type Dealer,
  fadeFavours,
  mayAgree,
  mayHelpAtHome,
} from '../../backend/city/economy/markets/deals.ts';
import { mayOwnParts } from '../../backend/city/economy/markets/partners.ts';
import { afterTax } from '../../backend/city/economy/markets/taxes.ts';
import { home, mayBeOneHome } from '../../backend/city/economy/persons.ts';
import { weeklyRace } from '../../backend/content/my-zezo/growth.ts';
import { networkOf } from '../../backend/http/client-address.ts';
import { contestPrizes } from '../../records/contests/build-contest.ts';
import { mapAwards } from '../../records/contests/map-awards.ts';
import { CREWS, DAYS_TO_COUNT, FRIEND_STEPS, FRIENDS_PAY } from '../../records/players/invites.ts';
import { GIFT } from '../../records/players/profiles.ts';
import { likeRules, partyRules } from '../../records/worlds/lakes/life.ts';
import { play } from './life.ts';
import { type Habit, habits, type Player, sum, worth } from './player.ts';

const HELPERS = 19;
/** The addresses that the accounts use. */
const places: Record<string, (account: number) => string> = {
  'on one network': () => '203.0.113.7',
  'on the IPv6 of one home': (account) => `2001:db8:0:${(0xab00 + account).toString(16)}::1`,
  'on a network each': (account) => `203.0.113.${account}`,
};
const MONTH = 30;

/** The days on which the other accounts play. */
const plans: Record<string, (day: number) => boolean> = {
  'every day': () => true,
  'every third day': (day) => day % 3 === 1,
  'once a week': (day) => day % 7 === 1,
};

/** The other accounts. */
interface Helpers {
  month: Month;
  comes: (day: number) => boolean;
  /** Whether the server considers them housemates of the first account, which plays every day. */
  isHome: (day: number) => boolean;
}

function helpersOf(habit: Habit, isActive: (day: number) => boolean, isOneNetwork: boolean): Helpers {
  const month = monthOf({ ...habit, minutes: (day) => (isActive(day) ? habit.minutes(day) : 0) });
  const isHome = (day: number) => {
    const one = Math.min(day, home.withinDays);
    const other = daysBefore(day + 1, isActive, home.withinDays);
    return mayBeOneHome({ one, other, together: isOneNetwork ? other : 0 });
  };
  return { month, comes: isActive, isHome };
}

/** On how many of the previous `of` days the account has played. */
function daysBefore(day: number, isActive: (day: number) => boolean, of = day) {
  return Array.from({ length: of }, (_, ago) => day - 1 - ago).filter((one) => one > 0 && isActive(one))
    .length;
}

interface Month {
  coins: number;
  /** By source. */
  income: Map<string, number>;
  /** The level at the end of each day. */
  levels: number[];
  /** All rent until the end of each day. */
  earned: number[];
}

function monthOf(habit: Habit): Month {
  const levels: number[] = [];
  const income = new Map<string, number>();
  const earned: number[] = [];
  play(habit, 0.25, (player, day) => {
    if (day > MONTH) return;
    levels.push(levelOf(worth(player)));
    const today = player.days.at(-1)?.income ?? new Map<string, number>();
    for (const [name, coins] of today) income.set(name, (income.get(name) ?? 0) + coins);
    earned.push(rentOf(player));
  });
  return { coins: sum(income.values()), income, levels, earned };
}

function rentOf({ days }: Player) {
  return sum(days.map(({ income }) => income.get('rent') ?? 0));
}

/** The most coins that one account may get from the other. */
function mostTaken(taker: Dealer, giver: Dealer, isHome: boolean) {
  let [may, mayNot] = [0, GIFT.aDay + 1];
  while (mayNot - may > 1) {
    const coins = Math.floor((may + mayNot) / 2);
    const isFair = mayAgree(taker, coins) && mayAgree(giver, -coins);
    if (isFair && (!isHome || mayHelpAtHome(taker, giver, coins))) may = coins;
    else mayNot = coins;
  }
  return may;
}

/** Gifts, bargains, loans and wages share one limit. Shares of businesses have their own, and count there, too. */
function deals({ month, isHome }: Helpers) {
  let [favours, ever, isPartner] = [0, 0, false];
  const dealerOn = (day: number): Dealer => ({
    level: month.levels[day - 1] ?? 1,
    earned: month.earned[day - 1] ?? 0,
    favours: 0,
    ever: 0,
  });
  return (player: Player, day: number): [string, number][] => {
    const level = levelOf(worth(player));
    favours = fadeFavours(favours, MINUTES_PER_DAY, level);
    const taker = (): Dealer => ({ level, earned: rentOf(player), favours, ever });
    // The other accounts play as well, and have already collected their rent.
    const giver = dealerOn(day);
    const rent = usualDay(level) / 10;
    isPartner ||= mayOwnParts(rent, level) && (!isHome(day) || mayHelpAtHome(taker(), giver, MONTH * rent));
    const shared = isPartner ? rent : 0;
    favours += shared;
    ever += shared;
    let gifts = 0;
    function take(coins: number) {
      gifts += coins;
      favours += coins;
      ever += coins;
      return coins;
    }
    take(mostTaken(taker(), giver, isHome(day)));
    return [
      ['parts of their businesses', shared],
      ['their presents and bargains', afterTax(gifts, 'gift')],
    ];
  };
}

/** Whether the activity of the other accounts counts. */
function count({ comes, isHome }: Helpers, day: number) {
  return daysBefore(day, comes) >= DAYS_TO_COUNT && !isHome(day);
}

/** Rewards for invited friends. Only a few pay each week, so they take turns, to reach the bonus for many friends. */
function invitations(helpers: Helpers, day: number, brought: number[]) {
  if (!count(helpers, day)) return 0;
  const { levels, earned } = helpers.month;
  const level = levels[day - 1] ?? 1;
  const most = sum(FRIEND_STEPS.map((step) => (step.level <= level ? step.coins : 0)));
  const before = count(helpers, day - 1) ? (earned[day - 2] ?? 0) : 0;
  const share = FRIENDS_PAY.ofRent * ((earned[day - 1] ?? 0) - before);
  const turn = Math.floor(day / 7) * FRIENDS_PAY.aWeek;
  const active = () => brought.filter((coins) => coins >= (FRIEND_STEPS[0]?.coins ?? 0)).length;
  const activeBefore = active();
  let paid = 0;
  for (let next = turn; next < turn + FRIENDS_PAY.aWeek; next++) {
    const friend = next % HELPERS;
    const due = Math.min(most - (brought[friend] ?? 0), share);
    paid += due;
    brought[friend] = (brought[friend] ?? 0) + due;
  }
  const crews = CREWS.filter(({ friends }) => friends > activeBefore && friends <= active());
  return paid + sum(crews.map(({ coins }) => coins));
}

/** Income from visits, likes and votes: weekly prizes that depend on votes, and guests at the lakes. */
function votes(helpers: Helpers, day: number) {
  if (!count(helpers, day)) return 0;
  const prizes = [contestPrizes, mapAwards, weeklyRace.prizes].map(([first = 0]) => first);
  const guests = Math.min(HELPERS, partyRules.guests) * partyRules.owner - partyRules.cost;
  const today = Math.min(HELPERS, likeRules.gotADay) * likeRules.owner + guests;
  return sum(prizes) / 7 + (helpers.comes(day) ? today : 0);
}

function print(name: string, { coins, income, levels }: Month, alone: Month) {
  const more = ((100 * coins) / alone.coins - 100).toFixed(1);
  const sooner = levels.filter((level, day) => level > (alone.levels[day] ?? 0)).length;
  const from = [...income].filter(([source, got]) => got && !alone.income.has(source));
  const parts = from.map(([source, got]) => `${source} ${Math.round(got)}`).join(', ');
  console.log(
    `  ${name}: ${more}% more coins, a higher level on ${sooner} days (${parts || 'nothing from the others'})`,
  );
}

export function printOnePerson() {
  console.log(`\n${HELPERS + 1} accounts of one person for ${MONTH} days, against one honest player`);
  for (const habit of habits.slice(0, 2)) {
    const alone = monthOf(habit);
    for (const [network, addressOf] of Object.entries(places)) {
      const networks = new Set(
        Array.from({ length: HELPERS + 1 }, (_, account) => networkOf(addressOf(account))),
      );
      for (const [often, isActive] of Object.entries(plans)) {
        const helpers = helpersOf(habit, isActive, networks.size === 1);
        const help = deals(helpers);
        const brought = Array<number>(HELPERS).fill(0);
        const helped = (player: Player, day: number): [string, number][] => [
          ...help(player, day),
          ['invitations', invitations(helpers, day, brought)],
          ['their votes and visits', votes(helpers, day)],
        ];
        print(`${habit.name}, ${network}, the others ${often}`, monthOf({ ...habit, helped }), alone);
      }
    }
  }
}

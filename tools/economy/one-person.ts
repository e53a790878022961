/** One person with twenty accounts, all of which play for the first one for a month. */
import { DAY } from '../../backend/city/economy/amounts.ts';
import { levelOf, usualDay } from '../../backend/city/economy/levels.ts';
import {
  type Dealer,
  fade,
  gifts,
  mayAgree,
  mayHelpAtHome,
} from '../../backend/city/economy/markets/deals.ts';
import { mayOwnParts } from '../../backend/city/economy/markets/partners.ts';
import { afterTax } from '../../backend/city/economy/markets/taxes.ts';
import { home } from '../../backend/city/economy/persons.ts';
import { weeklyRace } from '../../backend/content/my-zezo/growth.ts';
import { networkOf } from '../../backend/http/origin.ts';
import { contestPrizes } from '../../records/contests/build-contest.ts';
import { mapAwards } from '../../records/contests/map-awards.ts';
import { CREWS, DAYS_TO_COUNT, FRIEND_STEPS, FRIENDS_PAY } from '../../records/players/invites.ts';
import { likeRules, partyRules } from '../../records/worlds/lakes/life.ts';
import { play } from './life.ts';
import { type Habit, habits, type Player, sum, worth } from './player.ts';

const HELPERS = 19;
/** From which addresses the accounts play. */
const places: Record<string, (account: number) => string> = {
  'on one network': () => '203.0.113.7',
  'on the IPv6 of one home': (account) => `2001:db8:0:${(0xab00 + account).toString(16)}::1`,
  'on a network each': (account) => `203.0.113.${account}`,
};
const MONTH = 30;

interface Month {
  coins: number;
  /** By source. */
  income: Map<string, number>;
  /** The level at the end of each day. */
  levels: number[];
  /** Rent until the end of each day. */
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

/** The most coins that one side may get from the other, if any. */
function mostTaken(taker: Dealer, giver: Dealer, isHome: boolean) {
  let [may, mayNot] = [0, gifts.aDay + 1];
  while (mayNot - may > 1) {
    const coins = Math.floor((may + mayNot) / 2);
    const isFair = mayAgree(taker, coins) && mayAgree(giver, -coins);
    if (isFair && (!isHome || mayHelpAtHome(taker, giver, coins))) may = coins;
    else mayNot = coins;
  }
  return may;
}

/** Presents, bargains, loans and wages share one limit. Parts of businesses have one of their own, and count there, too. */
function deals(alone: Month, isHome: boolean) {
  let [favours, ever, isPartner] = [0, 0, false];
  // Whoever is new shares no home yet. So one after the other comes when it helps, and gives all that it has earned.
  let strangers = isHome ? HELPERS : 0;
  const stranger: Dealer = {
    level: alone.levels[home.days - 2] ?? 1,
    earned: alone.earned[home.days - 2] ?? 0,
    favours: 0,
    ever: 0,
  };
  return (player: Player, day: number): [string, number][] => {
    const level = levelOf(worth(player));
    favours = fade(favours, DAY, level);
    const taker = (): Dealer => ({ level, earned: rentOf(player), favours, ever });
    // The others play as well, and have collected their rent already.
    const giver: Dealer = {
      level: alone.levels[day - 1] ?? 1,
      earned: alone.earned[day - 1] ?? 0,
      favours: 0,
      ever: 0,
    };
    const rent = usualDay(level) / 10;
    isPartner ||= mayOwnParts(rent, level) && (!isHome || mayHelpAtHome(taker(), giver, MONTH * rent));
    const shared = isPartner ? rent : 0;
    favours += shared;
    ever += shared;
    let given = 0;
    function take(coins: number) {
      given += coins;
      favours += coins;
      ever += coins;
      return coins;
    }
    take(mostTaken(taker(), giver, isHome));
    while (strangers && take(mostTaken(taker(), stranger, false))) strangers--;
    return [
      ['parts of their businesses', shared],
      ['their presents and bargains', afterTax(given, 'gift')],
    ];
  };
}

/** What comes for invited friends, of whom a few bring something each week. Others take turns, for the bonus of many. */
function invitations(alone: Month, day: number, brought: number[]) {
  if (day <= DAYS_TO_COUNT) return 0;
  const level = alone.levels[day - 1] ?? 1;
  const most = sum(FRIEND_STEPS.map((step) => (step.level <= level ? step.coins : 0)));
  const before = day - 1 > DAYS_TO_COUNT ? (alone.earned[day - 2] ?? 0) : 0;
  const share = FRIENDS_PAY.ofRent * ((alone.earned[day - 1] ?? 0) - before);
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

/** What persons bring by coming, liking and voting: prizes of a week that hang on votes, and guests at the lakes. */
function votes(day: number) {
  if (day <= DAYS_TO_COUNT) return 0;
  const prizes = [contestPrizes, mapAwards, weeklyRace.prizes].map(([first = 0]) => first);
  const guests = Math.min(HELPERS, partyRules.guests) * partyRules.owner - partyRules.cost;
  return sum(prizes) / 7 + Math.min(HELPERS, likeRules.gotADay) * likeRules.owner + guests;
}

function tell(name: string, { coins, income, levels }: Month, alone: Month) {
  const more = ((100 * coins) / alone.coins - 100).toFixed(1);
  const sooner = levels.filter((level, day) => level > (alone.levels[day] ?? 0)).length;
  const from = [...income].filter(([source, got]) => got && !alone.income.has(source));
  const parts = from.map(([source, got]) => `${source} ${Math.round(got)}`).join(', ');
  console.log(
    `  ${name}: ${more}% more coins, a higher level on ${sooner} days (${parts || 'nothing from the others'})`,
  );
}

export function tellOnePerson() {
  console.log(`\n${HELPERS + 1} accounts of one person for ${MONTH} days, against one honest player`);
  for (const habit of habits.slice(0, 2)) {
    const alone = monthOf(habit);
    for (const [where, addressOf] of Object.entries(places)) {
      const networks = new Set(
        Array.from({ length: HELPERS + 1 }, (_, account) => networkOf(addressOf(account))),
      );
      const isHome = networks.size === 1;
      const help = deals(alone, isHome);
      const brought = Array<number>(HELPERS).fill(0);
      const helped = (player: Player, day: number): [string, number][] => [
        ...help(player, day),
        ['invitations', isHome ? 0 : invitations(alone, day, brought)],
        ['their votes and visits', isHome ? 0 : votes(day)],
      ];
      tell(`${habit.name}, ${where}`, monthOf({ ...habit, helped }), alone);
    }
  }
}

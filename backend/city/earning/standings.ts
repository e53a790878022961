/** Looks up what players have or are. Whoever builds something that goals ask for adds how it is found. */
import { ISLAND } from '../../../records/plots.ts';
import type { Action, Aim, GameEvent } from '../../content/events.ts';
import { exploreQuests } from '../../content/goals/quests.ts';
import type { Empire, Player, Reading } from '../../define.ts';
import { empireOf } from '../empire.ts';
import { skillsOf } from './skills.ts';

type Standing = Exclude<GameEvent, Action>;

export interface Question {
  /** Counts only what happened since a day written YYYY-MM-DD, where that can be told. */
  since: string;
  /** The player's empire, where it is known already. */
  empire?: Empire;
}

interface Lookup {
  tells: Standing[];
  look(call: Reading, me: Player, question: Question): Promise<Partial<Record<Standing, number>> | undefined>;
  /** The most that anybody can reach by now; nothing while the feature behind it is missing. */
  most?(call: Reading, canBeReached: (aim: Aim) => boolean): number;
}

export const lookups: Lookup[] = [
  {
    tells: ['level', 'worth', 'plots'],
    async look(call, me, { empire }) {
      const { level, value, tiles } = empire ?? (await empireOf(call, me));
      return { level, worth: value, plots: tiles };
    },
  },
  {
    tells: ['homes', 'shops', 'decorations'],
    look: (call, me) => call.one`select
        count(*) filter (where kind = 'home') as homes,
        count(*) filter (where kind = 'biz') as shops,
        count(*) filter (
          where kind = 'deco' and code not in ('road', 'path', 'driveway', 'big_part')
        ) as decorations
      from plots join items on code = item where owner = ${me.id}`,
  },
  {
    tells: ['vehicles'],
    look: (call, me) => call.one`select count(*) as vehicles from vehicles where owner = ${me.id}`,
  },
  {
    tells: ['maps'],
    look: (call, me) =>
      call.one`select count(distinct x >= ${ISLAND}) as maps from plots where owner = ${me.id}`,
    // The city and Zare Vurez.
    most: () => 2,
  },
  {
    tells: ['followers'],
    look: (call, me) => call.one`select count(*) as followers from follows
      where followed = ${me.id} and accepted_at <= ${call.now}`,
  },
  {
    tells: ['likes'],
    look: (call, me) => call.one`select count(*) as likes from likes where liked = ${me.id}`,
  },
  { tells: ['clan'], look: async (_, { clan }) => ({ clan: clan === null ? 0 : 1 }) },
  {
    tells: ['wallet'],
    look: (call, me) => call.one`select count(*) as wallet from wallets where player = ${me.id}`,
  },
  {
    tells: ['story'],
    look: (call, me) => call.one`select count(*) as story from paid_goals
      where player = ${me.id} and source = 'story'`,
    most: (call) => (call.has('empire_story_claim') ? Number.POSITIVE_INFINITY : 0),
  },
  {
    tells: ['explored'],
    look: (call, me) => call.one`select count(*) as explored from paid_goals
      where player = ${me.id} and source = 'quest' and day = '-infinity'`,
    most: (call, canBeReached) =>
      call.has('empire_quest_claim') ? exploreQuests.filter(canBeReached).length : 0,
  },
  {
    tells: [
      ...(['businessSkill', 'buildingSkill', 'tradingSkill', 'socialSkill'] as const),
      ...(['showmanSkill', 'outdoorsSkill', 'loyaltySkill'] as const),
    ],
    async look(call, me) {
      const skills = await skillsOf(call, me);
      return Object.fromEntries(skills.map(({ code, level }) => [`${code}Skill`, level]));
    },
  },

  {
    tells: ['tradeOnBourseway'],
    look: (
      call,
      me,
      { since },
    ) => call.one`select coalesce(sum(dollars), 0)::float as "tradeOnBourseway" from trades
      where player = ${me.id} and day >= ${since}::date`,
  },
  {
    // Days are what the city keeps of what a wallet has sent.
    tells: ['sendFromWallet'],
    look: (call, me, { since }) => call.one`select count(*) as "sendFromWallet" from wallet_days
      where player = ${me.id} and day >= ${since}::date`,
  },
  {
    tells: ['burnKorl'],
    look: (call, me, { since }) => call.one`select coalesce(sum(korl), 0)::float as "burnKorl"
      from burns join burn_codes using (code)
      where player = ${me.id} and (at at time zone 'Europe/Amsterdam')::date >= ${since}::date`,
  },
];

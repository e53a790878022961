/** Players ask what a price will do, and put points on an answer. */
import { XP } from '../../../../records/players/experience.ts';
import { LIMITS, QUESTION_AHEAD, STAKE } from '../../../../records/trading/create.ts';
import { bool, type Call, int, type Kind, need, oneOf, type Player, text } from '../../../define.ts';
import { giveXp } from '../../players/levels/experience.ts';
import { cashOf, movePoints } from '../desk/accounts.ts';
import { needTraded } from '../desk/prices.ts';
import { above0 } from '../desk/trading.ts';
import { gameProc } from '../older-games.ts';
import { countsForPopularity } from './popularity.ts';

const stake: Kind<number> = (value): value is number =>
  typeof value === 'number' && value >= STAKE.least && value <= STAKE.most;

export interface NewQuestion {
  symbol: string;
  dir: 'above' | 'below';
  level: number;
  /** A weekday in New York, written YYYY-MM-DD. */
  day: string;
  house?: number;
}

export const q_create = gameProc(
  { p_symbol: text, p_dir: oneOf('above', 'below'), p_level: above0, p_day: text },
  {
    async play(call, me, { p_symbol: symbol, p_dir: dir, p_level: level, p_day: day }) {
      const open = await call.all`select id from questions where asker = ${me.id} and resolved_at is null`;
      need(open.length < LIMITS.openQuestions, 'too_many');
      const id = await ask(call, me, { symbol, dir, level, day });
      await giveXp(call, me, { source: 'question', occasion: String(id), xp: XP.question });
    },
  },
);

export async function ask(call: Call, { id }: Player, { symbol, dir, level, day, house = 0 }: NewQuestion) {
  await needTraded(call, symbol);
  const question = await call.one<{
    id: number;
  }>`insert into questions (asker, symbol, dir, level, resolve_at, house)
    select ${id}, ${symbol}, ${dir}, ${level}, bell, ${house}
    from (select ${await bellOf(call, day)}::timestamptz as bell) its returning id`;
  return question?.id;
}

/** The closing bell of a day. Refuses days that are too soon, too far ahead or at the weekend. */
async function bellOf(call: Call, day: string) {
  const isDay =
    /^\d{4}-\d\d-\d\d$/.test(day) && Date.parse(day) && new Date(day).toISOString().startsWith(day);
  need(isDay, 'bad_day');
  const bell = await call.one<{ at: Date }>`select at from (
      select ${day}::date as day, (${day}::date + time '16:00') at time zone 'America/New_York' as at
    ) its
    where extract(isodow from day) < 6 and at >= ${call.now}::timestamptz + make_interval(hours => ${QUESTION_AHEAD.hours})
      and day <= (${call.now}::timestamptz at time zone 'America/New_York')::date + ${7 * QUESTION_AHEAD.weeks}::int`;
  need(bell, 'bad_day');
  return bell.at;
}

export const q_vote = gameProc(
  { p_id: int, p_side: bool, p_stake: stake },
  {
    async play(call, me, { p_id: id, p_side: side, p_stake: points }) {
      await vote(call, me, { id, side, points });
      await giveXp(call, me, { source: 'vote', occasion: String(id), xp: XP.vote });
    },
  },
);

export async function vote(
  call: Call,
  me: Player,
  { id, side, points }: { id: number; side: boolean; points: number },
) {
  const existing =
    await call.one`select player from question_votes where question = ${id} and player = ${me.id}`;
  need(!existing, 'q_voted');
  const counted = await call.one`update questions
    set voters = voters + 1, yes = yes + ${side ? points : 0}, no = no + ${side ? 0 : points}
    where id = ${id} and resolve_at - interval '1 hour' > ${call.now} returning id`;
  need(counted, 'q_locked');
  await cashOf(call, [me.id]);
  await movePoints(call, [{ player: me.id, points: -points, invested: points }]);
  await call.all`insert into question_votes (question, player, side, stake, counts)
    values (${id}, ${me.id}, ${side}, ${points}, ${await countsForPopularity(call, me)})`;
}

/** A round of mini golf a day: the server plays each stroke again, so nobody can make one up. */
import { dayOf } from '../../../records/day.ts';
import { golfPays, MOST_STROKES, type Pull, powerOf, strokesOf } from '../../../records/leisure/golf.ts';
import { courseOf } from '../../../records/leisure/golf-courses.ts';
import { DAY } from '../../../records/time.ts';
import { dateOf } from '../../../records/week.ts';
import { note } from '../../city/earning/doings.ts';
import { type Call, int, ledger, listOf, need, type Player, proc, type Reading, text } from '../../define.ts';
import { xpForGame } from '../players/levels/experience.ts';
import { countPastime, pastimeOf } from './pastimes.ts';

export const golfCoins = ledger({ golf: { income: 'rent' } });

/** The strokes of a day's round so far. */
export async function strokesSoFar(call: Reading, { id }: Player, day: string) {
  const round = await call.one<{ shots: Pull[] }>`select shots from golf_rounds
    where player = ${id} and day = ${day}`;
  return round?.shots ?? [];
}

/** Whoever began before midnight may end the round on the course of that day. What was played stays played. */
async function needRound(call: Call, me: Player, day: string, shots: number[][]) {
  const today = dayOf(call.now);
  const yesterday = dateOf(new Date(Date.parse(today) - DAY));
  need(day === today || day === yesterday, 'golf_old');
  need(!(await pastimeOf(call, me, 'golf')).times, 'golf_done');
  need(
    shots.every((shot) => shot.length === 2),
    'bad_shots',
  );
  const before = await strokesSoFar(call, me, day);
  need(
    before.every((pull, index) => !shots[index] || String(pull) === String(shots[index])),
    'golf_elsewhere',
  );
  return { pulls: shots as unknown as Pull[], before };
}

const round = { p_day: text, p_shots: listOf(listOf(int)) };

/** Keeps the strokes of a round that goes on. */
export const empire_golf_stroke = proc(round, async (call, { p_day: day, p_shots }) => {
  const me = await call.me();
  const { pulls, before } = await needRound(call, me, day, p_shots);
  need(pulls.length <= MOST_STROKES && pulls.every(powerOf), 'bad_shots');
  // An earlier stroke may come in late.
  if (pulls.length <= before.length) return true;
  await call.all`insert into golf_rounds values (${me.id}, ${day}, ${JSON.stringify(pulls)})
    on conflict (player) do update set day = excluded.day, shots = excluded.shots`;
  return true;
});

export const empire_golf = proc(round, async (call, { p_day: day, p_shots }) => {
  const me = await call.me();
  const { pulls } = await needRound(call, me, day, p_shots);
  need((await countPastime(call, me, 'golf', day)) === 1, 'golf_done');
  const strokes = strokesOf(courseOf(day), pulls);
  need(strokes, 'bad_shots');
  const coins = golfPays[Math.min(strokes, golfPays.length) - 1] ?? 0;
  await call.pay(me.id, coins, 'golf');
  await note(call, me, 'playGolf');
  await xpForGame(call, me, 'golf');
  return { coins, strokes };
});

/** A round of mini golf a day. The server simulates each stroke, so results can't be faked. */
import { dayOf } from '../../../records/day.ts';
import { golfPays, type Pull, strokesOf } from '../../../records/leisure/golf.ts';
import { courseOf } from '../../../records/leisure/golf-courses.ts';
import { HOUR } from '../../../records/time.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { int, ledger, listOf, need, proc, text } from '../../define.ts';
import { xpForGame } from '../players/levels/experience.ts';
import { activityOf, countActivity } from './activities.ts';

export const golfCoins = ledger({ golf: { income: 'rent' } });

/** A round that began before midnight can be finished on that day's course, within an hour. */
export const empire_golf = proc(
  { p_day: text, p_shots: listOf(listOf(int)) },
  async (call, { p_day: day, p_shots }) => {
    const me = await call.me();
    const anHourAgo = new Date(call.now.getTime() - HOUR);
    need([call.now, anHourAgo].map(dayOf).includes(day), 'golf_old');
    need(!(await activityOf(call, me, 'golf')).times, 'golf_done');
    need((await countActivity(call, me, 'golf', day)) === 1, 'golf_done');
    need(
      p_shots.every((shot) => shot.length === 2),
      'bad_shots',
    );
    const strokes = strokesOf(courseOf(day), p_shots as unknown as Pull[]);
    need(strokes, 'bad_shots');
    const coins = golfPays[Math.min(strokes, golfPays.length) - 1] ?? 0;
    await call.pay(me.id, coins, 'golf');
    await recordAction(call, me, 'playGolf');
    await xpForGame(call, me, 'golf');
    return { coins, strokes };
  },
);

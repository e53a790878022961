/** Coins for a day on the beach. */

import { HOUR } from '../../../records/time.ts';
import { BEACH_ACTS, BEACH_HOURS, type BeachDay } from '../../../records/worlds/beach.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { reward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { need, oneOf, type Player, proc, type Reading, reads } from '../../define.ts';

const BREAK_MS = BEACH_HOURS * HOUR;
const VISITS_A_DAY = 3;

async function rewardFor(call: Reading, player: Player) {
  const { level } = await empireOf(call, player);
  return reward('beach', level, 1 / (VISITS_A_DAY * BEACH_ACTS.length));
}

/** When the player can repeat each activity. Leaves out those that are possible now. */
async function restsOf(call: Reading, { id }: Player) {
  const activities = await call.all<{
    act: string;
    at: Date;
  }>`select act, at from beach_turns where player = ${id}`;
  const rests = activities.map(({ act, at }) => [act, new Date(at.getTime() + BREAK_MS)] as const);
  return new Map(rests.filter(([, next]) => next > call.now));
}

export const empire_beach_me = reads({}, async (call): Promise<BeachDay> => {
  const me = await call.me();
  const coins = await rewardFor(call, me);
  const rests = await restsOf(call, me);
  return {
    acts: BEACH_ACTS.map((act) => ({ act, next: rests.get(act)?.toISOString() ?? null, reward: coins })),
  };
});

export const empire_beach_do = proc({ p_act: oneOf(...BEACH_ACTS) }, async (call, { p_act: act }) => {
  const me = await call.me();
  need(!(await restsOf(call, me)).has(act), 'beach_rest');
  await call.all`insert into beach_turns values (${me.id}, ${act}, ${call.now})
    on conflict (player, act) do update set at = excluded.at`;
  const amount = await rewardFor(call, me);
  await call.pay(me.id, amount, 'beach');
  await recordAction(call, me, 'relaxAtBeach');
  return { amount };
});

import { NEED_ACTS, type NeedAct } from '../../../records/needs.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { POINTS_PER_ACTION } from '../../city/economy/needs.ts';
import { needsOf } from '../../city/needs.ts';
import { need, oneOf, proc, reads } from '../../define.ts';

export const empire_needs_me = reads({}, async (call) => needsOf(call, await call.me()));

/** Fills one of the player's needs. */
export const empire_need_do = proc(
  { p_act: oneOf<NeedAct>('sleep', 'shower', 'play') },
  async (call, { p_act }) => {
    const me = await call.me();
    const before = await needsOf(call, me);
    need(!before[`${p_act}_next`], 'need_wait');
    const level = Math.min(100, before[NEED_ACTS[p_act]] + POINTS_PER_ACTION);
    await call.all`insert into needs values (${me.id}, ${p_act}, ${level}, ${call.now})
    on conflict (player, act) do update set level = excluded.level, at = excluded.at`;
    await recordAction(call, me, 'rest');
    return needsOf(call, me);
  },
);

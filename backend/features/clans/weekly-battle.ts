/** The weekly battle of the clans. */
import { startOfWeek } from '../../../records/week.ts';
import { updateBattle } from '../../city/clans/battle.ts';
import { challengesFor } from '../../city/clans/challenges.ts';
import { clanBy } from '../../city/clans/members.ts';
import { everyWithContext, int, reads } from '../../define.ts';

export const clan_challenges = reads({ p_clan: int }, async (call, { p_clan }) => {
  const { id } = await clanBy(call, p_clan);
  return (await challengesFor(call, [id], startOfWeek(call.now)))(id);
});

export const clanBattle = everyWithContext(60, updateBattle);

/** Fishing. The page shows the waiting and the bite. The server draws the fish, and the time until the next cast. */
import { castCooldowns } from '../../../records/leisure/fishing.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { fishingSpots } from '../../content/village/fishing.ts';
import { need, oneOf, type Player, proc, type Reading } from '../../define.ts';
import { activityOf, countActivity } from './activities.ts';
import { drawKey } from './chance.ts';
import { foodOf, moveFood, toolsOf } from './pantry.ts';

const FISHING = 'fishing';

/** The minutes between two casts, and when the player can cast again. */
export async function lineOf(call: Reading, me: Player) {
  const tools = await toolsOf(call, me);
  const { times, at } = await activityOf(call, me, FISHING);
  const { basic, rod_carbon, rod_gold, tiredAfter, tired } = castCooldowns;
  const byRod = tools.includes('rod_gold') ? rod_gold : tools.includes('rod_carbon') ? rod_carbon : basic;
  const cooldown = times < tiredAfter ? byRod : tired;
  return { cooldown, next_cast: at && new Date(at.getTime() + cooldown * 60_000).toISOString() };
}

export const empire_fish = proc(
  { p_spot: oneOf('beach', 'island', 'lake', 'deep') },
  async (call, { p_spot }) => {
    const me = await call.me();
    need(p_spot !== 'deep' || (await toolsOf(call, me)).includes('boat_fish'), 'need_boat');
    const { next_cast } = await lineOf(call, me);
    need(!next_cast || Date.parse(next_cast) <= call.now.getTime(), 'fish_wait');
    await countActivity(call, me, FISHING);
    const { code, icon, name, sell } = foodOf(drawKey<string>(fishingSpots[p_spot]));
    await moveFood(call, me.id, { [code]: 1 });
    await recordAction(call, me, 'catchFish');
    return { code, icon, name, sell };
  },
);

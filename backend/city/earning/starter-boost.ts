/** Newcomers earn twice as much rent for a week, and half more after it while their empire is small. */
import { DAY } from '../../../records/time.ts';
import type { Call, Empire, Player, Reading, Spell } from '../../define.ts';
import { SMALL_EMPIRE, STARTER_DAYS, starterBoost } from '../economy/rent.ts';

export function firstWeekEnds({ created_at }: Player) {
  return new Date(created_at.getTime() + STARTER_DAYS * DAY);
}

/** What rent is multiplied by while it grows. */
export async function boosts(call: Reading, player: Player, { value }: Empire): Promise<Spell[]> {
  const ends = firstWeekEnds(player);
  const boost = (from: Date, worth: number) => ({ from, factor: starterBoost(STARTER_DAYS, worth) });
  const first = { from: new Date(0), factor: starterBoost(0, value) };
  if (value < SMALL_EMPIRE) return [first, boost(ends, value)];
  const outgrown = await call.one<{ at: Date }>`select at from outgrown
    where player = ${player.id} and at > ${ends}`;
  return outgrown ? [first, boost(ends, 0), boost(outgrown.at, value)] : [first, boost(ends, value)];
}

/**
 * Somebody is about to get what may make their empire too large for the boost. Whoever hands it over before coins are paid,
 * or for none, says so first.
 */
export async function noteOutgrown(call: Call, player: string, cost = SMALL_EMPIRE) {
  await call.all`insert into outgrown select id, ${call.now} from players
    where id = ${player} and account is not null
      and (select value from empires where empires.handle = players.handle limit 1)
        between ${SMALL_EMPIRE - cost} and ${SMALL_EMPIRE - 1}
    on conflict (player) do update set at = excluded.at`;
}

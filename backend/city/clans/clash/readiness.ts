import { type ClashClan, challengeRules, clashRules } from '../../../../records/clans/clash.ts';
import { HOUR } from '../../../../records/time.ts';
import type { Call, Reading } from '../../../define.ts';

export interface ReadyClan extends ClashClan {
  is_busy: boolean;
}

/** `is_bot` means that the clan has no real players. */
export function readinessOf(call: Reading, clan: number | null) {
  return call.one<ReadyClan>`select clans.id, tag, name, logo, count(players.id)::int as members,
      count(account) = 0 as is_bot,
      exists(select from clash_sides join clashes on clashes.id = clash
        where clash_sides.clan = clans.id and not is_over) as is_busy
    from clans left join players on clan = clans.id where clans.id = ${clan} group by clans.id`;
}

export function readyClans(call: Reading) {
  return call.all<ClashClan>`select clans.id, tag, name, logo, count(*)::int as members, count(account) = 0 as is_bot
    from clans join players on clan = clans.id
    where clans.id not in (select clan from clash_sides join clashes on clashes.id = clash where not is_over)
    group by clans.id having count(*) >= ${clashRules.need} order by 6, clans.xp desc, clans.id`;
}

/** Challenges from before this time have expired. */
export function oldestOpenChallenge({ now }: Reading) {
  return new Date(now.getTime() - challengeRules.hoursToAnswer * HOUR);
}

export function deleteExpiredChallenges(call: Call) {
  return call.all`delete from clash_challenges where at <= ${oldestOpenChallenge(call)}`;
}

/** Ranks and rewards the clans on Fridays. This runs in batches, as players have to wait for each transaction. */
import { clanLevel, placeExperience } from '../../../records/clans/clan.ts';
import { DAY } from '../../../records/time.ts';
import { dateOf, raceEnds } from '../../../records/week.ts';
import type { Call } from '../../define.ts';
import { recordBadges } from '../players/badges.ts';
import { challengesFor } from './challenges.ts';
import { logForClans } from './news.ts';

const BATCH_SIZE = 50;

interface RankedClan {
  id: number;
  xp: number;
  level: number;
  score: number;
  rank: number;
}

/** Runs once. The members' scores must be up to date. */
export async function rankClans(call: Call, monday: Date) {
  const week = dateOf(monday);
  if (await call.one`select from clan_weeks where week = ${week} limit 1`) return;
  const champions = await call.all<{ player: string }>`select player
    from clan_fighters join clan_weeks using (week, clan) join players on id = player
    where week < ${week} and rank = 1 and account is not null`;
  await recordBadges(
    call,
    champions.map(({ player }) => player),
  );
  await call.all`delete from clan_fighters where week < ${week}`;
  await call.all`insert into clan_weeks (week, clan, score, rank, members, ret_pct)
    select ${week}, id, coalesce(score, 0), row_number() over (order by coalesce(score, 0) desc, created_at, id),
      coalesce(members, 0), coalesce(avg_ret, 0)
    from clans
    left join (select clan, count(*) as members from players group by clan) crowds on crowds.clan = id
    left join page.clan_battles battle on battle.clan = id and week = ${week}
    where created_at < ${raceEnds(monday)}`;
}

/** Rewards the next batch. Returns whether there was one. */
export async function rewardClans(call: Call, monday: Date) {
  const week = dateOf(monday);
  const clans =
    await call.all<RankedClan>`select id, xp, level, score, rank from clan_weeks join clans on id = clan
    where week = ${week} and challenges is null order by rank limit ${BATCH_SIZE}`;
  const challengesOf = await challengesFor(
    call,
    clans.map(({ id }) => id),
    monday,
  );
  const results = clans.map(({ id, xp, level: before, score, rank }) => {
    const challenges = challengesOf(id);
    const mastered = challenges.filter(({ done }) => done);
    const forPlace = score > 0 ? (placeExperience[rank - 1] ?? 0) : 0;
    const gained = mastered.reduce((sum, challenge) => sum + challenge.xp, forPlace);
    const level = gained ? clanLevel(xp + gained) : before;
    const news = [
      ...(gained ? [`The week is over: place ${rank} with ${score} points, +${gained} XP.`] : []),
      ...(level > before ? [`The clan has reached level ${level}.`] : []),
    ];
    const all_clear = mastered.length === challenges.length;
    return { clan: id, challenges: mastered.length, all_clear, xp: xp + gained, level, news };
  });
  await call.all`update clan_weeks set challenges = done.challenges, all_clear = done.all_clear
    from json_to_recordset(${JSON.stringify(results)}) as done (clan bigint, challenges int, all_clear boolean)
    where week = ${week} and clan_weeks.clan = done.clan`;
  await call.all`update clans set xp = done.xp, level = done.level
    from json_to_recordset(${JSON.stringify(results)}) as done (clan bigint, xp bigint, level int)
    where id = clan and clans.xp <> done.xp`;
  await logForClans(
    call,
    results.flatMap(({ clan, news }) => news.map((text) => ({ clan, text }))),
  );
  return clans.length > 0;
}

/** Removed members need a score for a share of the prize, or a leader could add any number of friends. */
export async function bestMembers(call: Call, monday: Date) {
  const week = dateOf(monday);
  // Players who joined within the last day don't get a share.
  const sharing = await call.all<{ player: string }>`select player from clan_fighters
    join players on id = player where week = ${week} and account is not null
      and clan_fighters.clan = (select clan from clan_weeks join clans on id = clan
        where week = ${week} and score > 0 and not is_bot order by rank limit 1)
      and since < ${new Date(raceEnds(monday).getTime() - DAY)} and (score > 0 or not removed)
    order by score desc, ret_pct desc, since, player`;
  return sharing.map(({ player }) => player);
}

/** Deletes clans without members, which were only kept until the end of the battle. */
export function endEmptyClans(call: Call) {
  return call.all`delete from clans where by_player and not exists(select from players where clan = clans.id)`;
}

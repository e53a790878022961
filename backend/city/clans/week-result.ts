/** On Friday the battle ends: clans get their place and their experience. */
import { clanLevel } from '../../../records/clans/clan.ts';
import { DAY } from '../../../records/time.ts';
import { dateOf, raceEnds } from '../../../records/week.ts';
import { placeExperience } from '../../content/clans/clan-challenges.ts';
import type { Call } from '../../define.ts';
import { keepBadges } from '../players/badges.ts';
import { challengesFor } from './challenges.ts';
import { logForClan } from './news.ts';

interface Standing {
  id: number;
  xp: number;
  level: number;
  is_bot: boolean;
  members: number;
  score: number;
  ret_pct: number;
}

/**
 * Closes a battle whose fighters are counted. Answers with the players who may share the clans' part of the pot: those of the best clan, whoever scored most for it
 * first. Who was removed is among them only with a score, or a leader could let any number of friends share.
 */
export async function closeBattle(call: Call, monday: Date) {
  const ends = raceEnds(monday);
  const week = dateOf(monday);
  const champions = await call.all<{ player: string }>`select player
    from clan_fighters join clan_weeks using (week, clan) join players on id = player
    where week < ${week} and rank = 1 and account is not null`;
  await keepBadges(
    call,
    champions.map(({ player }) => player),
  );
  await call.all`delete from clan_fighters where week < ${week}`;
  const clans = await call.all<Standing>`
    select id, xp, level, is_bot, coalesce(members, 0) as members, coalesce(score, 0) as score, coalesce(avg_ret, 0)::float as ret_pct
    from clans
    left join (select clan, count(*)::int as members from players group by clan) crowds on crowds.clan = id
    left join page.clan_battles battle on battle.clan = id and week = ${week}
    where created_at < ${ends} order by 6 desc, created_at, id`;
  await reward(call, clans, monday);
  const best = clans.find(({ score, is_bot }) => score > 0 && !is_bot);
  // Whoever slips into the best clan on the last evening shares from the next week on.
  const sharing = await call.all<{ player: string }>`select player from clan_fighters
    join players on id = player where week = ${week} and clan_fighters.clan = ${best?.id} and account is not null
      and since < ${new Date(ends.getTime() - DAY)} and (score > 0 or not removed)
    order by score desc, ret_pct desc, since, player`;
  // Those that everybody has left were only waiting for this.
  await call.all`delete from clans where by_player and not exists(select from players where clan = clans.id)`;
  return sharing.map(({ player }) => player);
}

/** Notes how the week went, and gives experience for places and challenges. */
async function reward(call: Call, clans: Standing[], monday: Date) {
  const challengesOf = await challengesFor(
    call,
    clans.map(({ id }) => id),
    monday,
  );
  const results = clans.map((clan, index) => {
    const challenges = challengesOf(clan.id);
    const mastered = challenges.filter(({ done }) => done);
    const forPlace = clan.score > 0 ? (placeExperience[index] ?? 0) : 0;
    const gained = mastered.reduce((sum, { xp }) => sum + xp, forPlace);
    return { ...clan, rank: index + 1, mastered: mastered.length, of: challenges.length, gained };
  });
  await call.fill(
    'clan_weeks',
    results.map(({ id, score, rank, members, ret_pct, mastered, of }) => ({
      ...{ week: dateOf(monday), clan: id, score, rank, members, ret_pct },
      ...{ challenges: mastered, all_clear: mastered === of },
    })),
  );
  for (const { id, xp, level: before, rank, score, gained } of results) {
    if (!gained) continue;
    const level = clanLevel(xp + gained);
    await call.all`update clans set xp = ${xp + gained}, level = ${level} where id = ${id}`;
    await logForClan(call, id, `The week is over: place ${rank} with ${score} points, +${gained} XP.`);
    if (level > before) await logForClan(call, id, `The clan has reached level ${level}.`);
  }
}

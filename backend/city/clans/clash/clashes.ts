/** Clashes that are on: who takes part, and how they stand. */
import type { ClashSide } from '../../../../records/clans/clash.ts';
import { DAY, HOUR } from '../../../../records/time.ts';
import { clashRules } from '../../../content/clans/clan-clash.ts';
import type { Call, Player, Reading } from '../../../define.ts';
import { attacksSince } from '../attacks.ts';
import { logForClan } from '../news.ts';
import { type Challenge, forgetWord, tellOfficers, tellPlayers } from './word.ts';

export interface Clash {
  id: number;
  began_at: Date;
  ends_at: Date;
}

export interface Side extends ClashSide {
  clan: number;
}

/** The clash that a clan is in, until its points are counted. */
export function clashOf(call: Reading, clan: number | null) {
  return call.one<Clash>`select clashes.* from clashes join clash_sides on clash = id
    where clan = ${clan} and not is_over`;
}

/** Both clans, the one with more points first. */
export function sidesOf(call: Reading, { id }: Pick<Clash, 'id'>) {
  return call.all<Side>`
    select clash_sides.clan, clash_sides.tag, logo, size, coalesce(scored.pts, 0)::int as pts,
      coalesce(attackers, 0)::int as in
    from clash_sides left join clans on clans.id = clan left join (
      select clan, sum(pts) as pts, count(distinct player) as attackers from clan_attacks
      where fight = 'clash' and place = ${id} group by clan
    ) scored on scored.clan = clash_sides.clan
    where clash = ${id} order by 5 desc, clash_sides.clan`;
}

/** Who fights in a clash has to be in the clan now, and when it began. */
export async function fightsIn(call: Reading, { id }: Clash, player: Player) {
  return Boolean(
    await call.one`select player from clash_fighters
      where clash = ${id} and player = ${player.id} and clan = ${player.clan}`,
  );
}

/** What a player has left of today's attacks, and when the next ones come; days are counted from the clash's beginning. */
export async function attacksLeft(call: Reading, { began_at, ends_at }: Clash, { id }: Player) {
  const days = Math.floor((call.now.getTime() - began_at.getTime()) / DAY);
  const today = new Date(began_at.getTime() + days * DAY);
  const next_at = new Date(today.getTime() + DAY);
  const left = Math.max(0, clashRules.per_day - (await attacksSince(call, id, 'clash', today)));
  return { left, next_at: next_at < ends_at ? next_at : null };
}

/** Sends two clans into a clash, at the word of a player or of the city. Their other challenges fall away. */
export async function beginClash(call: Call, { clan, other }: Challenge, by?: Player) {
  const ends_at = new Date(call.now.getTime() + clashRules.hours * HOUR);
  const clash = await call.one<Clash>`insert into clashes (began_at, ends_at)
    values (${call.now}, ${ends_at}) returning *`;
  // No player fights in two clashes at once, also not for a new clan. Neighbours do: they may have come from another one.
  const fighters = await call.all<{
    player: string;
    clan: number;
  }>`insert into clash_fighters (clash, player, clan)
    select ${clash?.id}, id, clan from players
    where (clan = ${clan} or clan = ${other}) and (is_neighbour or id not in (
      select player from clash_fighters join clashes on clashes.id = clash where not is_over))
    returning player, clan`;
  await call.all`insert into clash_sides (clash, clan, tag, size)
    select ${clash?.id}, id, tag, (select count(*) from clash_fighters where clash = ${clash?.id} and clan = clans.id)
    from clans where id = ${clan} or id = ${other}`;
  const waiting = await call.all<Challenge>`delete from clash_challenges
    where clan in (${clan}, ${other}) or other in (${clan}, ${other}) returning *`;
  const tags = await call.all<{
    id: number;
    tag: string;
  }>`select id, tag from clans where id in (${clan}, ${other})`;
  for (const challenge of [...waiting, { clan, other }]) await forgetWord(call, challenge);
  for (const { id, tag } of tags) {
    const opponent = id === clan ? other : clan;
    await logForClan(call, opponent, `The clash against [${tag}] has begun.`);
    // Whoever has just accepted knows.
    const others = fighters.filter((fighter) => fighter.clan === opponent && fighter.player !== by?.id);
    const text = `⚔️ The clash against [${tag}] has begun: attack for your clan`;
    await tellPlayers(
      call,
      others.map(({ player }) => player),
      { clan, other },
      { text, until: ends_at },
    );
    for (const challenge of waiting)
      if (challenge.other === id && challenge.clan !== clan && challenge.clan !== other) {
        const news = `[${tag}] fights another clan now. Challenge somebody else.`;
        await logForClan(call, challenge.clan, news);
        await tellOfficers(call, challenge.clan, challenge, { text: `⚔️ ${news}` });
      }
  }
}

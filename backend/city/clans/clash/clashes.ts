import { type ClashSide, clashRules } from '../../../../records/clans/clash.ts';
import { DAY, HOUR } from '../../../../records/time.ts';
import type { Call, Player, Reading } from '../../../define.ts';
import { attacksSince } from '../attacks.ts';
import { logForClan } from '../news.ts';
import { type Challenge, notifyOfficers, notifyPlayers, withdrawClashNotices } from './notices.ts';

export interface Clash {
  id: number;
  began_at: Date;
  ends_at: Date;
}

export interface Side extends ClashSide {
  clan: number;
}

/** The clan's clash until its result is in. */
export function clashOf(call: Reading, clan: number | null) {
  return call.one<Clash>`select clashes.* from clashes join clash_sides on clash = id
    where clan = ${clan} and not is_over`;
}

/** Both clans, the leading one first. */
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

/** Members must have been in the clan when the clash began, and still be there. */
export async function fightsIn(call: Reading, { id }: Clash, player: Player) {
  return Boolean(
    await call.one`select player from clash_fighters
      where clash = ${id} and player = ${player.id} and clan = ${player.clan}`,
  );
}

/** New attacks come every 24 hours from the beginning of the clash. */
export async function attacksLeft(call: Reading, { began_at, ends_at }: Clash, { id }: Player) {
  const days = Math.floor((call.now.getTime() - began_at.getTime()) / DAY);
  const today = new Date(began_at.getTime() + days * DAY);
  const next_at = new Date(today.getTime() + DAY);
  const left = Math.max(0, clashRules.per_day - (await attacksSince(call, id, 'clash', today)));
  return { left, next_at: next_at < ends_at ? next_at : null };
}

/** Also ends all other challenges of both clans. */
export async function beginClash(call: Call, { clan, other }: Challenge, by?: Player) {
  const ends_at = new Date(call.now.getTime() + clashRules.hours * HOUR);
  const clash = await call.one<Clash>`insert into clashes (began_at, ends_at)
    values (${call.now}, ${ends_at}) returning *`;
  // Players can't fight in two clashes at once, even after changing clans. AI players can, as the city moves them.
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
  for (const challenge of [...waiting, { clan, other }]) await withdrawClashNotices(call, challenge);
  for (const { id, tag } of tags) {
    const opponent = id === clan ? other : clan;
    await logForClan(call, opponent, `The clash against [${tag}] has begun.`);
    // The player who has accepted knows already.
    const others = fighters.filter((fighter) => fighter.clan === opponent && fighter.player !== by?.id);
    const text = `⚔️ The clash against [${tag}] has begun: attack for your clan`;
    await notifyPlayers(
      call,
      others.map(({ player }) => player),
      { clan, other },
      { text, until: ends_at },
    );
    for (const challenge of waiting)
      if (challenge.other === id && challenge.clan !== clan && challenge.clan !== other) {
        const news = `[${tag}] fights another clan now. Challenge somebody else.`;
        await logForClan(call, challenge.clan, news);
        await notifyOfficers(call, challenge.clan, challenge, { text: `⚔️ ${news}` });
      }
  }
}

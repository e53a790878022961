import type { Call } from '../../define.ts';

const XP = 25;

/**
 * Notes which badges players have earned. Each brings experience points once, and is theirs from then on, whatever becomes
 * of what they earned it with: whoever takes that away calls this before.
 */
export function keepBadges(call: Call, players: string[]) {
  return call.all`with keys as materialized (
      select id, handle_key from players where id = any(${players})
    ), earned as (
      select id, code from keys join page.korl_badges using (handle_key)
      union all select id, code from keys join page.korl_badges_v6 using (handle_key)
      union all select id, code from keys join page.korl_badges_v8 using (handle_key)
    ), given as (
      insert into experience (player, source, occasion, xp) select id, 'badge', code, ${XP} from earned
      on conflict do nothing returning player, xp
    )
    update players set xp = players.xp + given.xp
    from (select player, sum(xp) as xp from given group by player) given where players.id = given.player`;
}

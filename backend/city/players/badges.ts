import { XP } from '../../../records/players/experience.ts';
import type { Call } from '../../define.ts';

/** Records earned badges for good. Call this before taking away something that badges depend on. */
export function recordBadges(call: Call, players: string[]) {
  return call.all`with keys as materialized (
      select id, handle_key from players where id = any(${players})
    ), earned as (
      -- Joined outside, a view would be read for everybody.
      select id, code from keys cross join lateral (
        select code from page.korl_badges where handle_key = keys.handle_key
        union all select code from page.korl_badges_v6 where handle_key = keys.handle_key
        union all select code from page.korl_badges_v8 where handle_key = keys.handle_key
      ) its
    ), given as (
      insert into experience (player, source, occasion, xp) select id, 'badge', code, ${XP.badge} from earned
      on conflict do nothing returning player, xp
    )
    update players set xp = players.xp + given.xp
    from (select player, sum(xp) as xp from given group by player) given where players.id = given.player`;
}

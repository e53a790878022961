import { type Call, everyRound } from '../../define.ts';
import { inSteps } from './desk/steps.ts';

const XP = 25;

/** Every badge that traders earn brings experience points, once. */
export const badgeXp = everyRound(600, async (errand) => {
  if (!errand.settings.vobbleOff) await inSteps(errand, traders, payBadges);
});

function traders(call: Call, after: string, count: number) {
  return call.all<{ player: string }>`select id as player from players
    where id > ${after} and not is_bot
      and (account is not null or exists (select from desk_accounts where player = players.id))
    order by id limit ${count}`;
}

function payBadges(call: Call, players: string[]) {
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

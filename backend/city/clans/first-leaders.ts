import { once } from '../../define.ts';

/** In the clans of neighbours, whoever was in the city first leads. */
export const firstLeaders = once(async (call) => {
  await call.all`update players set clan_since = greatest(players.created_at, clans.created_at)
    from clans where clans.id = clan`;
  await call.all`update players set clan_role = 'leader' where id in (
    select distinct on (clan) id from players where clan is not null order by clan, created_at, id)`;
});

import { once } from '../../define.ts';

/** In clans of AI players, the one who has been in the city longest leads. */
export const firstLeaders = once(async (call) => {
  await call.all`update players set clan_since = greatest(players.created_at, clans.created_at)
    from clans where clans.id = clan`;
  await call.all`update players set clan_role = 'leader' where id in (
    select distinct on (clan) id from players where clan is not null order by clan, created_at, id)`;
});

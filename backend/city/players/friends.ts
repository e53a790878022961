import { recordPart } from '../../define.ts';

/** Pages never show more at once. */
const MAX_FRIENDS = 50;
/** A player can be invited both to the game and to the wallet. */
const WAYS = 2;

export const friends = recordPart(async (call, { id }) => {
  const rows = await call.all<{ handle: string }>`select handle from players join (
      select inviter as id, true as is_invited, at from invited_players where player = ${id}
      union all
      (select player, true, at from invited_players where inviter = ${id} order by at desc limit ${WAYS * MAX_FRIENDS})
      union all
      (select player, false, accepted_at from follows where followed = ${id} and accepted_at <= ${call.now}
        order by accepted_at desc limit ${MAX_FRIENDS})
    ) known using (id) group by handle order by bool_or(is_invited) desc, max(at) desc limit ${MAX_FRIENDS}`;
  return { perks: { friends: rows.map(({ handle }) => handle) } };
});

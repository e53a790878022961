import { type Player, type Reading, recordPart } from '../../define.ts';

export const invites = recordPart(async (call, { id, created_at }) => {
  const row = await call.one<{ ref_by: string | null; invited: number }>`select
    (select handle from invited_players join players on players.id = inviter
      where player = ${id} and way = 'game') as ref_by,
    (select count(*) from invited_players where inviter = ${id} and way = 'game') as invited`;
  return { perks: { ...row, joined_at: created_at.toISOString() } };
});

type Id = Pick<Player, 'id'>;

/** Whether a player came through this link, even by way of others. Players can't be paid for inviting each other. */
export async function wasInvitedBy(call: Reading, { id }: Id, inviter: Id, origin: 'game' | 'wallet') {
  const found = await call.one`with recursive inviters (id) as (
      select inviter from invited_players where player = ${id} and way = ${origin}
      union select inviter from inviters join invited_players on player = id where way = ${origin}
    ) select id from inviters where id = ${inviter.id}`;
  return Boolean(found);
}

import { recordPart } from '../../define.ts';

/** Who invited a player, and how many the player has invited. */
export const invites = recordPart(async (call, { id, created_at }) => {
  const known = await call.one<{ ref_by: string | null; invited: number }>`select
    (select handle from invited_players join players on players.id = inviter
      where player = ${id} and way = 'game') as ref_by,
    (select count(*) from invited_players where inviter = ${id} and way = 'game') as invited`;
  return { perks: { ...known, joined_at: created_at.toISOString() } };
});

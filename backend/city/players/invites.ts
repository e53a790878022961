import type { Perks } from '../../../records/wallet/holdings.ts';
import type { Player, Reading } from '../../define.ts';

/** Who invited a player, and how many the player has invited. */
export async function invitesOf(
  call: Reading,
  { id, created_at }: Player,
): Promise<Pick<Perks, 'joined_at' | 'ref_by' | 'invited'>> {
  const invites = await call.one<{ ref_by: string | null; invited: number }>`select
    (select handle from invited_players join players on players.id = inviter where player = ${id}) as ref_by,
    (select count(*) from invited_players where inviter = ${id}) as invited`;
  return { ...invites, joined_at: created_at.toISOString() };
}

import type { Call } from '../define.ts';

/** Withdraws notices about something that is over. Delivered ones stay in the player's list, but leave Home. */
export async function withdrawNotices(call: Call, about: string, player: string | null = null) {
  await call.all`delete from notices
    where about = ${about} and not told and (${player}::text is null or player = ${player})`;
  await call.all`update notices set is_over = true
    where about = ${about} and told and not is_over and (${player}::text is null or player = ${player})`;
}

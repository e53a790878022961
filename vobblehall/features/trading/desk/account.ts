import type { DeskAccount } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';

/** What is known of the player's own desk; without an account nothing was traded yet. */
export const D = { acct: null as DeskAccount | null };

/** A player's account at the desk, if they ever traded. */
export async function accountOf(name: string) {
  const key = encodeURIComponent(name.toLowerCase());
  const [account] = await get<DeskAccount[]>(`desk_leaders?select=*&handle_key=eq.${key}`);
  return account ?? null;
}

/** Reads the player's own account afresh. What can't be read stays as it was. */
export async function readDesk() {
  const name = handle();
  const account = name ? await accountOf(name).catch(() => D.acct) : null;
  if (name === handle()) D.acct = account;
}

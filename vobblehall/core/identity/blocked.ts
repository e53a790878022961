import { rpc } from '../backend.ts';
import { verified } from '../player.ts';

/** The names of players whom this player has blocked. */
export async function blockedPlayers(): Promise<string[]> {
  return verified() ? rpc('empire_blocked').catch(() => []) : [];
}

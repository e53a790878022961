import { rpc } from '../backend.ts';
import { verified } from '../player.ts';

/** The names of those from whom the player wants to read nothing. */
export async function blockedOnes(): Promise<string[]> {
  return verified() ? rpc('empire_blocked').catch(() => []) : [];
}

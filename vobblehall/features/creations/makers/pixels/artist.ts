import type { DrawnPixels } from '../../../../../records/creations/art.ts';
import { rpc } from '../../../../core/backend.ts';
import { verified } from '../../../../core/player.ts';
import { hdr } from '../../../../core/token.ts';
import { askEdge } from '../../../../shared/edge.ts';

/** How many pictures the artist still draws for the player today, and on each day; every painter shows it. */
export const AIA: { left: number | null; max: number | null } = { left: null, max: null };

export async function aiMe() {
  const told = verified() ? await rpc('empire_ai_me').catch(() => null) : null;
  if (told) Object.assign(AIA, told);
  return told;
}

/** Has a picture drawn from a few words. A refusal's message is its code. */
export async function aiDraw(prompt: string, size: number): Promise<DrawnPixels> {
  const headers = await hdr();
  if (!headers.Authorization) throw new Error('sign_in');
  return askEdge('zezo-ai', { prompt, size }, headers);
}

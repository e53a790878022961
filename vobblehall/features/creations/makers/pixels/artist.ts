import type { DrawnPixels } from '../../../../../records/creations/art.ts';
import { rpc } from '../../../../core/backend.ts';
import { verified } from '../../../../core/player.ts';
import { hdr } from '../../../../core/token.ts';
import { SB } from '../../../../shared/address.ts';
import { reach } from '../../../../shared/reach.ts';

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
  const answer = await reach(`${SB}/functions/v1/zezo-ai`, {
    method: 'POST',
    headers,
    body: JSON.stringify({ prompt, size }),
  });
  const result = await answer.json().catch(() => null);
  if (!answer.ok || !result || result.error) throw new Error(result?.error ?? 'ai_failed');
  return result;
}

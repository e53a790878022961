import type { DrawnPixels } from '../../../../../records/creations/art.ts';
import { rpc } from '../../../../core/backend.ts';
import { verified } from '../../../../core/player.ts';
import { hdr } from '../../../../core/token.ts';
import { callEdgeFunction } from '../../../../shared/edge.ts';

/** The number of drawings that are left today, and the daily limit. All makers show them. */
export const AIA: { left: number | null; max: number | null } = { left: null, max: null };

export async function aiMe() {
  const quota = verified() ? await rpc('empire_ai_me').catch(() => null) : null;
  if (quota) Object.assign(AIA, quota);
  return quota;
}

/** Requests a drawing. Rejects with an error whose message is the code. */
export async function aiDraw(prompt: string, size: number): Promise<DrawnPixels> {
  const headers = await hdr();
  if (!headers.Authorization) throw new Error('sign_in');
  return callEdgeFunction('zezo-ai', { prompt, size }, headers);
}

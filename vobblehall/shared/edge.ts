import { KEY, SB } from './address.ts';
import { fetchWithTimeout } from './fetch-with-timeout.ts';

/** Calls an edge function. `identity` has the player's headers; guests need none. Throws the server's error code. */
export async function callEdgeFunction<Answer>(
  name: string,
  body: object,
  identity: Record<string, string> = {},
): Promise<Answer> {
  const headers = { apikey: KEY, 'Content-Type': 'application/json', ...identity };
  const request = { method: 'POST', headers, body: JSON.stringify(body) };
  const answer = await fetchWithTimeout(`${SB}/functions/v1/${name}`, request);
  const result = await answer.json();
  if (!answer.ok) throw new Error(result.error ?? 'failed');
  return result;
}

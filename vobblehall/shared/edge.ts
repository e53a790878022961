import { KEY, SB } from './address.ts';
import { fetchWithTimeout } from './fetch-with-timeout.ts';

/** Asks one of the city's edge functions, as a guest, or as whoever `who` names. What it refuses is an error with its code. */
export async function askEdge<Answer>(
  name: string,
  body: object,
  who: Record<string, string> = {},
): Promise<Answer> {
  const headers = { apikey: KEY, 'Content-Type': 'application/json', ...who };
  const request = { method: 'POST', headers, body: JSON.stringify(body) };
  const answer = await fetchWithTimeout(`${SB}/functions/v1/${name}`, request);
  const told = await answer.json();
  if (!answer.ok) throw new Error(told.error ?? 'failed');
  return told;
}

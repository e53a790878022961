import { KEY, SB } from './address.ts';
import { reach } from './reach.ts';

const AS_GUEST = { apikey: KEY, 'Content-Type': 'application/json' };

/** Asks one of the city's edge functions, as whoever the headers name. What it refuses is an error with its code. */
export async function askEdge<Answer>(
  name: string,
  body: object,
  headers: Record<string, string> = AS_GUEST,
): Promise<Answer> {
  const request = { method: 'POST', headers, body: JSON.stringify(body) };
  const answer = await reach(`${SB}/functions/v1/${name}`, request);
  const told = await answer.json();
  if (!answer.ok) throw new Error(told.error ?? 'failed');
  return told;
}

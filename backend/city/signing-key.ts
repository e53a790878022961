import { randomBytes } from 'node:crypto';
import type { Call } from '../define.ts';

/** The city's own key, created on first use. */
export async function signingKey(call: Call) {
  const existing = await call.one<{ key: string }>`select key from signing_key`;
  if (existing) return existing.key;
  const created = randomBytes(32).toString('base64url');
  await call.all`insert into signing_key (key) values (${created})`;
  return created;
}

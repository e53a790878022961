import { get } from '../backend.ts';

/** Milliseconds until a retry. */
const RETRY_DELAY_MS = 30_000;

/** The names of the AI traders, in lower case. */
export const BOTS = new Set<string>();

export async function loadBots() {
  const rows = await get<{ handle_key: string }[]>('korl_bot_list?select=handle_key').catch(() => null);
  if (!rows) return void setTimeout(loadBots, RETRY_DELAY_MS);
  for (const row of rows) BOTS.add(row.handle_key);
}

export function isBot(handle: string | null | undefined) {
  return BOTS.has(handle?.toLowerCase() ?? '');
}

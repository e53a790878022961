import { call, read, signedIn } from '../corner/calls.ts';

interface Member {
  /** The level in the Zera Rizo, or 0. */
  level: number;
  clan?: Clan | undefined;
}

export interface Clan {
  clan_id: number;
  tag: string;
}

/** Cached data about those who write, by their names in lower case. */
const members = new Map<string, Member>();
let askedAt = 0;

/** In the chat, the names of the city's own people have no @, unlike in the views. */
export function keyOf(handle: string) {
  return handle.toLowerCase().replace(/^(?!@)/, '@');
}

export function member(handle: string): Member {
  return members.get(keyOf(handle)) ?? { level: 0 };
}

/** Loads new names immediately, and all of them again after a minute. Returns whether it has sent a request. */
export async function loadMembers(handles: string[]) {
  const fresh = new Set(handles.map(keyOf).filter((key) => !members.has(key)));
  if (!fresh.size && Date.now() - askedAt < 60_000) return false;
  askedAt = Date.now();
  const keys = fresh.size ? [...fresh] : [...members.keys()];
  if (!keys.length) return false;
  const among = `handle_key=in.${encodeURIComponent(`("${keys.join('","')}")`)}`;
  const [levels, clans] = await Promise.all([
    read<{ handle_key: string; level: number }>(`pass_board?select=handle_key,level&${among}`).catch(
      () => [],
    ),
    read<Clan & { handle_key: string }>(`clan_tags?select=handle_key,clan_id,tag&${among}`).catch(() => []),
  ]);
  for (const key of keys) {
    const level = levels.find(({ handle_key }) => handle_key === key)?.level ?? 0;
    members.set(key, { level, clan: clans.find(({ handle_key }) => handle_key === key) });
  }
  return true;
}

let blocked = new Set<string>();
let lastBlocksRead = { at: 0, done: Promise.resolve() };

/** Loads the blocked players, at most once a minute, unless another player has signed in. */
export function loadBlocked(isOther = false) {
  if (isOther || Date.now() - lastBlocksRead.at > 60_000)
    lastBlocksRead = { at: Date.now(), done: readBlocks() };
  return lastBlocksRead.done;
}

async function readBlocks() {
  try {
    // After a phone has slept, the access token must be renewed first.
    await globalThis.korlToken?.();
    const handles = signedIn() ? await call<string[]>('empire_blocked', {}) : [];
    blocked = new Set(handles.map(keyOf));
  } catch {
    // The previous list stays.
  }
}

export function isBlocked({ handle }: { handle: string }) {
  return blocked.has(keyOf(handle));
}

import { call, read, signedIn } from '../corner/calls.ts';

interface Member {
  /** On the ladder of the Zera Rizo; 0 for whoever isn't on it. */
  level: number;
  clan?: Clan | undefined;
}

export interface Clan {
  clan_id: number;
  /** Its short name. */
  tag: string;
}

/** What is known about those who write, by their names in lower case. */
const herd = new Map<string, Member>();
let askedAt = 0;

/** The city's own neighbours write without an at sign, but have one like everybody else. */
export function keyOf(handle: string) {
  return handle.toLowerCase().replace(/^(?!@)/, '@');
}

export function member(handle: string): Member {
  return herd.get(keyOf(handle)) ?? { level: 0 };
}

/** Asks about new names at once, and about everybody again after a minute; tells whether it did. */
export async function getToKnow(handles: string[]) {
  const fresh = new Set(handles.map(keyOf).filter((key) => !herd.has(key)));
  if (!fresh.size && Date.now() - askedAt < 60_000) return false;
  askedAt = Date.now();
  const keys = fresh.size ? [...fresh] : [...herd.keys()];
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
    herd.set(key, { level, clan: clans.find(({ handle_key }) => handle_key === key) });
  }
  return true;
}

let blocked = new Set<string>();
let heeded = { at: 0, done: Promise.resolve() };

/** Knows whom the player has blocked: asked once a minute at most, and when somebody else has signed in. */
export function heedBlocks(isOther = false) {
  if (isOther || Date.now() - heeded.at > 60_000) heeded = { at: Date.now(), done: readBlocks() };
  return heeded.done;
}

async function readBlocks() {
  try {
    // On a phone that has slept, the sign-in has run out. It only counts once it is renewed.
    await globalThis.korlToken?.();
    const handles = signedIn() ? await call<string[]>('empire_blocked', {}) : [];
    blocked = new Set(handles.map(keyOf));
  } catch {
    // Whom the player had blocked before stays unheard.
  }
}

export function isBlocked({ handle }: { handle: string }) {
  return blocked.has(keyOf(handle));
}

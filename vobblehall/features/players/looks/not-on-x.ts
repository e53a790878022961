import { aiPlayers } from '../../../core/ai-players.ts';
import { get } from '../../../core/backend.ts';

/** Collects names for this many milliseconds, and asks for them in one request. */
const BATCH_DELAY_MS = 50;

/** Handles in lower case. */
const requested = new Set<string>();
const withoutAccount = new Set<string>();
let names: string[] = [];

/** Whether a player is known to have no picture on X. Calls `onAnswer` when the answer arrives. */
export function isNotOnX(handle: string, onAnswer: () => void) {
  const name = handle.toLowerCase();
  if (!requested.has(name)) {
    if (!names.length) setTimeout(() => ask().then(onAnswer, () => {}), BATCH_DELAY_MS);
    requested.add(name);
    names.push(name);
  }
  return withoutAccount.has(name);
}

async function ask() {
  const handles = names;
  names = [];
  try {
    const among = `handle_key=in.(${handles.map(encodeURIComponent)})`;
    const [rows, neighbours] = await Promise.all([
      get<{ handle_key: string }[]>(`profiles?select=handle_key&on_x=is.false&${among}`),
      aiPlayers(),
    ]);
    const others = handles.filter((name) => neighbours.has(name));
    for (const name of [...rows.map((row) => row.handle_key), ...others]) withoutAccount.add(name);
  } catch (failure) {
    // The next call asks for them again.
    for (const name of handles) requested.delete(name);
    throw failure;
  }
}

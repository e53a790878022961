import { get } from '../../../core/backend.ts';
import { residents } from '../../../core/residents.ts';

/** So long names are gathered before they are asked about together, in milliseconds. */
const SOON = 50;

/** By their names in lower case. */
const asked = new Set<string>();
const without = new Set<string>();
let names: string[] = [];

/** Whether it is known of a player that nobody finds their picture on X. `told` hears when more is known. */
export function isNotOnX(handle: string, told: () => void) {
  const name = handle.toLowerCase();
  if (!asked.has(name)) {
    if (!names.length) setTimeout(() => ask().then(told, () => {}), SOON);
    asked.add(name);
    names.push(name);
  }
  return without.has(name);
}

async function ask() {
  const wanted = names;
  names = [];
  try {
    const among = `handle_key=in.(${wanted.map(encodeURIComponent)})`;
    const [rows, neighbours] = await Promise.all([
      get<{ handle_key: string }[]>(`profiles?select=handle_key&on_x=is.false&${among}`),
      residents(),
    ]);
    const others = wanted.filter((name) => neighbours.has(name));
    for (const name of [...rows.map((row) => row.handle_key), ...others]) without.add(name);
  } catch (failure) {
    // Whoever is shown again is asked about again.
    for (const name of wanted) asked.delete(name);
    throw failure;
  }
}

export interface Happening {
  icon: string;
  title: string;
  /** Called every second, so that it may contain a countdown. */
  line(): string;
  /** When it ends or begins, in milliseconds: of what has no place of its own, the next one stands first. */
  at?: number | undefined;
  go?: { text: string; press(): void } | undefined;
}

/**
 * Features add events here: `happenings.season = async () => [{ … }]`. A failure only hides the feature's own events.
 */
export const happenings: Record<string, () => Happening[] | Promise<Happening[]>> = {};

/** What players look for stands where it always does. */
const FIRST = ['clash', 'season', 'prizes', 'pot', 'auctions'];

/** All of them: first those with a place of their own, then the others in the order of time. */
export async function currentEvents() {
  const others = Object.keys(happenings).filter((key) => !FIRST.includes(key));
  const [placed, rest] = await Promise.all([tell(FIRST), tell(others)]);
  return [...placed, ...rest.sort((one, other) => (one.at ?? Infinity) - (other.at ?? Infinity) || 0)];
}

async function tell(keys: string[]) {
  const told = await Promise.allSettled(keys.map(async (key) => happenings[key]?.() ?? []));
  return told.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
}

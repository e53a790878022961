/** One line of What's on. */
export interface Happening {
  icon: string;
  title: string;
  /** What is said about it; asked again every second, so that it may count down. */
  line(): string;
  /** When it ends or begins, in milliseconds: of what has no place of its own, the next one stands first. */
  at?: number | undefined;
  go?: { text: string; press(): void } | undefined;
}

/**
 * What goes on in the city, each told by its feature: `happenings.season = async () => [{ … }]`. They are asked whenever
 * What's on is opened, all at once, and one that fails is left out.
 */
export const happenings: Record<string, () => Happening[] | Promise<Happening[]>> = {};

/** What players look for stands where it always does. */
const FIRST = ['clash', 'season', 'prizes', 'pot', 'auctions'];

/** All of them: first those with a place of their own, then the others in the order of time. */
export async function whatGoesOn() {
  const others = Object.keys(happenings).filter((key) => !FIRST.includes(key));
  const [placed, rest] = await Promise.all([tell(FIRST), tell(others)]);
  return [...placed, ...rest.sort((one, other) => (one.at ?? Infinity) - (other.at ?? Infinity) || 0)];
}

async function tell(keys: string[]) {
  const told = await Promise.allSettled(keys.map(async (key) => happenings[key]?.() ?? []));
  return told.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
}

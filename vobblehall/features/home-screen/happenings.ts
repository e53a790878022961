export interface CityEvent {
  icon: string;
  title: string;
  /** Called every second, so that it may contain a countdown. */
  line(): string;
  /** When it begins or ends, in milliseconds. Events that aren't in `PINNED` are sorted by this. */
  at?: number | undefined;
  go?: { text: string; press(): void } | undefined;
}

/**
 * Features add events here: `eventSources.season = async () => [{ … }]`. A failure only hides the feature's own events.
 */
export const eventSources: Record<string, () => CityEvent[] | Promise<CityEvent[]>> = {};

/** Events that always come first, in this order, so that players find them. */
const PINNED = ['clash', 'season', 'prizes', 'pot', 'auctions'];

/** All events: first those in `PINNED`, then the others by time. */
export async function currentEvents() {
  const others = Object.keys(eventSources).filter((key) => !PINNED.includes(key));
  const [placed, rest] = await Promise.all([loadEvents(PINNED), loadEvents(others)]);
  return [...placed, ...rest.sort((one, other) => (one.at ?? Infinity) - (other.at ?? Infinity) || 0)];
}

async function loadEvents(keys: string[]) {
  const results = await Promise.allSettled(keys.map(async (key) => eventSources[key]?.() ?? []));
  return results.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
}

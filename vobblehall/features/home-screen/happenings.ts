export interface Happening {
  icon: string;
  title: string;
  /** Called every second, so that it may contain a countdown. */
  line(): string;
  /** When it starts or ends, in milliseconds. Sorts the entries; those without a time come last. */
  at?: number | undefined;
  go?: { text: string; press(): void } | undefined;
}

/**
 * Features add events here: `happenings.season = async () => [{ … }]`. A failure only hides the feature's own events.
 */
export const happenings: Record<string, () => Happening[] | Promise<Happening[]>> = {};

export async function whatGoesOn() {
  const told = await Promise.allSettled(Object.values(happenings).map(async (ask) => ask()));
  const all = told.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
  return all.sort((one, other) => (one.at ?? Infinity) - (other.at ?? Infinity) || 0);
}

/** One line of What's on. */
export interface Happening {
  icon: string;
  title: string;
  /** What is said about it; asked again every second, so that it may count down. */
  line(): string;
  /** When it ends or begins, in milliseconds: what comes next stands first, and what has no time last. */
  at?: number | undefined;
  go?: { text: string; press(): void } | undefined;
}

/**
 * What goes on in the city, each told by its feature: `happenings.season = async () => [{ … }]`. They are asked whenever
 * What's on is opened, all at once, and one that fails is left out.
 */
export const happenings: Record<string, () => Happening[] | Promise<Happening[]>> = {};

/** All of them, in the order of time. */
export async function whatGoesOn() {
  const told = await Promise.allSettled(Object.values(happenings).map(async (ask) => ask()));
  const all = told.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
  return all.sort((one, other) => (one.at ?? Infinity) - (other.at ?? Infinity) || 0);
}

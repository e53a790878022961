/** Logs an outage once, however many calls fail, and its end. */
const gone = new Set<string>();
/** Errors that a logged outage has caused. */
const told = new WeakSet<object>();

export function noteOutage(what: string, error: unknown) {
  if (error === Object(error)) told.add(error as object);
  if (gone.has(what)) return;
  gone.add(what);
  const [reason] = (error instanceof Error ? error.message : String(error)).split('\n');
  console.error(`${what} is away: ${reason}`);
}

export function noteRecovery(what: string) {
  if (gone.delete(what)) console.error(`${what} is back.`);
}

export function isTold(error: unknown): boolean {
  return error === Object(error) && (told.has(error as object) || isTold((error as Error).cause));
}

/** Awaits an external service, and reports its outages. `isGone` tells outages from other errors. */
export async function hearFrom<T>(
  what: string,
  answer: Promise<T>,
  isGone: (error: unknown) => boolean = () => true,
) {
  try {
    const heard = await answer;
    noteRecovery(what);
    return heard;
  } catch (error) {
    if (isGone(error)) noteOutage(what, error);
    else noteRecovery(what);
    throw error;
  }
}

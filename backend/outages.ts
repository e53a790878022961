/** Logs an outage once, however many calls fail, and its end. */
const down = new Set<string>();
/** Errors that a logged outage has caused. */
const causedErrors = new WeakSet<object>();

export function reportOutage(what: string, error: unknown) {
  if (error === Object(error)) causedErrors.add(error as object);
  if (down.has(what)) return;
  down.add(what);
  const [reason] = (error instanceof Error ? error.message : String(error)).split('\n');
  console.error(`${what} is away: ${reason}`);
}

export function reportRecovery(what: string) {
  if (down.delete(what)) console.error(`${what} is back.`);
}

export function isReported(error: unknown): boolean {
  return error === Object(error) && (causedErrors.has(error as object) || isReported((error as Error).cause));
}

/** Awaits an external service, and reports its outages. `isGone` tells outages from other errors. */
export async function awaitService<T>(
  what: string,
  answer: Promise<T>,
  isGone: (error: unknown) => boolean = () => true,
) {
  try {
    const heard = await answer;
    reportRecovery(what);
    return heard;
  } catch (error) {
    if (isGone(error)) reportOutage(what, error);
    else reportRecovery(what);
    throw error;
  }
}

/** Logs an outage once, however many calls fail, and its end. */
const down = new Set<string>();
/** Errors that a logged outage has caused. */
const causedErrors = new WeakSet<object>();

export function reportOutage(service: string, error: unknown) {
  if (error === Object(error)) causedErrors.add(error as object);
  if (down.has(service)) return;
  down.add(service);
  const [reason] = (error instanceof Error ? error.message : String(error)).split('\n');
  console.error(`${service} is unavailable: ${reason}`);
}

export function reportRecovery(service: string) {
  if (down.delete(service)) console.error(`${service} is available again.`);
}

export function isReported(error: unknown): boolean {
  return error === Object(error) && (causedErrors.has(error as object) || isReported((error as Error).cause));
}

/** Awaits an external service, and reports its outages. `isOutage` tells outages from other errors. */
export async function awaitService<T>(
  service: string,
  answer: Promise<T>,
  isOutage: (error: unknown) => boolean = () => true,
) {
  try {
    const result = await answer;
    reportRecovery(service);
    return result;
  } catch (error) {
    if (isOutage(error)) reportOutage(service, error);
    else reportRecovery(service);
    throw error;
  }
}

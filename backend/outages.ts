/** Tells the operator once that something is away, whatever fails meanwhile, and once that it is back. */
const gone = new Set<string>();
/** The errors that came of it. */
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

/** Whether an error comes of something that the operator knows to be away. */
export function isTold(error: unknown): boolean {
  return error === Object(error) && (told.has(error as object) || isTold((error as Error).cause));
}

/** What another service answers. Unless `isGone` says otherwise, it is away when that fails. */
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

import type { Call, Errand, Job, Round } from './define.ts';
import type { Store } from './store.ts';

/** Clocks of servers differ by less. */
const MINUTE = 60_000;

/**
 * Does a job if it is due. When it was last done is kept with the city, so a restart neither hurries nor
 * delays it, and of several servers one does it.
 */
export async function doWhenDue(call: Call, name: string, { seconds, run }: Job) {
  const due = new Date(call.now.getTime() - seconds * 1000);
  // What was done after now was done by a clock that ran ahead. A job that rests is done at infinity.
  const ahead = new Date(call.now.getTime() + MINUTE);
  const turn = await call.one`insert into jobs values (${name}, ${call.now})
    on conflict (name) do update set done_at = excluded.done_at
    where jobs.done_at <= ${due} or jobs.done_at > ${ahead} and isfinite(jobs.done_at) returning name`;
  if (turn) await run(call);
  return Boolean(turn);
}

/** Does what asks other services if it is due; what fails waits for its next turn. */
async function goWhenDue(store: Store, name: string, { seconds, go }: Round, errand: Errand) {
  const turn = { seconds, run: async () => {} };
  if (await store.atomic((call) => doWhenDue(call, name, turn))) await go(errand);
}

/** Lets the city do what it does by itself. */
export function startClockwork(store: Store, jobs: Record<string, Job | Round>, errand: Errand) {
  const timers = Object.entries(jobs).map(([name, job]) => {
    const failed = (error: Error) => console.error(`The city's job ${name} failed:`, error.stack);
    const look = () =>
      ('go' in job
        ? goWhenDue(store, name, job, errand)
        : store.atomic((call) => doWhenDue(call, name, job))
      ).catch(failed);
    return setInterval(look, Math.min(job.seconds, 60) * 1000);
  });
  return () => timers.forEach(clearInterval);
}

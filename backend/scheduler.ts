import { setTimeout as pause } from 'node:timers/promises';
import { MINUTE } from '../records/time.ts';
import { standstill } from './city/standstills.ts';
import { limitConcurrency } from './database/concurrency.ts';
import { logError } from './database/unavailable.ts';
import type { Call, ContextJob, Job, ServerContext } from './define.ts';
import type { Store } from './store.ts';

const MAX_CLOCK_SKEW_MS = MINUTE;

/** The timer's interval: how often a job is checked, even if it is rarely due. */
function periodOf({ seconds }: Pick<Job, 'seconds'>) {
  return Math.min(1000 * seconds, MINUTE);
}

/**
 * Runs a job if it is due. The database stores its last run, so that restarts don't change the schedule and only one of
 * several servers runs it.
 */
export async function runIfDue(call: Call, name: string, job: Job) {
  // The last run may have started late. Without a tolerance, the timer would then skip a run. At half a period or more,
  // several servers would take turns and run the job too often.
  const tolerance = periodOf(job) / 4;
  const due = new Date(call.now.getTime() - job.seconds * 1000 + tolerance);
  // A run in the future comes from a wrong clock, and doesn't count. Paused jobs are set to infinity.
  const ahead = new Date(call.now.getTime() + MAX_CLOCK_SKEW_MS);
  const claimed = await call.one`insert into jobs values (${name}, ${call.now})
    on conflict (name) do update set done_at = excluded.done_at
    where jobs.done_at <= ${due} or jobs.done_at > ${ahead} and isfinite(jobs.done_at) returning name`;
  if (claimed) await job.run(call);
  return Boolean(claimed);
}

/**
 * Runs a job that calls other services, if it is due. After a failure it waits for its next turn. Long runs keep
 * renewing their entry, so that no other server starts the job meanwhile.
 */
async function runWithContextIfDue(
  store: Pick<Store, 'atomic'>,
  name: string,
  { seconds, runWithContext }: ContextJob,
  context: ServerContext,
) {
  const timer = { seconds, run: async () => {} };
  if (!(await store.atomic((call) => runIfDue(call, name, timer)))) return;
  const renew = () =>
    store.atomic((call) => call.one`update jobs set done_at = ${call.now} where name = ${name}`);
  const renewing = setInterval(() => renew().catch(() => {}), seconds * 250);
  await runWithContext(context).finally(() => clearInterval(renewing));
}

/**
 * After downtime, such as a sleeping machine or a database outage, records how long it lasted before any job runs.
 * Otherwise all that was due in that time would happen at once.
 */
function recordStandstills({ atomic }: Pick<Store, 'atomic'>) {
  let lastTick = Date.now();
  let recording: Promise<unknown> | undefined;

  function record() {
    recording ??= atomic((call) => standstill.run(call)).finally(() => {
      recording = undefined;
    });
    return recording;
  }

  return {
    async atomic<T>(work: (call: Call) => Promise<T>) {
      if (Date.now() - lastTick > MINUTE) await record();
      // Measured from the start, as the machine may also sleep during the work.
      const began = Date.now();
      const result = await atomic(work);
      lastTick = Math.max(lastTick, began);
      return result;
    },
  };
}

/** Spreads out the jobs that are all due after a start. They can't queue, as some wait for other services. */
const START_INTERVAL_MS = 1000;
/** How long a stopping server waits for running jobs. The next start repeats what is cut off. */
const SHUTDOWN_TIMEOUT_MS = 2000;

/** Starts all background jobs. Returns a function that stops them. */
export function startScheduler(
  city: Pick<Store, 'atomic'>,
  jobs: Record<string, Job | ContextJob>,
  context: ServerContext,
) {
  const store = recordStandstills(city);
  const running = new Map<string, Promise<void>>();
  // Many jobs are due at the same moment, and players would have to wait for all of them.
  const queue = limitConcurrency(1);
  let isOver = false;

  function startUnlessRunning(name: string, job: Job | ContextJob) {
    if (!running.has(name)) running.set(name, work(name, job));
  }

  async function work(name: string, job: Job | ContextJob) {
    try {
      if ('runWithContext' in job) await runWithContextIfDue(store, name, job, context);
      else await runInQueue(name, job);
    } catch (error) {
      if (!isOver) logError(`The city's job ${name} failed:`, error as Error);
    } finally {
      running.delete(name);
    }
  }

  /** After a minute, the next job starts anyway. */
  async function runInQueue(name: string, job: Job) {
    let done: Promise<unknown> | undefined;
    await queue('city', () => {
      if (!isOver) done = store.atomic((call) => runIfDue(call, name, job));
      return Promise.race([done?.catch(() => {}), new Promise((end) => setTimeout(end, MINUTE).unref())]);
    });
    await done;
  }

  const timers: NodeJS.Timeout[] = [];
  let delayedJobs = 0;
  for (const [name, job] of Object.entries(jobs)) {
    const begin = () => timers.push(setInterval(() => startUnlessRunning(name, job), periodOf(job)));
    if ('runWithContext' in job && job.seconds > 60)
      timers.push(setTimeout(begin, START_INTERVAL_MS * delayedJobs++));
    else begin();
  }
  return async () => {
    isOver = true;
    timers.forEach(clearInterval);
    await Promise.race([
      Promise.all(running.values()),
      pause(SHUTDOWN_TIMEOUT_MS, undefined, { ref: false }),
    ]);
  };
}

import { setTimeout as pause } from 'node:timers/promises';
import { standstill } from './city/standstills.ts';
import { limitConcurrency } from './database/concurrency.ts';
import { logError } from './database/unavailable.ts';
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

/**
 * Does what asks other services if it is due; what fails waits for its next turn. Some of it takes longer than the time
 * between two turns: until it is done, no other server begins.
 */
async function goWhenDue(store: Pick<Store, 'atomic'>, name: string, { seconds, go }: Round, errand: Errand) {
  const turn = { seconds, run: async () => {} };
  if (!(await store.atomic((call) => doWhenDue(call, name, turn)))) return;
  const stay = () =>
    store.atomic((call) => call.one`update jobs set done_at = ${call.now} where name = ${name}`);
  const staying = setInterval(() => stay().catch(() => {}), seconds * 500);
  await go(errand).finally(() => clearInterval(staying));
}

/**
 * A server that has slept, or whose database was away, first looks for how long nobody could play: else all that was due
 * meanwhile would happen at once.
 */
function awake({ atomic }: Pick<Store, 'atomic'>) {
  let seen = Date.now();
  let looking: Promise<unknown> | undefined;

  function look() {
    looking ??= atomic((call) => standstill.run(call)).finally(() => {
      looking = undefined;
    });
    return looking;
  }

  return {
    async atomic<T>(work: (call: Call) => Promise<T>) {
      if (Date.now() - seen > MINUTE) await look();
      // It may fall asleep at work, too.
      const began = Date.now();
      const result = await atomic(work);
      seen = Math.max(seen, began);
      return result;
    },
  };
}

/** Milliseconds from one round to the next of those that are all due after a start: they can't wait in line, as some ask other services. */
const APART = 1000;
/** In milliseconds, for jobs that are under way when the server stops. What is cut off then is done by the next start. */
const PATIENCE = 2000;

/** Lets the city do what it does by itself, and tells how to stop. */
export function startScheduler(
  city: Pick<Store, 'atomic'>,
  jobs: Record<string, Job | Round>,
  errand: Errand,
) {
  const store = awake(city);
  const underWay = new Map<string, Promise<void>>();
  // Many are due in the same moment, and players would wait for all of them.
  const oneByOne = limitConcurrency(1);
  let isOver = false;

  function look(name: string, job: Job | Round) {
    if (!underWay.has(name)) underWay.set(name, work(name, job));
  }

  async function work(name: string, job: Job | Round) {
    try {
      if ('go' in job) await goWhenDue(store, name, job, errand);
      else await doInTurn(name, job);
    } catch (error) {
      if (!isOver) logError(`The city's job ${name} failed:`, error as Error);
    } finally {
      underWay.delete(name);
    }
  }

  /** One that hangs holds up the others for a minute, and isn't begun again. */
  async function doInTurn(name: string, job: Job) {
    let done: Promise<unknown> | undefined;
    await oneByOne('city', () => {
      if (!isOver) done = store.atomic((call) => doWhenDue(call, name, job));
      return Promise.race([done?.catch(() => {}), new Promise((end) => setTimeout(end, MINUTE).unref())]);
    });
    await done;
  }

  const timers: NodeJS.Timeout[] = [];
  let rounds = 0;
  for (const [name, job] of Object.entries(jobs)) {
    const period = Math.min(1000 * job.seconds, MINUTE);
    const begin = () => timers.push(setInterval(() => look(name, job), period));
    if ('go' in job && job.seconds > 60) timers.push(setTimeout(begin, APART * rounds++));
    else begin();
  }
  return async () => {
    isOver = true;
    timers.forEach(clearInterval);
    await Promise.race([Promise.all(underWay.values()), pause(PATIENCE, undefined, { ref: false })]);
  };
}

import { connectChain } from '../../backend/chain/chain.ts';
import { followEvents } from '../../backend/chain/events.ts';
import { openLocalChain } from '../../backend/chain/local/local-chain.ts';
import type { Database } from '../../backend/database/database.ts';
import type { Call, ContextJob, Job, Procedure, ServerContext } from '../../backend/define.ts';
import * as events from '../../backend/events.ts';
import { olderViews } from '../../backend/features/trading/older-games.ts';
import * as functions from '../../backend/functions.ts';
import * as jobs from '../../backend/jobs.ts';
import * as procedures from '../../backend/procedures.ts';
import { openStore, type Store } from '../../backend/store.ts';
import { HOUR, WEEK } from '../../records/time.ts';
import { startOfWeek } from '../../records/week.ts';
import { readSettings } from '../../settings.ts';
import { milliseconds } from './times.ts';

/** The number of printed results of each kind, slowest first. */
const MAX_PRINTED = Number(process.env.MAX_PRINTED ?? 12);
const TIMES = 3;
/** In milliseconds. Slower calls are only measured once. */
const SLOW_MS = 3000;

interface Session {
  id: string;
  account: string;
}

/** Rolls back a measured call. */
class Undone extends Error {}

/** Prints the slowest procedures, views and jobs of a city. */
export async function costs(database: Database) {
  const { page, server } = readSettings({});
  const calls = new Set(Object.keys({ ...procedures, ...functions }));
  let ahead = 0;
  const clock = () => new Date(Date.now() + ahead);
  const store = openStore(database, { calls, clock, isPlayMoney: true });
  const local = await openLocalChain(store);
  const settings = { ...page, ...local.settings, ...server };
  const ownChain = connectChain(settings, server, local);
  const { atomic } = store;
  const chain = { ...ownChain, ...followEvents({ settings, chain: ownChain, atomic }, events) };
  const context = { settings, chain, atomic };
  print('Procedures', await ofProcedures(store, settings));
  print('Views', await ofViews(store));
  const jobTimes = await ofJobs(context);
  print('Jobs', jobTimes.usual);
  print('Jobs, the longest call that others wait for', jobTimes.longest);
  ahead = startOfWeek(clock()).getTime() + WEEK + HOUR - Date.now();
  print('The same when a week has ended', (await ofJobs(context)).longest);
}

function print(title: string, times: Map<string, number>) {
  const sorted = [...times].sort(([, one], [, other]) => other - one);
  console.log(`  ${title}, the slowest of ${times.size}`);
  for (const [name, time] of sorted.slice(0, MAX_PRINTED)) console.log(`    ${name}: ${time.toFixed(1)} ms`);
}

/** The shortest of several times, as other work on the machine can only add to it. */
async function least(work: () => Promise<unknown>) {
  let time = Number.POSITIVE_INFINITY;
  for (let turn = 0; turn < TIMES && !(time > SLOW_MS && turn); turn++)
    time = Math.min(time, await milliseconds(work));
  return time;
}

async function ofProcedures(store: Store, settings: ServerContext['settings']) {
  const samples = await store.atomic(wellKnown);
  const times = new Map<string, number>();
  for (const [name, procedure] of Object.entries(procedures) as [string, Procedure][]) {
    for (const args of guesses(procedure, samples)) {
      const time = await least(() => tryOut(store, procedure, args, settings, samples.session));
      times.set(name, Math.max(times.get(name) ?? 0, time));
    }
  }
  return times;
}

async function tryOut(
  store: Store,
  procedure: Procedure,
  args: Record<string, unknown>,
  settings: ServerContext['settings'],
  session: Session,
) {
  const work = async (call: Call) => {
    await procedure.run(call, args, settings);
    throw new Undone();
  };
  await (procedure.readsOnly ? store.reading : store.atomic)(work, session).catch(() => {});
}

/** The player with the most followers, and arguments for calls about other players. */
async function wellKnown({ one }: Call) {
  const star = await one<{
    id: string;
    handle: string;
    account: string;
  }>`select id, handle, account from players
    where account is not null order by (select count(*) from follows where followed = players.id) desc, id limit 1`;
  const other = await one<{ handle: string; x: number; y: number }>`select handle, x, y
    from players join plots on owner = players.id where account is not null and item is not null and players.id <> ${star?.id}
    order by x, y limit 1`;
  const session = await one<Session>`insert into sessions (account, refresh_token)
    values (${star?.account}, 'costs' || ${star?.id}) on conflict do nothing returning id, account`;
  if (!star || !other || !session) throw new Error('Nobody lives in this city');
  return { star, other, session };
}

/** Sets of arguments for a procedure, built from all values that each argument accepts. */
function guesses({ shape }: Procedure, { star, other }: Awaited<ReturnType<typeof wellKnown>>) {
  const values = [
    other.handle,
    star.handle,
    other.x,
    1,
    0,
    'plaza',
    'work',
    '',
    true,
    false,
    null,
    [1],
    [],
    {},
  ];
  const names = Object.entries(shape).map(([name, fits]) => {
    const words: string[] = 'words' in fits ? (fits.words as string[]) : [];
    const own = name === 'p_y' ? [other.y] : [];
    const fitting = [...own, ...words, ...values].filter((value) => fits(value));
    return [name, fitting.length ? fitting : [null]] as const;
  });
  const most = Math.min(8, Math.max(1, ...names.map(([, fitting]) => fitting.length)));
  return Array.from({ length: most }, (_, turn) =>
    Object.fromEntries(names.map(([name, fitting]) => [name, fitting[turn % fitting.length]])),
  );
}

async function ofViews(store: Store) {
  const times = new Map<string, number>();
  const all = new URLSearchParams({ select: '*', limit: '1000' });
  for (const name of (await store.views()).keys()) {
    const readView = () => store.view(name, all, { skipsCache: true }).catch(() => {});
    if (!olderViews.includes(name)) times.set(name, await least(readView));
  }
  return times;
}

/** The usual duration of each job, and its longest transaction, which is often the first one. */
async function ofJobs(context: ServerContext) {
  const usual = new Map<string, number>();
  const longest = new Map<string, number>();
  for (const [job, { seconds, ...work }] of Object.entries<Job | ContextJob>(jobs)) {
    const name = `${job}, every ${seconds} s`;
    const atomic: ServerContext['atomic'] = async (call) => {
      const start = performance.now();
      return context.atomic(call).finally(() => {
        longest.set(name, Math.max(longest.get(name) ?? 0, performance.now() - start));
      });
    };
    const go = () => ('run' in work ? atomic(work.run) : work.runWithContext({ ...context, atomic }));
    usual.set(name, await least(() => go().catch((error) => console.error(`  ${name}:`, error))));
  }
  return { usual, longest };
}

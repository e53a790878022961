/** `/rest/v1/` and `/functions/v1/`: what the page asks of the city. */
import type { PublicSettings, ServerSettings } from '../../settings.ts';
import type { Networks } from '../accounts/networks.ts';
import type { Tokens } from '../accounts/tokens.ts';
import type { Session } from '../call.ts';
import { limitConcurrency } from '../database/concurrency.ts';
import { openDeltas } from '../database/deltas.ts';
import { withoutVisitor } from '../database/request-context.ts';
import { logError, Unavailable } from '../database/unavailable.ts';
import { hashOf, viewsReading } from '../database/views.ts';
import { type Call, type Chain, check, type EdgeFunction, need, type Procedure } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';
import { fields, json, type Routes, type Visit } from '../http/http.ts';
import { type RateLimit, rateLimit } from '../http/rate-limit.ts';
import { throttle } from '../http/throttle.ts';
import type { Store } from '../store.ts';
import { firstAnswer, idempotencyKey, keepAnswer } from './idempotency.ts';

/** In an hour, from one address: some schools and offices have one for everybody. */
const GUEST_WRITES = 1000;
/** In an hour, from one account: several a second all the time. Whatever costs nothing could else fill the city without end. */
const PLAYER_WRITES = 10_000;
/** In a minute. */
const ASKED_BY_ONE = 20;
/** Edge functions for one player. */
const FUNCTIONS_AT_ONCE = 5;

/** What follows the address of a view that is read whole. */
const WHOLE = '?select=*';

interface Needs {
  store: Store;
  tokens: Tokens;
  networks: Networks;
  settings: PublicSettings & ServerSettings;
  chain: Chain;
  newcomers: RateLimit;
  playerWrites?: number;
  procedures: Record<string, Procedure>;
  functions: Record<string, EdgeFunction>;
  /** Views that are empty for now. */
  asleep?: string[];
}

interface Asked {
  name: string;
  visit: Visit;
  procedure: Procedure;
  args: Record<string, unknown>;
  session: Session | undefined;
  /** Under which its answer is kept. */
  key: string | undefined;
}

export function callRoutes({
  store,
  tokens,
  networks,
  settings,
  chain,
  newcomers,
  playerWrites = PLAYER_WRITES,
  asleep = [],
  ...known
}: Needs): Routes {
  const procedures = new Map(Object.entries(known.procedures));
  const functions = new Map(Object.entries(known.functions));
  const deltas = openDeltas();

  /** What guests leave in the city. */
  const fromGuests = rateLimit(GUEST_WRITES, 60);
  /** What players change. What they say, and where they are, has a pace of its own. */
  const fromPlayers = rateLimit(playerWrites, 60);
  /** What they have other services asked for. */
  const askedByGuests = rateLimit(GUEST_WRITES, 60);
  /** Those answer the whole city only so often. */
  const askedByOne = rateLimit(ASKED_BY_ONE, 1);
  /** In these, players have the city do what others wait for, too, such as trade at the exchange. */
  const functionsFor = limitConcurrency(FUNCTIONS_AT_ONCE);
  const giveWay = throttle();

  /** A guest's first call takes a name for good. It counts once, also when the database has it begin again. */
  function guestFrom(from: string) {
    let isCounted = false;
    return (call: Call): Call => ({
      ...call,
      async player(handle, device) {
        const isKnown = await call.one`select from players where handle_key = ${handle?.toLowerCase()}`;
        if (!isKnown && !isCounted) newcomers.count(from);
        isCounted ||= !isKnown;
        return call.player(handle, device);
      },
    });
  }

  async function sessionOf({ headers, from }: Visit) {
    const session = await tokens.session(headers.authorization);
    if (session) await networks.note(session, from);
    return session;
  }

  async function run(name: string, visit: Visit) {
    const procedure = procedures.get(name);
    need(procedure, 'no_procedure', 404);
    const args = check(procedure.shape, fields(visit));
    const session = await sessionOf(visit);
    await giveWay(visitorAt(visit.from), Boolean(session));
    const key = procedure.readsOnly ? undefined : idempotencyKey(visit, name, args, session?.account);
    const asked = { name, visit, procedure, args, session, key };
    if (!key) return answerTo(asked);
    try {
      return await answerTo(asked);
    } catch (error) {
      if (error instanceof Unavailable) throw error;
      // What was done before is undone this time.
      const first = await store.reading((call) => firstAnswer(call, key), session);
      if (!first) throw error;
      return json(null, { body: first.answer, headers: await effectOf(procedure, new Set(first.written)) });
    }
  }

  async function answerTo({ name, visit, procedure, args, session, key }: Asked) {
    need(session || !procedure.ask || procedure.guestsAsk, 'not_signed_in');
    const { from } = visit;
    if (!session && procedure.ask) askedByGuests.count(from);
    if (procedure.ask) askedByOne.count(session?.account ?? from);
    const told = await procedure.ask?.(settings, args, session?.account ?? '', (work) =>
      store.reading(work, session),
    );
    const asGuest = guestFrom(from);
    const written = new Set<string>();
    const transact = procedure.readsOnly ? store.reading : store.atomic;
    const result = await transact(
      async (call) => {
        const answer = await procedure.run(session ? call : asGuest(call), args, settings, told);
        if (written.size && !session) fromGuests.count(from);
        if (written.size && session && !procedure.leavesCity) fromPlayers.count(session.account);
        if (key && written.size) await keepAnswer(call, key, answer, written);
        return answer;
      },
      session,
      written,
    );
    if (procedure.afterwards)
      store
        .atomic(async (call) => procedure.afterwards?.(call, args), session)
        .catch((error) => logError(`What follows ${name} failed:`, error));
    return json(result, { headers: await effectOf(procedure, written) });
  }

  /**
   * The page forgets what it remembers of the city, unless the call has left that as it was, and asks anew what changed. By the
   * time in the city it knows what is over, whatever the clock of its device says.
   */
  async function effectOf(
    { leavesCity }: Procedure,
    written: ReadonlySet<string>,
  ): Promise<Record<string, string>> {
    return {
      'x-now': new Date().toISOString(),
      'x-changes': viewsReading(written, await store.views()).join(' '),
      ...(leavesCity && { 'x-reads': '1' }),
    };
  }

  /** A row that the page puts into the table `votes` goes to the procedure `insert_votes`. */
  async function putRow(visit: Visit) {
    await run(`insert_${visit.rest}`, visit);
    return { status: 201 };
  }

  async function runFunction(visit: Visit, given: Record<string, unknown>) {
    const edge = functions.get(visit.rest);
    need(edge, 'no_function', 404);
    const args = check(edge.shape, given);
    const session = await sessionOf(visit);
    if (!session && edge.leavesRow?.(args)) fromGuests.count(visit.from);
    let hasBegun = false;
    async function atomic<T>(work: (call: Call) => Promise<T>) {
      const written = new Set<string>();
      const answer = await store.atomic(work, session, written);
      hasBegun ||= written.size > 0;
      return answer;
    }
    try {
      const begin = () => edge.run({ settings, chain, atomic }, args);
      return json(await (session ? functionsFor(session.account, () => withoutVisitor(begin)) : begin()));
    } catch (error) {
      throw error instanceof Unavailable && hasBegun ? new Unavailable(true, error) : error;
    }
  }

  return {
    async 'GET /rest/v1/*'({ rest, address: { searchParams: query, search }, headers, from }) {
      if (asleep.includes(rest)) return json([]);
      // Pages that have heard of something new, or have changed it, say so.
      const { 'cache-control': wish } = headers;
      await giveWay(visitorAt(from));
      const body = await store.view(rest, query, { skipsCache: wish === 'no-cache', acceptsStale: !wish });
      const type = 'application/json';
      if (query.has('order')) return { type, body, kept: 'unchanged' };
      const mark = hashOf(body);
      const since = String(headers['x-since']);
      const changes = search === WHOLE && deltas.changesSince(rest, body, { mark, since });
      if (changes) return { type, body: changes, headers: { 'x-mark': mark } };
      return { type, body, kept: 'unchanged', mark };
    },

    'POST /rest/v1/rpc/*': (visit) => run(visit.rest, visit),
    'POST /rest/v1/*': putRow,
    // Whoever has lost an answer asks for it so: servers that keep none do nothing then.
    'PUT /rest/v1/rpc/*': (visit) => run(visit.rest, visit),
    'PUT /rest/v1/*': putRow,

    'POST /functions/v1/*': (visit) => runFunction(visit, fields(visit)),
    'GET /functions/v1/*'(visit) {
      // Whoever only looks changes nothing.
      need(visit.method === 'GET', 'not_found', 404);
      return runFunction(visit, Object.fromEntries(visit.address.searchParams));
    },
  };
}

/** `/rest/v1/` and `/functions/v1/`: procedures, views and edge functions. */
import type { PublicSettings, ServerSettings } from '../../settings.ts';
import type { Networks } from '../accounts/networks.ts';
import type { Tokens } from '../accounts/tokens.ts';
import type { Session } from '../call.ts';
import { limitConcurrency } from '../database/concurrency.ts';
import { openDeltas } from '../database/deltas.ts';
import { withoutVisitor } from '../database/request-context.ts';
import { logError, Unavailable } from '../database/unavailable.ts';
import { hashOf, viewsReading } from '../database/views.ts';
import { type Call, type Chain, check, type EdgeFunction, need, type Procedure, Refused } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';
import { fields, type HttpRequest, json, type Routes } from '../http/http.ts';
import { type RateLimit, rateLimit } from '../http/rate-limit.ts';
import { throttle } from '../http/throttle.ts';
import type { Store } from '../store.ts';
import { firstAnswer, idempotencyKey, storeAnswer } from './idempotency.ts';

/** Per address and hour. Some schools and offices share one address. */
const GUEST_WRITES = 1000;
/** Per account and hour, enough for several a second. Without a limit, free actions could fill the database. */
const PLAYER_WRITES = 10_000;
/** Per minute. */
const MAX_SERVICE_CALLS = 20;
/** Edge functions of one player at the same time. */
const FUNCTIONS_AT_ONCE = 5;

/** The query of requests for a whole view. */
const WHOLE_VIEW = '?select=*';

interface Services {
  store: Store;
  tokens: Tokens;
  networks: Networks;
  settings: PublicSettings & ServerSettings;
  chain: Chain;
  newcomers: RateLimit;
  playerWrites?: number;
  procedures: Record<string, Procedure>;
  functions: Record<string, EdgeFunction>;
  /** Views of disabled features, which return no rows. */
  disabledViews?: string[];
}

interface ProcedureCall {
  name: string;
  visit: HttpRequest;
  procedure: Procedure;
  args: Record<string, unknown>;
  session: Session | undefined;
  /** The key under which the answer is stored, for retries. */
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
  disabledViews = [],
  ...known
}: Services): Routes {
  const procedures = new Map(Object.entries(known.procedures));
  const functions = new Map(Object.entries(known.functions));
  const deltas = openDeltas();

  /** Calls of guests that write to the database. */
  const fromGuests = rateLimit(GUEST_WRITES, 60);
  /** Calls of players that change the city. Chat and positions have limits of their own. */
  const fromPlayers = rateLimit(playerWrites, 60);
  /** Calls that make the server ask other services. */
  const guestServiceCalls = rateLimit(GUEST_WRITES, 60);
  /** External services limit the requests of the whole city. */
  const serviceCalls = rateLimit(MAX_SERVICE_CALLS, 1);
  /** Edge functions may also do work that others wait for, such as trades at the exchange. */
  const functionsFor = limitConcurrency(FUNCTIONS_AT_ONCE);
  const waitIfBusy = throttle();

  /** A guest's first call registers a name. Counts it only once, as the transaction may be retried. */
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

  async function sessionOf({ headers, from }: HttpRequest) {
    const session = await tokens.session(headers.authorization);
    if (session) await networks.record(session, from);
    return session;
  }

  async function run(name: string, visit: HttpRequest) {
    const procedure = procedures.get(name);
    need(procedure, 'no_procedure', 404);
    const args = check(procedure.shape, fields(visit));
    const session = await sessionOf(visit);
    await waitIfBusy(visitorAt(visit.from), Boolean(session));
    const key = procedure.readsOnly ? undefined : idempotencyKey(visit, name, args, session?.account);
    const request = { name, visit, procedure, args, session, key };
    if (!key) return answerTo(request);
    try {
      return await answerTo(request);
    } catch (error) {
      if (error instanceof Unavailable) throw error;
      // A retry fails and is rolled back if the first attempt succeeded.
      const first = await store.reading((call) => firstAnswer(call, key), session);
      if (!first) throw error;
      return json(null, {
        body: first.answer,
        headers: await responseHeaders(procedure, new Set(first.written)),
      });
    }
  }

  async function answerTo({ name, visit, procedure, args, session, key }: ProcedureCall) {
    need(session || !procedure.ask || procedure.guestsAsk, 'not_signed_in');
    const { from } = visit;
    if (!session && procedure.ask) guestServiceCalls.count(from);
    if (procedure.ask) serviceCalls.count(session?.account ?? from);
    const fetched = await procedure.ask?.(settings, args, session?.account ?? '', (work) =>
      store.reading(work, session),
    );
    const asGuest = guestFrom(from);
    const written = new Set<string>();
    let isCounted = false;
    /** Counts a call once, as its transaction may be retried. */
    function countWrite() {
      if (isCounted) return;
      if (!session) fromGuests.count(from);
      else if (!procedure.leavesCity) fromPlayers.count(session.account);
      isCounted = true;
    }
    const transact = procedure.readsOnly ? store.reading : store.atomic;
    const result = await transact(
      async (call) => {
        const answer = await procedure.run(session ? call : asGuest(call), args, settings, fetched);
        if (written.size) countWrite();
        if (key && written.size) await storeAnswer(call, key, answer, written);
        return answer;
      },
      session,
      written,
    );
    if (procedure.afterwards)
      store
        .atomic(async (call) => procedure.afterwards?.(call, args), session)
        .catch((error) => {
          // Refused if the player has changed something meanwhile, such as left the room.
          if (!(error instanceof Refused)) logError(`The follow-up of ${name} failed:`, error);
        });
    return json(result, { headers: await responseHeaders(procedure, written) });
  }

  /** Headers with the server's time, the changed views, and whether the page's cached city is still valid. */
  async function responseHeaders(
    { leavesCity }: Procedure,
    written: ReadonlySet<string>,
  ): Promise<Record<string, string>> {
    return {
      'x-now': new Date().toISOString(),
      'x-changes': viewsReading(written, await store.views()).join(' '),
      ...(leavesCity && { 'x-reads': '1' }),
    };
  }

  /** Inserting into `votes` calls the procedure `insert_votes`. */
  async function insertRow(visit: HttpRequest) {
    await run(`insert_${visit.rest}`, visit);
    return { status: 201 };
  }

  async function runFunction(visit: HttpRequest, body: Record<string, unknown>) {
    const edge = functions.get(visit.rest);
    need(edge, 'no_function', 404);
    const args = check(edge.shape, body);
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
      const begin = () => edge.run({ settings, chain, atomic, caller: session?.account ?? visit.from }, args);
      return json(await (session ? functionsFor(session.account, () => withoutVisitor(begin)) : begin()));
    } catch (error) {
      throw error instanceof Unavailable && hasBegun ? new Unavailable(true, error) : error;
    }
  }

  return {
    async 'GET /rest/v1/*'({ rest, address: { searchParams: query, search }, headers, from }) {
      if (disabledViews.includes(rest)) return json([]);
      // Pages that expect new data send `cache-control`.
      const { 'cache-control': cacheControl } = headers;
      await waitIfBusy(visitorAt(from));
      const body = await store.view(rest, query, {
        skipsCache: cacheControl === 'no-cache',
        acceptsStale: !cacheControl,
      });
      const type = 'application/json';
      if (query.has('order')) return { type, body, cache: 'unchanged' };
      const hash = hashOf(body);
      const since = String(headers['x-since']);
      const changes = search === WHOLE_VIEW && deltas.changesSince(rest, body, { hash, since });
      if (changes) return { type, body: changes, headers: { 'x-mark': hash } };
      return { type, body, cache: 'unchanged', etag: hash };
    },

    'POST /rest/v1/rpc/*': (visit) => run(visit.rest, visit),
    'POST /rest/v1/*': insertRow,
    // Pages use PUT to retry calls whose answer was lost. Servers that store no answers refuse these.
    'PUT /rest/v1/rpc/*': (visit) => run(visit.rest, visit),
    'PUT /rest/v1/*': insertRow,

    'POST /functions/v1/*': (visit) => runFunction(visit, fields(visit)),
    'GET /functions/v1/*'(visit) {
      // HEAD must not change anything.
      need(visit.method === 'GET', 'not_found', 404);
      return runFunction(visit, Object.fromEntries(visit.address.searchParams));
    },
  };
}

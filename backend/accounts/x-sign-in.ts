/** Signing in with X, by its OAuth 2.0 service or by our stand-in for it. */
import { createHash, randomBytes } from 'node:crypto';
import type { PublicSettings, ServerSettings } from '../../settings.ts';
import { need, unlessRefused } from '../define.ts';
import { type Doors, redirect, type Visit } from '../http/http.ts';
import type { Limit } from '../http/limit.ts';
import type { Store } from '../store.ts';
import { pageToReturnTo, returning } from './returning.ts';
import type { Tokens } from './tokens.ts';

interface Needs {
  store: Store;
  tokens: Tokens;
  settings: PublicSettings & ServerSettings;
  newcomers: Limit;
  /** Where this server answers itself. */
  self: () => string;
}

interface Person {
  id: string;
  username: string;
  profile_image_url?: string;
}

const MANY = 'Too many new players came from your network. Try again in an hour.';

/** What the browser keeps while its player is at X: `state`, `verifier` and the `page` to return to. */
const cookie = 'korl-x';

/** Where X sends the browser back to. */
export function callbackOf(visit: Visit, settings: PublicSettings) {
  const site = settings.backend || settings.siteAddress || visit.address.origin;
  return new URL('/auth/v1/callback', site).href;
}

export function xSignInDoors({ store, tokens, settings, newcomers, self }: Needs): Doors {
  /** Asks X who came back with this code. */
  async function profile(visit: Visit, code: string, verifier: string) {
    const service = settings.xApi || `${self()}/outside/x`;
    const answer = await fetch(`${service}/2/oauth2/token`, {
      method: 'POST',
      headers: {
        authorization: `Basic ${Buffer.from(`${settings.xClient}:${settings.xSecret}`).toString('base64')}`,
      },
      body: new URLSearchParams({
        grant_type: 'authorization_code',
        code,
        redirect_uri: callbackOf(visit, settings),
        code_verifier: verifier,
      }),
    });
    // An old code gets a 400, and would let anybody fill the log.
    if (answer.status === 401)
      console.error(
        `X refuses our client: look at X_CLIENT and X_SECRET. ${(await answer.text()).slice(0, 200)}`,
      );
    if (!answer.ok) return undefined;
    const { access_token } = await answer.json();
    const person = await fetch(`${service}/2/users/me?user.fields=profile_image_url`, {
      headers: { authorization: `Bearer ${access_token}` },
    });
    const { data } = await person.json();
    return data as Person;
  }

  function accountOf({ id, username, profile_image_url }: Person, { from }: Visit) {
    let isCounted = false;
    return store.atomic(async (call) => {
      const isKnown = await call.one`select from accounts where x_id = ${id}`;
      // The database may have all of this begin again.
      if (!isKnown && !isCounted) newcomers.count(from);
      isCounted ||= !isKnown;
      return call.one<{ id: string }>`
        insert into accounts (kind, x_id, wanted, avatar, created_at, confirmed_at)
        values ('x', ${id}, ${`@${username}`}, ${profile_image_url}, ${call.now}, ${call.now})
        on conflict (x_id) do update set wanted = excluded.wanted, avatar = excluded.avatar returning id`;
    });
  }

  return {
    'GET /auth/v1/authorize'(visit) {
      need(visit.address.searchParams.get('provider') === 'x', 'bad_provider');
      const state = randomBytes(16).toString('base64url');
      const verifier = randomBytes(32).toString('base64url');
      const trip = new URLSearchParams({
        state,
        verifier,
        page: pageToReturnTo(visit, settings.siteAddress),
      });
      const question = new URLSearchParams({
        response_type: 'code',
        client_id: settings.xClient,
        redirect_uri: callbackOf(visit, settings),
        scope: 'tweet.read users.read',
        state,
        code_challenge: createHash('sha256').update(verifier).digest('base64url'),
        code_challenge_method: 'S256',
      });
      const value = Buffer.from(String(trip)).toString('base64url');
      const { headers } = redirect(`${settings.xSignIn || '/outside/x/authorize'}?${question}`);
      const keep = `${cookie}=${value}; HttpOnly; SameSite=Lax; Path=/auth/v1/; Max-Age=900`;
      return { status: 302, headers: { ...headers, 'set-cookie': keep } };
    },

    async 'GET /auth/v1/callback'(visit) {
      const kept = new RegExp(`${cookie}=([\\w-]+)`).exec(visit.headers.cookie ?? '')?.[1] ?? '';
      const trip = new URLSearchParams(Buffer.from(kept, 'base64url').toString());
      const page = pageToReturnTo(visit, settings.siteAddress, trip.get('page') ?? '');
      const { code, state, error } = Object.fromEntries(visit.address.searchParams);
      if (!state || state !== trip.get('state'))
        return returning(page, { error_description: 'It took too long, or began in another browser.' });
      if (error === 'access_denied') return returning(page, { error, error_description: 'You cancelled.' });
      const person = code
        ? await profile(visit, code, trip.get('verifier') ?? '').catch(() => undefined)
        : undefined;
      if (!person?.username) return returning(page, { error_description: 'X did not tell who you are.' });
      const account = await unlessRefused(accountOf(person, visit));
      if (!account) return returning(page, { error_description: MANY });
      return returning(page, await tokens.start(account.id));
    },
  };
}

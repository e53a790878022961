/** Signs players in with X by OAuth 2.0, or with the built-in stand-in for it. */
import { createHash, randomBytes } from 'node:crypto';
import { type JWTPayload, jwtVerify, SignJWT } from 'jose';
import type { PublicSettings, ServerSettings } from '../../settings.ts';
import { need, Refused } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';
import { type HttpRequest, type Routes, redirect } from '../http/http.ts';
import { type RateLimit, rateLimit } from '../http/rate-limit.ts';
import type { Store } from '../store.ts';
import { gameUrl, redirectBack } from './redirects.ts';
import type { Tokens } from './tokens.ts';

interface Services {
  store: Store;
  tokens: Tokens;
  settings: PublicSettings & ServerSettings;
  newcomers: RateLimit;
  /** Signs the cookies. */
  key: string;
  /** This server's own address. */
  self: () => string;
}

interface Person {
  id: string;
  username: string;
  profile_image_url?: string;
}

const TOO_MANY_TRIES = 'Too many tries. Wait a few minutes and try again.';

/** Turns refusals into messages for new players. Throws all other errors. */
export function refusalMessage(error: unknown) {
  if (!(error instanceof Refused)) throw error;
  return error.status === 429
    ? 'Too many new players came from your network. Try again in an hour.'
    : 'The city needs a moment. Try again.';
}

/** Stored in a cookie while the player is at X. */
interface PendingSignIn {
  state: string;
  verifier: string;
}

const pendingCookie = 'korl-x';
/** The account that last signed in with X on this device. */
const knownCookie = 'korl-on-x';
const YEAR = 365 * 86_400;

function callbackUrl(visit: HttpRequest, settings: PublicSettings) {
  const site = settings.backend || settings.siteAddress || visit.address.origin;
  return new URL('/auth/v1/callback', site).href;
}

export function xSignInRoutes({ store, tokens, settings, newcomers, key, self }: Services): Routes {
  const secret = new TextEncoder().encode(key);
  const page = gameUrl(settings);
  /** Limits unconfirmed codes, since X would block this server after too many bad ones. */
  const codes = rateLimit(60, 10);

  /** Returns a signed cookie. */
  async function createCookie(name: string, claims: JWTPayload, seconds: number) {
    const signed = await new SignJWT(claims)
      .setProtectedHeader({ alg: 'HS256' })
      .setAudience(name)
      .setExpirationTime(`${seconds}s`)
      .sign(secret);
    return { 'set-cookie': `${name}=${signed}; HttpOnly; SameSite=Lax; Path=/auth/v1/; Max-Age=${seconds}` };
  }

  async function readCookie<Claims>({ headers }: HttpRequest, name: string) {
    const signed = new RegExp(`${name}=([\\w.-]+)`).exec(headers.cookie ?? '')?.[1] ?? '';
    const read = jwtVerify<Claims>(signed, secret, { algorithms: ['HS256'], audience: name });
    return (await read.catch(() => undefined))?.payload;
  }

  async function profile(visit: HttpRequest, code: string, verifier: string) {
    const service = settings.xApi || `${self()}/outside/x`;
    const answer = await fetch(`${service}/2/oauth2/token`, {
      method: 'POST',
      headers: {
        authorization: `Basic ${Buffer.from(`${settings.xClient}:${settings.xSecret}`).toString('base64')}`,
      },
      body: new URLSearchParams({
        grant_type: 'authorization_code',
        code,
        redirect_uri: callbackUrl(visit, settings),
        code_verifier: verifier,
      }),
    });
    // Expired codes get a 400. Logging these would let anyone fill the log.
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

  function accountOf({ id, username, profile_image_url }: Person, { from }: HttpRequest) {
    let isCounted = false;
    return store.atomic(async (call) => {
      const isKnown = await call.one`select from accounts where x_id = ${id}`;
      // The transaction may be retried, so it counts newcomers only once.
      if (!isKnown && !isCounted) newcomers.count(from);
      isCounted ||= !isKnown;
      return call.one<{ id: string }>`
        insert into accounts (kind, x_id, wanted, avatar, created_at, confirmed_at)
        values ('x', ${id}, ${`@${username}`}, ${profile_image_url}, ${call.now}, ${call.now})
        on conflict (x_id) do update set wanted = excluded.wanted, avatar = excluded.avatar returning id`;
    });
  }

  return {
    async 'GET /auth/v1/authorize'(visit) {
      need(visit.address.searchParams.get('provider') === 'x', 'bad_provider');
      const state = randomBytes(16).toString('base64url');
      const verifier = randomBytes(32).toString('base64url');
      const question = new URLSearchParams({
        response_type: 'code',
        client_id: settings.xClient,
        redirect_uri: callbackUrl(visit, settings),
        scope: 'tweet.read users.read',
        state,
        code_challenge: createHash('sha256').update(verifier).digest('base64url'),
        code_challenge_method: 'S256',
      });
      const { headers } = redirect(`${settings.xSignIn || '/outside/x/authorize'}?${question}`);
      return {
        status: 302,
        headers: { ...headers, ...(await createCookie(pendingCookie, { state, verifier }, 900)) },
      };
    },

    async 'GET /auth/v1/callback'(visit) {
      const pending = await readCookie<PendingSignIn>(visit, pendingCookie);
      const { code, state, error } = Object.fromEntries(visit.address.searchParams);
      if (!pending || state !== pending.state)
        return redirectBack(page, {
          error_description: 'It took too long, began in another browser, or this one blocks cookies.',
        });
      if (error === 'access_denied')
        return redirectBack(page, { error, error_description: 'You cancelled.' });
      // Devices that have signed in before have a limit of their own, whatever others on the network do.
      const client = (await readCookie(visit, knownCookie))?.sub ?? visitorAt(visit.from);
      try {
        codes.count(client);
      } catch {
        return redirectBack(page, { error_description: TOO_MANY_TRIES });
      }
      const person = code ? await profile(visit, code, pending.verifier).catch(() => undefined) : undefined;
      if (!person?.username) return redirectBack(page, { error_description: 'X did not tell who you are.' });
      codes.reset(client);
      const account = await accountOf(person, visit).catch(refusalMessage);
      if (typeof account !== 'object') return redirectBack(page, { error_description: account ?? '' });
      const newCookie = await createCookie(knownCookie, { sub: account.id }, YEAR);
      return redirectBack(page, await tokens.start(account.id), newCookie);
    },
  };
}

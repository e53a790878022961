import { randomBytes } from 'node:crypto';
import { jwtVerify, SignJWT } from 'jose';
import { hashed, type Session } from '../call.ts';
import { Refused } from '../define.ts';
import { lruCache } from '../lru-cache.ts';
import type { Store } from '../store.ts';

const TOKEN_SECONDS = 3600;
const MAX_CACHED = 10_000;
/** Per account. A new session replaces the least recently used one. */
const MAX_SESSIONS = 30;

interface SignedIn {
  account: string;
  wanted: string | null;
  avatar: string | null;
}

export type Tokens = ReturnType<typeof createTokens>;

export function createTokens(store: Store, key: string) {
  const secret = new TextEncoder().encode(key);
  /** Caches verified tokens, as pages send theirs with every call. */
  const verified = lruCache<{ session: Session; until: number }>(MAX_CACHED);

  async function answer(session: Session, refreshToken: string, { account, wanted, avatar }: SignedIn) {
    const accessToken = await new SignJWT({
      session: session.id,
      role: 'authenticated',
      user_metadata: { korl_handle: wanted ?? undefined, avatar_url: avatar ?? undefined },
    })
      .setProtectedHeader({ alg: 'HS256', typ: 'JWT' })
      .setSubject(account)
      .setAudience('authenticated')
      .setIssuedAt()
      .setExpirationTime(`${TOKEN_SECONDS}s`)
      .sign(secret);
    return {
      access_token: accessToken,
      refresh_token: refreshToken,
      expires_in: TOKEN_SECONDS,
      token_type: 'bearer',
    };
  }

  return {
    async start(account: string) {
      const refreshToken = randomBytes(32).toString('base64url');
      const { session, signedIn } = await store.atomic(async (call) => ({
        session: await call.one<Session>`with longest_unused as (
            delete from sessions where id in (
              select id from sessions where account = ${account} order by used_at desc offset ${MAX_SESSIONS - 1}
            )
          )
          insert into sessions (account, refresh_token, used_at)
          values (${account}, ${hashed(refreshToken)}, ${call.now}) returning id, account`,
        signedIn:
          await call.one<SignedIn>`select id as account, wanted, avatar from accounts where id = ${account}`,
      }));
      if (!session || !signedIn) throw new Refused('not_signed_in', 401);
      return answer(session, refreshToken, signedIn);
    },

    /** Keeps the refresh token, so that tabs that refresh at the same time, or a week apart, all stay signed in. */
    async refresh(refreshToken: string) {
      const session = await store.atomic(
        (call) => call.one<Session & SignedIn>`update sessions set used_at = ${call.now} from accounts
          where refresh_token = ${hashed(refreshToken)} and accounts.id = account
          returning sessions.id, account, wanted, avatar`,
      );
      if (!session) throw new Refused('not_signed_in');
      return answer(session, refreshToken, session);
    },

    /** Returns the session of a bearer token; undefined for guests and invalid tokens. */
    async session(authorization: string | undefined): Promise<Session | undefined> {
      if (!authorization) return undefined;
      const token = authorization.replace(/^Bearer /, '');
      const cached = verified.get(token);
      if (cached && cached.until > Date.now()) return cached.session;
      try {
        const { payload } = await jwtVerify(token, secret, {
          algorithms: ['HS256'],
          audience: 'authenticated',
        });
        const session = { id: String(payload.session), account: String(payload.sub) };
        verified.set(token, { session, until: (payload.exp ?? 0) * 1000 });
        return session;
      } catch {
        throw new Refused('not_signed_in', 401);
      }
    },
  };
}

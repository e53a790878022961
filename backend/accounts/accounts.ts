/** `/auth/v1/`: accounts with e-mail and password, and the tokens of all accounts. */
import { MIN_PASSWORD_LENGTH } from '../../records/players/accounts.ts';
import type { PublicSettings, ServerSettings } from '../../settings.ts';
import { check, handle, need, optional, Refused, text } from '../define.ts';
import { fields, json, type Routes } from '../http/http.ts';
import { type RateLimit, rateLimit } from '../http/rate-limit.ts';
import type { Store } from '../store.ts';
import { createLoginAttempts } from './login-attempts.ts';
import type { SendMail } from './mail.ts';
import { mailLinks } from './mail-links.ts';
import { hashPassword, verifyPassword } from './passwords.ts';
import type { Tokens } from './tokens.ts';

interface EmailAccount {
  id: string;
  /** Null for accounts from X, and until the owner has set one. */
  password: string | null;
  confirmed_at: Date | null;
}

interface Services {
  store: Store;
  tokens: Tokens;
  sendMail: SendMail;
  settings: PublicSettings & ServerSettings;
  newcomers: RateLimit;
  /** Signs the cookies of known devices. */
  key: string;
}

/** Mail servers would read commas, brackets and the like as further recipients. */
const ADDRESS = /^(?!\.)[\p{L}\p{N}.!#$%&'*+/=?^_`{|}~-]+@[\p{L}\p{N}.-]+\.[\p{L}\p{N}-]{2,}$/u;

function parseEmail(body: Record<string, unknown>) {
  const email = String(body.email ?? '')
    .trim()
    .toLowerCase();
  need(email.length < 255 && ADDRESS.test(email), 'bad_email');
  return email;
}

function newPassword(body: Record<string, unknown>) {
  const password = String(body.password ?? '');
  need(
    password.length >= MIN_PASSWORD_LENGTH && password.length <= 1000,
    `password should be at least ${MIN_PASSWORD_LENGTH} characters`,
  );
  return password;
}

export function accountRoutes({ store, tokens, sendMail, settings, newcomers, key }: Services): Routes {
  const loginAttempts = createLoginAttempts(key);
  const newPasswords = rateLimit(10, 60);
  const links = mailLinks({ store, tokens, sendMail, settings, loginAttempts });

  function accountOf(email: string) {
    return store.reading((call) => call.one<EmailAccount>`select * from accounts where email = ${email}`);
  }

  return {
    ...links.routes,

    async 'POST /auth/v1/signup'(visit) {
      const body = fields(visit);
      const email = parseEmail(body);
      const chosen = newPassword(body);
      newcomers.count(visit.from);
      const password = await hashPassword(chosen, visit.from);
      const { korl_handle: handleChoice = null } = (body.data ?? {}) as { korl_handle?: unknown };
      const wantedHandle = handle(handleChoice) ? handleChoice : null;
      // An unconfirmed address may belong to someone else, so each new sign-up replaces the one before.
      const account = await store.atomic(
        (call) => call.one<EmailAccount>`
          insert into accounts (kind, email, password, wanted, created_at, confirmed_at)
          values ('email', ${email}, ${password}, ${wantedHandle}, ${call.now}, ${settings.confirmByMail ? null : call.now})
          on conflict (email) do update
          set password = excluded.password, wanted = excluded.wanted, created_at = excluded.created_at
          where accounts.confirmed_at is null returning *`,
      );
      need(account, 'user already registered', 422);
      if (account.confirmed_at)
        return json(await tokens.start(account.id), { headers: loginAttempts.remember(visit, account) });
      await links.send(visit, account.id, { to: email, kind: 'signup' });
      return json({ id: account.id, email });
    },

    async 'POST /auth/v1/token'(visit) {
      const body = fields(visit);
      if (visit.address.searchParams.get('grant_type') === 'refresh_token')
        return json(await tokens.refresh(String(body.refresh_token)));
      const email = parseEmail(body);
      const account = await accountOf(email);
      const guess = loginAttempts.begin(visit, email, account);
      guess.check();
      const isRight = await verifyPassword(String(body.password), account?.password, guess.client);
      // Concurrent guesses may have reached the limit meanwhile.
      guess.check();
      if (!isRight) guess.wasWrong();
      need(account && isRight, 'invalid login credentials');
      if (!account.confirmed_at) {
        await links.send(visit, account.id, { to: email, kind: 'signup' });
        throw new Refused('email not confirmed');
      }
      guess.wasRight();
      return json(await tokens.start(account.id), { headers: loginAttempts.remember(visit, account) });
    },

    async 'POST /auth/v1/recover'(visit) {
      const email = parseEmail(fields(visit));
      const account = await accountOf(email);
      if (account) await links.send(visit, account.id, { to: email, kind: 'recovery' });
      return json({});
    },

    /** Sets a new password. Ends the account's other sessions and invalidates its mail links. */
    async 'PUT /auth/v1/user'(visit) {
      const session = await tokens.session(visit.headers.authorization);
      const password = newPassword(fields(visit));
      const account = await store.reading(async (call) => {
        const { id } = await call.account();
        return call.one<EmailAccount>`select * from accounts where id = ${id}`;
      }, session);
      need(account, 'not_signed_in');
      newPasswords.count(account.id);
      const isSame = account.password && (await verifyPassword(password, account.password, account.id));
      need(!isSame, 'same_password', 422);
      const hash = await hashPassword(password, account.id);
      await store.atomic(async (call) => {
        await call.one`update accounts set password = ${hash} where id = ${account.id}`;
        await call.one`delete from sessions where account = ${account.id} and id <> ${session?.id}`;
        await call.all`delete from mail_links where account = ${account.id}`;
      });
      return json(
        { id: account.id },
        { headers: loginAttempts.remember(visit, { ...account, password: hash }) },
      );
    },

    /** Ends the given session, even if its token has expired; without one, the session of the token. */
    async 'POST /auth/v1/logout'(visit) {
      const { session } = check({ session: optional(text) }, fields(visit));
      const id = session ?? (await tokens.session(visit.headers.authorization))?.id;
      await store.atomic((call) => call.one`delete from sessions where id = ${id}`);
      return { status: 204 };
    },
  };
}

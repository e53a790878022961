/** `/auth/v1/`: accounts by e-mail and password, and the tokens of every account. */
import { DAY } from '../../records/time.ts';
import type { PublicSettings, ServerSettings } from '../../settings.ts';
import { handle, need, Refused, text } from '../define.ts';
import { type Doors, fields, json, type Visit } from '../http/http.ts';
import { type Limit, limit } from '../http/limit.ts';
import type { Store } from '../store.ts';
import type { Post } from './mail.ts';
import { mailLinks } from './mail-links.ts';
import { opens, sealed } from './passwords.ts';
import type { Tokens } from './tokens.ts';

interface EmailAccount {
  id: string;
  password: string;
  confirmed_at: Date | null;
}

interface Needs {
  store: Store;
  tokens: Tokens;
  post: Post;
  settings: PublicSettings & ServerSettings;
  newcomers: Limit;
}

function emailOf(given: Record<string, unknown>) {
  const email = String(given.email ?? '')
    .trim()
    .toLowerCase();
  need(text(email) && email.length < 255 && /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(email), 'bad_email');
  return email;
}

function newPassword(given: Record<string, unknown>) {
  const password = String(given.password ?? '');
  need(password.length >= 8 && password.length <= 1000, 'password should be at least 8 characters');
  return password;
}

export function accountDoors({ store, tokens, post, settings, newcomers }: Needs): Doors {
  const signIns = limit(10, 10);
  const links = mailLinks({ store, tokens, post, settings });

  function accountOf(email: string) {
    return store.reading((call) => call.one<EmailAccount>`select * from accounts where email = ${email}`);
  }

  function confirm(visit: Visit, { id }: EmailAccount, email: string) {
    return links.send(visit, id, { to: email, kind: 'signup' });
  }

  /** An account that was made and never confirmed, for whoever knows its password: its mail may never have come. */
  async function unconfirmed(email: string, password: string) {
    const account = await accountOf(email);
    const isTheirs = account && !account.confirmed_at && (await opens(password, account.password));
    return isTheirs ? account : undefined;
  }

  return {
    ...links.doors,

    async 'POST /auth/v1/signup'(visit) {
      const given = fields(visit);
      const email = emailOf(given);
      const chosen = newPassword(given);
      newcomers.count(visit.from);
      const password = await sealed(chosen);
      const { korl_handle: asked = null } = (given.data ?? {}) as { korl_handle?: unknown };
      const wanted = handle(asked) ? asked : null;
      // The first sign-up with an address holds it while its mail can still be opened. Were it replaced, the
      // owner of the address could activate a stranger's password.
      const fresh = await store.atomic(
        (call) => call.one<EmailAccount>`
          insert into accounts (kind, email, password, wanted, created_at, confirmed_at)
          values ('email', ${email}, ${password}, ${wanted}, ${call.now}, ${settings.confirmByMail ? null : call.now})
          on conflict (email) do update
          set password = excluded.password, wanted = excluded.wanted, created_at = excluded.created_at
          where accounts.confirmed_at is null and accounts.created_at < ${new Date(call.now.getTime() - DAY)}
          returning *`,
      );
      const made = fresh ?? (await unconfirmed(email, chosen));
      need(made, 'user already registered', 422);
      if (made.confirmed_at) return json(await tokens.start(made.id));
      await confirm(visit, made, email);
      return json({ id: made.id, email });
    },

    async 'POST /auth/v1/token'(visit) {
      const given = fields(visit);
      if (visit.address.searchParams.get('grant_type') === 'refresh_token')
        return json(await tokens.refresh(String(given.refresh_token)));
      const email = emailOf(given);
      const tried = `${visit.from} ${email}`;
      signIns.count(tried);
      const account = await accountOf(email);
      const right = account && (await opens(String(given.password), account.password));
      need(right, 'invalid login credentials');
      if (!account.confirmed_at) {
        await confirm(visit, account, email).catch((refusal) => {
          // Whoever had some mails within the hour needs no other one.
          if (refusal.status !== 429) throw refusal;
        });
        throw new Refused('email not confirmed');
      }
      signIns.forget(tried);
      return json(await tokens.start(account.id));
    },

    async 'POST /auth/v1/recover'(visit) {
      const email = emailOf(fields(visit));
      const account = await accountOf(email);
      if (account) await links.send(visit, account.id, { to: email, kind: 'recovery' });
      return json({});
    },

    /** Sets a new password, which ends the account's other sign-ins. */
    async 'PUT /auth/v1/user'(visit) {
      const session = await tokens.session(visit.headers.authorization);
      const password = newPassword(fields(visit));
      const account = await store.reading(async (call) => {
        const { id } = await call.account();
        return call.one<EmailAccount>`select * from accounts where id = ${id}`;
      }, session);
      need(!account?.password || !(await opens(password, account.password)), 'same_password', 422);
      const seal = await sealed(password);
      await store.atomic(async (call) => {
        await call.one`update accounts set password = ${seal} where id = ${account?.id}`;
        await call.one`delete from sessions where account = ${account?.id} and id <> ${session?.id}`;
      });
      return json({ id: account?.id });
    },

    async 'POST /auth/v1/logout'(visit) {
      const session = await tokens.session(visit.headers.authorization);
      await store.atomic((call) => call.one`delete from sessions where id = ${session?.id}`);
      return { status: 204 };
    },
  };
}

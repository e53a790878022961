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
  /** None for whoever signs in with X, or has yet to choose one. */
  password: string | null;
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
  /** Wrong passwords and addresses, whoever's they are. Some schools and phone networks have one address for everybody. */
  const mistakes = limit(40, 60);
  const newPasswords = limit(10, 60);
  const links = mailLinks({ store, tokens, post, settings });

  function accountOf(email: string) {
    return store.reading((call) => call.one<EmailAccount>`select * from accounts where email = ${email}`);
  }

  function confirm(visit: Visit, { id }: EmailAccount, email: string) {
    return links.send(visit, id, { to: email, kind: 'signup' });
  }

  /** An account that was made and never confirmed, for whoever knows its password: its mail may never have come. */
  async function unconfirmed(email: string, password: string, from: string) {
    const account = await accountOf(email);
    const isTheirs = account && !account.confirmed_at && (await opens(password, account.password, from));
    return isTheirs ? account : undefined;
  }

  return {
    ...links.doors,

    async 'POST /auth/v1/signup'(visit) {
      const given = fields(visit);
      const email = emailOf(given);
      const chosen = newPassword(given);
      newcomers.count(visit.from);
      const password = await sealed(chosen, visit.from);
      const { korl_handle: asked = null } = (given.data ?? {}) as { korl_handle?: unknown };
      const wanted = handle(asked) ? asked : null;
      // The first sign-up with an address holds it for a day, and ends the mails of the one before: the owner of the
      // address could else activate a stranger's password.
      const fresh = await store.atomic(async (call) => {
        const account = await call.one<EmailAccount>`
          insert into accounts (kind, email, password, wanted, created_at, confirmed_at)
          values ('email', ${email}, ${password}, ${wanted}, ${call.now}, ${settings.confirmByMail ? null : call.now})
          on conflict (email) do update
          set password = excluded.password, wanted = excluded.wanted, created_at = excluded.created_at
          where accounts.confirmed_at is null and accounts.created_at < ${new Date(call.now.getTime() - DAY)}
          returning *`;
        await call.all`delete from mail_links where account = ${account?.id}`;
        return account;
      });
      const made = fresh ?? (await unconfirmed(email, chosen, visit.from));
      need(made, 'user already registered', 422);
      if (made.confirmed_at) return json(await tokens.start(made.id));
      await confirm(visit, made, email);
      return json({ id: made.id, email });
    },

    async 'POST /auth/v1/token'(visit) {
      const given = fields(visit);
      if (visit.address.searchParams.get('grant_type') === 'refresh_token')
        return json(await tokens.refresh(String(given.refresh_token), visit.from));
      const email = emailOf(given);
      const tried = `${visit.from} ${email}`;
      signIns.count(tried);
      mistakes.check(visit.from);
      const account = await accountOf(email);
      const isRight = await opens(String(given.password), account?.password, visit.from);
      if (!isRight) mistakes.count(visit.from);
      need(account && isRight, 'invalid login credentials');
      // Of many tries at once, the right one tells nothing after so many others.
      mistakes.check(visit.from);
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
      mistakes.check(visit.from);
      const account = await accountOf(email);
      if (account) await links.send(visit, account.id, { to: email, kind: 'recovery' });
      else mistakes.count(visit.from);
      return json({});
    },

    /** Sets a new password, which ends the account's other sign-ins, and the links of its mails. */
    async 'PUT /auth/v1/user'(visit) {
      const session = await tokens.session(visit.headers.authorization);
      const password = newPassword(fields(visit));
      const account = await store.reading(async (call) => {
        const { id } = await call.account();
        return call.one<EmailAccount>`select * from accounts where id = ${id}`;
      }, session);
      need(account, 'not_signed_in');
      newPasswords.count(account.id);
      const isSame = account.password && (await opens(password, account.password, account.id));
      need(!isSame, 'same_password', 422);
      const seal = await sealed(password, account.id);
      await store.atomic(async (call) => {
        await call.one`update accounts set password = ${seal} where id = ${account.id}`;
        await call.one`delete from sessions where account = ${account.id} and id <> ${session?.id}`;
        await call.all`delete from mail_links where account = ${account.id}`;
      });
      return json({ id: account.id });
    },

    async 'POST /auth/v1/logout'(visit) {
      const session = await tokens.session(visit.headers.authorization);
      await store.atomic((call) => call.one`delete from sessions where id = ${session?.id}`);
      return { status: 204 };
    },
  };
}

/** Links in mails. Each signs an account in, once, within a day. */
import { randomBytes } from 'node:crypto';
import { DAY } from '../../records/time.ts';
import type { PublicSettings } from '../../settings.ts';
import { hashed } from '../call.ts';
import { Refused } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';
import type { HttpRequest, Routes } from '../http/http.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { smallPage } from '../http/small-page.ts';
import { isReported } from '../outages.ts';
import type { Store } from '../store.ts';
import type { LoginAttempts } from './login-attempts.ts';
import type { SendMail } from './mail.ts';
import { verifyPassword } from './passwords.ts';
import { gameUrl, redirectBack } from './redirects.ts';
import type { Tokens } from './tokens.ts';

interface MailLink {
  account: string;
  kind: 'signup' | 'recovery';
  /** The account's password hash. */
  password: string | null;
}

const expiredLink = { error_description: 'This link was used before, or is too old.' };

function codeIn({ address }: HttpRequest) {
  return hashed(address.searchParams.get('token') ?? '');
}

/** The city's address in the browser. Behind a proxy, only the page's `Origin` header tells whether it uses https. */
function browserOrigin({ address, headers }: HttpRequest) {
  const secure = address.origin.replace('http:', 'https:');
  return headers.origin === secure ? secure : address.origin;
}

/** The page behind a link. Mail scanners open links too, so only its buttons use the link up. */
function linkPage({ kind }: MailLink, mistake = '') {
  const title = kind === 'signup' ? 'Welcome to the city' : 'Forgot your password?';
  // Someone else may have signed up with this address, so its owner can set a new password.
  const activation = `<form method="post" class="cbox">
      <h1>${title}</h1>
      <label class="cfield">Your password <input type="password" name="password" autocomplete="current-password" required autofocus></label>
      <p role="alert" class="dn">${mistake}</p>
      <button class="btn">Activate my account</button>
    </form>
    <form method="post" class="cbox">
      <p>Forgot it, or didn’t sign up yourself?</p>
      <button class="btn ghost">Set a new password</button>
    </form>`;
  const recovery = `<form method="post" class="cbox">
      <h1>${title}</h1>
      <p>You can choose a new one now.</p>
      <button class="btn" autofocus>Set a new password</button>
    </form>`;
  return smallPage(title, kind === 'signup' ? activation : recovery);
}

interface Services {
  store: Store;
  tokens: Tokens;
  sendMail: SendMail;
  settings: PublicSettings;
  loginAttempts: LoginAttempts;
}

export function mailLinks({ store, tokens, sendMail, settings, loginAttempts }: Services) {
  const page = gameUrl(settings);
  const mailsByVisitor = rateLimit(4, 60);
  const mailsByAddress = rateLimit(20, 60);

  /** Whether the address has had many mails within the hour and still has a valid link. */
  async function isOverMailLimit(account: string, client: string, to: string) {
    try {
      mailsByVisitor.count(client);
      mailsByAddress.count(to);
      return false;
    } catch {
      const unused = await store.reading(
        (call) =>
          call.one`select code from mail_links where account = ${account} and expires_at > ${call.now}`,
      );
      return Boolean(unused);
    }
  }

  /** Returns undefined if the link is used or expired. */
  function find(visit: HttpRequest) {
    return store.reading(
      (call) => call.one<MailLink>`select account, mail_links.kind, password
        from mail_links join accounts on accounts.id = account
        where code = ${codeIn(visit)} and expires_at > ${call.now}`,
    );
  }

  async function send(visit: HttpRequest, account: string, mail: { to: string; kind: MailLink['kind'] }) {
    const client = `${visitorAt(visit.from)} ${mail.to}`;
    if (await isOverMailLimit(account, client, mail.to)) return;
    const code = randomBytes(32).toString('base64url');
    await store.atomic(
      (call) => call.one`insert into mail_links (code, account, kind, expires_at)
        values (${hashed(code)}, ${account}, ${mail.kind}, ${new Date(call.now.getTime() + DAY)})`,
    );
    const link = new URL('/auth/v1/verify', settings.backend || settings.siteAddress || browserOrigin(visit));
    link.searchParams.set('token', code);
    const [subject, opening] =
      mail.kind === 'signup'
        ? [
            'Confirm your email for Korl Zezo',
            'Welcome to the city! Open this link to activate your account:',
          ]
        : ['Set a new password for Korl Zezo', 'Open this link to set a new password:'];
    const text = `${opening}\n\n${link}\n\nIt works once, within a day. If you didn't ask for it, ignore this mail.`;
    await sendMail({ to: mail.to, subject, text }).catch((error) => {
      if (!isReported(error)) console.error('The mail server refused a mail:', error.message);
      mailsByVisitor.reset(client);
      mailsByAddress.reset(mail.to);
      throw new Refused('mail_not_sent', 503);
    });
  }

  const routes: Routes = {
    async 'GET /auth/v1/verify'(visit) {
      const link = await find(visit);
      return link ? linkPage(link) : redirectBack(page, expiredLink);
    },

    /** Signs in with the account's password, or without one to set a new password. */
    async 'POST /auth/v1/verify'(visit) {
      const link = await find(visit);
      if (!link) return redirectBack(page, expiredLink);
      const typed = new URLSearchParams(visit.body.toString()).get('password');
      if (typed !== null && !(await verifyPassword(typed, link.password, visit.from)))
        return linkPage(link, 'That isn’t the password of this account.');
      const isNew = typed === null;
      const account = await store.atomic(async (call) => {
        const used = await call.one`delete from mail_links
          where code = ${codeIn(visit)} and expires_at > ${call.now} returning code`;
        if (!used) return;
        // The password and name from before the confirmation may be a stranger's.
        if (isNew)
          await call.one`update accounts set password = null, wanted = null
            where id = ${link.account} and confirmed_at is null`;
        return call.one<{
          id: string;
          password: string | null;
        }>`update accounts set confirmed_at = coalesce(confirmed_at, ${call.now})
          where id = ${link.account} and (${isNew} or password = ${link.password}) returning id, password`;
      });
      if (!account) return redirectBack(page, expiredLink);
      const signedIn = { ...(await tokens.start(account.id)), type: isNew ? 'recovery' : 'signup' };
      return redirectBack(page, signedIn, loginAttempts.remember(visit, account));
    },
  };

  return { send, routes };
}

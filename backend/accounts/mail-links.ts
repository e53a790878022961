/** The links in our mails, each of which signs an account in, once, within a day. */
import { randomBytes } from 'node:crypto';
import { DAY } from '../../records/time.ts';
import type { PublicSettings } from '../../settings.ts';
import { hashed } from '../call.ts';
import { Refused } from '../define.ts';
import { isTold } from '../gone.ts';
import type { Doors, Visit } from '../http/http.ts';
import { limit } from '../http/limit.ts';
import { smallPage } from '../http/small-page.ts';
import { inTurn } from '../in-turn.ts';
import type { Store } from '../store.ts';
import type { Post } from './mail.ts';
import { pageToReturnTo, returning } from './returning.ts';
import type { Tokens } from './tokens.ts';

interface MailLink {
  account: string;
  kind: 'signup' | 'recovery';
}

const usedUp = { error_description: 'This link was used before, or is too old.' };

function codeIn({ address }: Visit) {
  return hashed(address.searchParams.get('token') ?? '');
}

interface Needs {
  store: Store;
  tokens: Tokens;
  post: Post;
  settings: PublicSettings;
}

export function mailLinks({ store, tokens, post, settings }: Needs) {
  const sentMails = limit(4, 60);

  async function send(visit: Visit, account: string, mail: { to: string; kind: MailLink['kind'] }) {
    sentMails.count(mail.to);
    const code = randomBytes(32).toString('base64url');
    await store.atomic(
      (call) => call.one`insert into mail_links (code, account, kind, expires_at)
        values (${hashed(code)}, ${account}, ${mail.kind}, ${new Date(call.now.getTime() + DAY)})`,
    );
    const link = new URL('/auth/v1/verify', settings.backend || settings.siteAddress || visit.address.origin);
    link.searchParams.set('token', code);
    link.searchParams.set('redirect_to', pageToReturnTo(visit, settings.siteAddress));
    const [subject, opening] =
      mail.kind === 'signup'
        ? [
            'Confirm your email for Korl Zezo',
            'Welcome to the city! Open this link to activate your account:',
          ]
        : ['Set a new password for Korl Zezo', 'Open this link to set a new password:'];
    const text = `${opening}\n\n${link}\n\nIt works once, within a day. If you didn't ask for it, ignore this mail.`;
    await post({ to: mail.to, subject, text }).catch((error) => {
      if (!isTold(error)) console.error('The mail server took no mail:', error.message);
      sentMails.forget(mail.to);
      throw new Refused('mail_not_sent', 503);
    });
  }

  const doors: Doors = {
    /** Where the links in our mails lead. Mail programs look at them, too, so only the button uses one up. */
    async 'GET /auth/v1/verify'(visit) {
      const link = await inTurn(
        store,
        visit.from,
        store.reading,
        (call) => call.one<MailLink>`select account, kind from mail_links
          where code = ${codeIn(visit)} and expires_at > ${call.now}`,
      );
      if (!link) return returning(pageToReturnTo(visit, settings.siteAddress), usedUp);
      const [title, text, button] =
        link.kind === 'signup'
          ? ['Welcome to the city', 'Your email address is right.', 'Activate my account']
          : ['Forgot your password?', 'You can choose a new one now.', 'Set a new password'];
      return smallPage(
        title,
        `<form method="post" class="cbox"><h1>${title}</h1><p>${text}</p><button class="btn" autofocus>${button}</button></form>`,
      );
    },

    async 'POST /auth/v1/verify'(visit) {
      const page = pageToReturnTo(visit, settings.siteAddress);
      const link = await inTurn(store, visit.from, store.atomic, async (call) => {
        const used = await call.one<MailLink>`delete from mail_links
          where code = ${codeIn(visit)} and expires_at > ${call.now} returning account, kind`;
        // Whoever has signed up with an address that isn't theirs knows the password of before.
        if (used)
          await call.one`update accounts set confirmed_at = coalesce(confirmed_at, ${call.now}),
              password = case when confirmed_at is null and ${used.kind} = 'recovery' then null else password end
            where id = ${used.account}`;
        return used;
      });
      return returning(page, link ? { ...(await tokens.start(link.account)), type: link.kind } : usedUp);
    },
  };

  return { send, doors };
}

import type { Mail } from '../accounts/mail.ts';
import { need } from '../define.ts';
import type { Doors, Visit } from '../http/http.ts';
import { plain, smallPage } from '../http/small-page.ts';
import type { Store } from '../store.ts';

const here = /^(localhost|127\.0\.0\.1|\[::1\])$/;

/** The mails let their reader into the accounts, so only this machine may see them, and no page from elsewhere. */
function isHere({ from, address, headers }: Visit, siteAddress: string) {
  const isPublic = siteAddress && !here.test(new URL(siteAddress).hostname);
  const isPassedOn = headers['x-forwarded-for'] || headers.forwarded;
  return /^(::1|(::ffff:)?127\..*)$/.test(from) && here.test(address.hostname) && !isPublic && !isPassedOn;
}

/** In place of the players' mailboxes: the mails that our accounts would have sent. */
export function mailbox(store: Store, siteAddress: string): Doors {
  return {
    async 'GET /outside/mail'(visit) {
      need(
        isHere(visit, siteAddress),
        'The mails can only be read on the machine that the city runs on.',
        403,
      );
      const mails = await store.reading(
        (call) => call.all<Mail>`select * from mails order by id desc limit 50`,
      );
      const letters = mails.map(({ to, subject, text }) => {
        const linked = plain(text).replace(/https?:\S+/, (link) => `<a href="${link}">${link}</a>`);
        return `<article class="cbox"><h1>${plain(subject)}</h1><p>To ${plain(to)}</p><pre>${linked}</pre></article>`;
      });
      return smallPage('Mails', letters.join('') || '<p>No mails yet.</p>');
    },
  };
}

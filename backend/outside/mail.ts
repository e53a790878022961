import { createHmac } from 'node:crypto';
import type { Mail } from '../accounts/mail.ts';
import { need } from '../define.ts';
import type { Routes } from '../http/http.ts';
import { escapeHtml, smallPage } from '../http/small-page.ts';
import type { Store } from '../store.ts';

/**
 * Shows the mails that accounts would have received. Their links sign the reader in, so the page needs a secret key.
 */
export function mailbox(store: Store, signingKey: string) {
  const key = createHmac('sha256', signingKey).update('mails').digest('base64url');
  const routes: Routes = {
    async 'GET /outside/mail'({ address }) {
      need(
        address.searchParams.get('key') === key,
        'The server tells where the mails are when it starts.',
        403,
      );
      const mails = await store.reading(
        (call) => call.all<Mail>`select * from mails order by id desc limit 50`,
      );
      const letters = mails.map(({ to, subject, text }) => {
        const linked = escapeHtml(text).replace(/https?:\S+/, (link) => `<a href="${link}">${link}</a>`);
        return `<article class="cbox"><h1>${escapeHtml(subject)}</h1><p>To ${escapeHtml(to)}</p><pre>${linked}</pre></article>`;
      });
      const page = smallPage('Mails', letters.join('') || '<p>No mails yet.</p>');
      return { ...page, headers: { 'referrer-policy': 'no-referrer' } };
    },
  };
  return { routes, path: `/outside/mail?key=${key}` };
}

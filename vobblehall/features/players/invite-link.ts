import { WELCOME } from '../../../records/players/invites.ts';
import { linkOut, v3Btn } from '../../panel/kit.ts';
import { linkField } from '../../panel/link-field.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';

export function shareLink(box: HTMLElement, handle: string) {
  const link = linkOf(handle);
  linkField(box, link, 'Your invite link');
  const row = el('div', 'crow');
  linkOut(
    row,
    'Share on X',
    `${SETTINGS.xProfiles}intent/post?${new URLSearchParams({ text: postText(), url: link })}`,
  );
  const text = `Join me in Korl Zezo: ${pts(WELCOME)} coins + a free plot to start`;
  linkOut(row, 'Share on Telegram', `${SETTINGS.telegramShare}?${new URLSearchParams({ url: link, text })}`);
  if ('share' in navigator)
    v3Btn(row, '📤 Share', () => share({ title: 'Korl Zezo', text, url: link }), 'ghost');
  box.append(row);
}

function linkOf(handle: string) {
  const site = SETTINGS.siteAddress || location.origin;
  return `${site}/vobblehall/?ref=${encodeURIComponent(handle.replace(/^@/, ''))}#city`;
}

function postText() {
  const [account] = SETTINGS.xAccount.split('/').slice(-1);
  const mention = account ? ` on @${account}` : '';
  return `I'm building my empire in Korl Zezo${mention}. Join with my link and get ${pts(WELCOME)} city coins + a free plot next to mine 🏙️`;
}

/** Closing the share menu rejects, too. */
async function share(data: ShareData) {
  await navigator.share(data).catch(() => {});
}

import { toast } from '../../../core/message.ts';
import { askText } from '../../../shared/ask.ts';
import { gameAddress } from '../../../shared/sending.ts';
import type { MarketItem } from './markets.ts';

/** The address that opens an offer for everybody, also when it is sent from the phone app. */
export function addressOf({ id }: Pick<MarketItem, 'id'>) {
  return `#market?i=${encodeURIComponent(id)}`;
}

export function mkShare(item: MarketItem) {
  const text = `${item.name} is for sale in the Korl Zezo Marketplace`;
  return shareLink({ title: item.name, text, url: gameAddress() + addressOf(item) }, '🔗 Link copied');
}

/** Hands a link to whatever the device sends with, or to the clipboard, and says so. */
export async function shareLink(link: { title: string; text: string; url: string }, copied: string) {
  const { url } = link;
  if (navigator.share) {
    // Closing the sheet is no failure.
    await navigator.share(link).catch(() => {});
    return;
  }
  try {
    await navigator.clipboard.writeText(url);
    toast(copied);
  } catch {
    await askText({ title: 'Copy this link:', value: url, yes: 'Done' });
  }
}

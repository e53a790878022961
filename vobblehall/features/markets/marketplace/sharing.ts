import { toast } from '../../../core/message.ts';
import { askText } from '../../../shared/ask.ts';
import { gameAddress } from '../../../shared/sharing.ts';
import type { MarketItem } from './markets.ts';

/** Returns the hash of the address that opens an offer. */
export function addressOf({ id }: Pick<MarketItem, 'id'>) {
  return `#market?i=${encodeURIComponent(id)}`;
}

export function mkShare(item: MarketItem) {
  const text = `${item.name} is for sale in the Korl Zezo Marketplace`;
  return shareLink({ title: item.name, text, url: gameAddress() + addressOf(item) }, '🔗 Link copied');
}

export async function shareLink(link: { title: string; text: string; url: string }, copied: string) {
  const { url } = link;
  if (navigator.share) {
    // Closing the share menu rejects, too.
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

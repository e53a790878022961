import { toast } from '../../../core/message.ts';
import { askText } from '../../../shared/ask.ts';
import type { MarketItem } from './markets.ts';

/** The address that opens an offer for everybody, also when it is sent from the phone app. */
export function addressOf({ id }: Pick<MarketItem, 'id'>) {
  return `#market?i=${encodeURIComponent(id)}`;
}

export async function mkShare(item: MarketItem) {
  const url = `${SETTINGS.siteAddress || location.origin}/vobblehall/${addressOf(item)}`;
  const text = `${item.name} is for sale in the Korl Zezo Marketplace`;
  if (navigator.share) {
    // Closing the sheet is no failure.
    await navigator.share({ title: item.name, text, url }).catch(() => {});
    return;
  }
  try {
    await navigator.clipboard.writeText(url);
    toast('🔗 Link copied');
  } catch {
    await askText({ title: 'Copy this link:', value: url, yes: 'Done' });
  }
}

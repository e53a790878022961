import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { toast } from '../../../core/message.ts';
import { askText } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';

/** The address that opens a work in the market. */
export function addressOf({ id }: Pick<CreationRecord, 'id'>) {
  return `${SETTINGS.siteAddress || location.origin}/vobblehall/?cr=${id}#city`;
}

export async function crShare(work: CreationRecord) {
  const { name, price } = work;
  const url = addressOf(work);
  const text = `"${name}" on the Korl Zezo market${price ? ` for ${pts(price)} $KORL` : ''} 🏙️`;
  if (navigator.share) {
    // Closing the sheet is no failure.
    await navigator.share({ title: name, text, url }).catch(() => {});
    return;
  }
  try {
    await navigator.clipboard.writeText(url);
    toast('🔗 Link copied. Share it anywhere.');
  } catch {
    await askText({ title: 'Copy this link:', value: url, yes: 'Done' });
  }
}

import type { PlotTile } from '../../../../records/city.ts';
import { type PartnerShare, partLeft, SHARE_LIMITS } from '../../../../records/money/partners.ts';
import { rpc } from '../../../core/backend.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { askNumber, askText } from '../../../shared/ask.ts';
import { itemAt } from '../../land/building-rules.ts';
import { clampToRange, fairRange } from '../fair-prices.ts';

/** For businesses that have no price in the catalogue. */
const DEFAULT_COST = 10_000;

/** Asks the owner of a business for a partner and the terms, and sends the offer. */
export async function v7Invite(tile: PlotTile, button?: HTMLButtonElement) {
  const { name, cost } = itemAt(tile);
  const most = largestPart(await rpc('empire_partners_me').catch(() => []), tile);
  if (!most) return refuse('share_full');
  const handle = await askText({
    title: `Which player do you want as partner in your ${name}? (their @name)`,
    value: '@',
    maxLength: 16,
    yes: 'Next',
  });
  if (!handle || handle === '@') return;
  const offer = { p_x: tile.x, p_y: tile.y, p_handle: handle, p_pct: SHARE_LIMITS.least };
  // Checks whether this player can be a partner, before asking for the terms.
  if (!(await pricesOf(offer))) return;
  const pct = await askNumber({
    title: `What % of the rent do they get? (${SHARE_LIMITS.least} to ${most})`,
    value: Math.min(20, most),
    least: SHARE_LIMITS.least,
    most,
    yes: 'Next',
  });
  if (pct === null) return;
  offer.p_pct = pct;
  const range = await pricesOf(offer);
  if (!range) return;
  const price = await askNumber({
    title: 'What do they pay you once for it? (coins)',
    text: range.most
      ? fairRange(range)
      : 'They can pay you nothing for now. It grows with the rent of you both.',
    value: clampToRange(Math.round(((cost || DEFAULT_COST) * pct) / 100), range),
    ...range,
    yes: 'Send offer',
  });
  if (price === null) return;
  await zezoAct('empire_partner_invite', { ...offer, p_price: price }, `🤝 Offer sent to ${handle}`, button);
}

function pricesOf(offer: { p_x: number; p_y: number; p_handle: string; p_pct: number }) {
  return rpc('empire_partner_prices', offer).catch((refusal) => refuse(refusal));
}

/** Returns the largest share that is left, in percent. Open offers count as taken. */
export function largestPart(shares: PartnerShare[], { x, y }: PlotTile) {
  const others = shares.filter((share) => share.i_own && share.x === x && share.y === y);
  return partLeft(others.map(({ pct }) => pct));
}

import type { PlotTile } from '../../../../records/city.ts';
import { PART, type PartnerShare, partLeft } from '../../../../records/money/partners.ts';
import { rpc } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { askNumber, askText } from '../../../shared/ask.ts';
import { itemAt } from '../../land/building-rules.ts';

/** Where the catalogue has no price for a business. */
const USUAL_COST = 10_000;

/** What the city says where less may do. */
const TOO_HIGH = ['gets_too_much', 'gets_too_much_at_once', 'other_gives_too_much', 'unpaid_deals'];

/** Asks whom the owner of a business wants as a partner, and on what terms. */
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
  const pct = await askNumber({
    title: `What % of the rent do they get? (${PART.least} to ${most})`,
    value: Math.min(20, most),
    least: PART.least,
    most,
    yes: 'Next',
  });
  if (pct === null) return;
  const offer = { p_x: tile.x, p_y: tile.y, p_handle: handle, p_pct: pct };
  let value = Math.round(((cost || USUAL_COST) * pct) / 100);
  let refusal: unknown;
  const note = async (refused: unknown) => {
    refusal = refused;
    return null;
  };
  // A price that was refused is asked for again, lower, with everything else as it was.
  for (;;) {
    const price = await askNumber({
      title: 'What do they pay you once for it? (coins)',
      value,
      least: 0,
      yes: 'Send offer',
    });
    if (price === null) return;
    const said = `🤝 Offer sent to ${handle}`;
    if (await zezoAct('empire_partner_invite', { ...offer, p_price: price }, said, button, note)) return;
    if (!TOO_HIGH.includes(textOf(refusal))) return;
    value = Math.floor(price / 2);
  }
}

/** What the other partners leave, with those who haven't answered yet. */
export function largestPart(shares: PartnerShare[], { x, y }: PlotTile) {
  const others = shares.filter((share) => share.i_own && share.x === x && share.y === y);
  return partLeft(others.map(({ pct }) => pct));
}

import type { AuctionRow } from '../../../../records/markets/auctions.ts';
import { MAX_BID, PAYMENT_HOURS } from '../../../../records/markets/offers.ts';
import { rpc } from '../../../core/backend.ts';
import { toastImportant } from '../../../core/message.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { askNumber } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';

/** Asks for a bid and places it. Returns false if the player cancels. */
export async function bidOn({ id }: Pick<AuctionRow, 'id'>, button: HTMLButtonElement) {
  // Others may have bid since the list was loaded. This also refuses players who can't bid, before they are asked.
  const least = await rpc('empire_auction_least', { p_id: id }).catch((refusal) => {
    refuse(refusal, cErr(refusal), toastImportant);
  });
  if (!least) return true;
  const price = await askNumber({
    title: `Your bid in $KORL (at least ${pts(least)})`,
    text: `If you win you pay from your wallet within ${PAYMENT_HOURS} hours.`,
    value: least,
    least,
    most: MAX_BID,
    yes: 'Bid',
  });
  if (price === null) return false;
  await zezoAct(
    'empire_auction_bid',
    { p_id: id, p_price: price },
    `🔨 Bid placed: ${pts(price)} $KORL`,
    button,
  );
  return true;
}

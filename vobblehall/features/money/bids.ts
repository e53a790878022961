import { type Currency, PAYMENT_HOURS } from '../../../records/markets/offers.ts';
import { rpc } from '../../core/backend.ts';
import { isRefused } from '../../core/errors.ts';
import { GE } from '../../core/wallet/provider.ts';
import { ZEZO } from '../../map/state.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { askChoice, type Question } from '../../shared/ask.ts';

/**
 * Returns the range of bids that the owner could accept, with a suggested value. If the player can't bid at all, tells
 * them why and returns undefined.
 */
export async function bidsFor(
  p_kind: string,
  p_id: number,
  p_currency: Currency,
  { least = 1, usual }: { least?: number; usual?: number | undefined },
) {
  const args = { p_kind, p_id, p_currency, p_least: least };
  const range = await rpc('empire_offer_prices', args).catch((refusal) => refuse(refusal));
  if (!range || !usual) return range;
  return { ...range, value: Math.min(range.most, Math.max(range.least, usual)) };
}

/**
 * Asks for the currency of a bid. Only offers those that the player can pay in and the owner can accept. If there is
 * none, returns coins, and `bidsFor` tells the reason.
 */
export async function askCurrency(p_kind: string, p_id: number, question: Omit<Question, 'yes'>) {
  const may = (p_currency: Currency) =>
    rpc('empire_offer_prices', { p_kind, p_id, p_currency, p_least: 1 }).then(
      () => true,
      // A failed request doesn't rule a currency out.
      (failure) => !isRefused(failure),
    );
  const hasWallet = Boolean(ZEZO.me?.wallet || GE());
  const [coins, korl] = await Promise.all([may('coins'), hasWallet && may('korl')]);
  if (!korl) return 'coins';
  if (!coins) return 'korl';
  return askChoice<Currency>(question, [
    { value: 'coins', title: 'City coins', text: 'Paid at once when they accept' },
    { value: 'korl', title: '$KORL', text: `You have ${PAYMENT_HOURS} hours to pay from your wallet` },
  ]);
}

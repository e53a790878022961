import type { Currency } from '../../../../records/markets/offers.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { ask, askNumber } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';
import { askCurrency, bidsFor } from '../../money/bids.ts';
import { hasWallet } from '../../wallet/wallet-here.ts';

export function priceIn(currency: Currency, price: number) {
  return currency === 'korl' ? `${pts(price)} $KORL` : coins(price);
}

interface Terms {
  least?: number;
  /** The message for lower bids. */
  tooLow?: (least: number) => string;
  title?: string;
  /** A hint for the player, such as the bids of others. */
  text?: string;
  success?: (price: number) => string;
}

/**
 * Asks for a bid on another player's property, and sends it to the owner. `usual` is the suggested bid. If it only has
 * a value in $KORL, the player isn't asked for the currency.
 */
export async function bidFor(
  kind: string,
  id: number,
  name: string,
  owner: string,
  button?: HTMLButtonElement,
  usual?: { korl: number; coins?: number },
  { least = 1, tooLow, title, text, success }: Terms = {},
) {
  const isKorlOnly = usual && usual.coins === undefined;
  // Without a wallet, the player couldn't pay if the owner accepts.
  if (isKorlOnly && !ZEZO.me?.wallet && !hasWallet()) return;
  const question = { title: `Buy ${name} from ${owner}?`, text: 'How do you want to pay?' };
  const currency = isKorlOnly ? 'korl' : await askCurrency(kind, id, question);
  if (!currency) return;
  const unit = currency === 'korl' ? '$KORL' : 'coins';
  const range = await bidsFor(kind, id, currency, { least, usual: usual?.[currency] });
  if (!range) return;
  const price = await askNumber({
    title: title ?? `Your offer for ${name} (${unit}):`,
    text: `${text ? `${text} · ` : ''}Your offer holds for a week.`,
    ...range,
    ...(tooLow && { tooLow: tooLow(range.least) }),
    yes: 'Send offer',
  });
  if (price === null) return;
  const offer = { p_kind: kind, p_id: id, p_currency: currency, p_price: price };
  await zezoAct(
    'empire_offer_make',
    offer,
    success?.(price) ?? `💬 Offer sent to ${owner}. You'll see the answer under Offers.`,
    button,
  );
}

/** Whether to take a bid back. If it has won an auction, asks first, as the player couldn't bid for a week. */
export function confirmGivingUp(name: string, led: boolean) {
  const question = {
    title: `Give up ${name}?`,
    text: 'You won it at an auction. If you don’t pay, you can’t bid at auctions for a week.',
    yes: 'Give it up',
    no: 'Keep it',
  };
  return led ? ask(question) : true;
}

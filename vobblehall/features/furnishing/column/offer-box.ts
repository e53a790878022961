import type { FurnitureRow } from '../../../../records/furnishing/furniture.ts';
import type { Currency } from '../../../../records/markets/offers.ts';
import { PROPERTY_PRICES } from '../../../../records/markets/property.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { isRefused } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import {
  inEnglish,
  numberIn,
  reportInvalidNumber,
  setText,
  takeNumbers,
} from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';
import { readNumber } from '../../../shared/read-number.ts';
import { clampToRange } from '../../money/fair-prices.ts';
import { hasWallet } from '../../wallet/wallet-here.ts';
import type { RoomState, StandingPiece } from '../room.ts';

const CURRENCIES = [
  ['korl', '$KORL'],
  ['coins', 'Zezo coins'],
] as const;

/** What the player has written. Kept while the column is rebuilt. An empty text stands for the suggested price. */
const written = { piece: 0, currency: 'korl' as Currency, text: '' };

/** Adds a box in which visitors offer $KORL or coins for a piece of furniture. `usual` are the suggested prices. */
export function roomOffer(
  box: HTMLElement,
  room: RoomState,
  { id }: StandingPiece,
  row: FurnitureRow | undefined,
  usual: Record<Currency, number>,
) {
  const canPayKorl = Boolean(ZEZO.me?.wallet || GE());
  if (written.piece !== id)
    Object.assign(written, { piece: id, currency: canPayKorl ? 'korl' : 'coins', text: '' });
  const { most } = PROPERTY_PRICES;
  let least = 0;
  /** Why the player can't make an offer in this currency. */
  let refusal: unknown;

  const input = el('input');
  input.ariaLabel = 'Your offer';
  input.oninput = () => {
    written.text = input.value;
  };
  const field = el('label', 'cfield');
  field.append(input);
  let isChosen = written.text !== '';
  const choose = (currency: Currency) => {
    isChosen = true;
    Object.assign(written, { currency, text: '' });
    void showPrice();
  };
  let choice = choiceOf('Pay with', CURRENCIES, written.currency, choose);
  const text = `Like it? Make ${room.owner} an offer. $KORL goes straight to their wallet (${korlSale.fee}% fee: ${korlSale.treasury}% treasury, ${korlSale.burned}% burned).`;
  box.append(el('p', null, text), choice, field);
  v3Btn(box, '💬 Send offer', send);
  void showPrice();

  async function showPrice() {
    const { currency } = written;
    refusal = undefined;
    suggest({ least: PROPERTY_PRICES[currency], most });
    const args = { p_kind: 'furn', p_id: id, p_currency: currency, p_least: least };
    try {
      const range = await rpc('empire_offer_prices', args);
      if (written.currency === currency) suggest(range);
    } catch (failure) {
      if (written.currency !== currency) return;
      refusal = failure;
      if (currency === 'korl' && !isChosen && isRefused(failure)) turnToCoins();
    }
  }

  /** Starts with coins if the owner can't take $KORL. */
  function turnToCoins() {
    const coins = choiceOf<Currency>('Pay with', CURRENCIES, 'coins', choose);
    choice.replaceWith(coins);
    choice = coins;
    choose('coins');
  }

  function suggest(range: { least: number; most: number }) {
    least = range.least;
    takeNumbers(input, range);
    const price = clampToRange(usual[written.currency], range);
    setText(input, written.text || localNumbers(inEnglish(price)));
  }

  async function send(button: HTMLButtonElement) {
    const isKorl = written.currency === 'korl';
    if (isKorl && !ZEZO.me?.wallet && !hasWallet()) return;
    if (refusal) return refuse(refusal);
    if (readNumber(input.value) < least) return toast(`The minimum is ${pts(least)}.`);
    if (reportInvalidNumber(input)) return;
    const price = numberIn(input);
    const title = `Offer ${pts(price)} ${isKorl ? '$KORL' : 'coins'} for this ${row?.name ?? 'item'}?`;
    if (!(await ask({ title, yes: 'Send offer' }))) return;
    const offer = { p_kind: 'furn', p_id: id, p_currency: written.currency, p_price: price };
    const success = `💬 Offer sent to ${room.owner}. You'll see the answer under Offers.`;
    await zezoAct('empire_offer_make', offer, success, button);
  }
}

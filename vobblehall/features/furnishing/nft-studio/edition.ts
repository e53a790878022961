/*
 * Shows one edition of a work with its price and its bids, and offers what the player may do with
 * each. A visitor can buy a listed edition or bid on it, the owner can accept open bids, and a
 * bidder can pay for or cancel their own. Accepting a $KORL bid doesn't finish the sale: the
 * bidder gets a Pay button once the bid's status is "accepted".
 */
import type { NftArt, NftBid, NftEdition } from '../../../../records/furnishing/nft-studio.ts';
import { PAYMENT_HOURS } from '../../../../records/markets/offers.ts';
import { taxes } from '../../../../records/money/taxes.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { bidFor, confirmGivingUp, priceIn } from '../../markets/bids/bidding.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { studioAct, studioChanged } from './state.ts';
import { USES } from './uses.ts';

const MIN_BID = 1000;

export function showEdition(box: HTMLElement, { name, use }: NftArt, edition: NftEdition) {
  const { serial, owner, listing, last, bids } = edition;
  const isMine = owner.toLowerCase() === myKey();
  const label = `"${name}" #${serial}`;
  const row = el('div', 'nftrow');
  row.append(el('span', null, `#${serial} · ${owner}`));
  if (listing) row.append(el('b', null, `${pts(listing.price)} $KORL`));
  else row.append(el('small', null, last === null ? 'not for sale' : `last ${pts(last)}`));
  box.append(row);
  if (listing && !isMine) {
    const buy = (button: HTMLButtonElement) =>
      korlPay('nftbuy', { listing: listing.id }, button, USES[use].bought, `Buy ${label}`);
    // Highlights only the first button, as the cheapest edition comes first.
    v3Btn(row, 'Buy', buy, box.querySelector('.btn') ? 'ghost' : '');
  }
  if (verified() && !isMine) v3Btn(row, '💎 Bid in $KORL', (button) => bid(label, edition, button), 'ghost');
  if (bids.length) box.append(el('small', 'nftbids', 'Bids · highest first'));
  for (const [index, one] of bids.entries()) showBid(box, label, one, { isTop: !index, isMine });
}

async function bid(label: string, { id, owner, bids, last }: NftEdition, button: HTMLButtonElement) {
  // Bids can be in other currencies, so the first bid of the list isn't enough. Taking the first
  // $KORL one relies on the bids arriving highest first.
  const top = bids.find(({ currency }) => currency === 'korl')?.price ?? 0;
  // Suggests 10% above the highest $KORL bid, or else above the last sale, or else above 20,000. A
  // top bid of 5,000 gives 5,500, no bid and no sale give 22,000, and a top bid of 500 would give
  // 550, which is raised to 1,000.
  const usual = Math.max(MIN_BID, Math.round((top || last || 20_000) * 1.1));
  // With no $KORL bid, `top` is 0, and spreading a number adds no properties, so the line about
  // the highest bid is left out.
  const terms = {
    least: MIN_BID,
    tooLow: (least: number) => `Bid at least ${pts(least)} $KORL.`,
    title: `Your bid for ${label} in $KORL (you choose the amount)`,
    ...(top && { text: `Highest bid now: ${pts(top)}` }),
    success: (price: number) => `💎 Bid placed: ${pts(price)} $KORL`,
  };
  await bidFor('nft', id, label, owner, button, { korl: usual }, terms);
  studioChanged();
}

function showBid(
  box: HTMLElement,
  label: string,
  { id, from, price, currency, status, mine, led }: NftBid,
  { isTop, isMine }: { isTop: boolean; isMine: boolean },
) {
  const row = el('div', 'nftrow');
  const state = status === 'accepted' ? ' · accepted, paying' : '';
  const cost = priceIn(currency, price);
  row.append(el('span', null, `${isTop ? '🏆 ' : ''}${from}${state}`), el('b', null, cost));
  box.append(row);

  // An accepted bid gets no second Accept button, only the note that it is being paid.
  if (isMine && status === 'open')
    v3Btn(row, 'Accept', async (button) => {
      const text =
        currency === 'korl'
          ? `They get ${PAYMENT_HOURS} hours to pay; ${korlSale.seller}% goes to your linked wallet (${korlSale.treasury}% KORLAN fee, ${korlSale.burned}% burned).`
          : `${taxes.sale}% of it goes to the city.`;
      if (!(await ask({ title: `Sell ${label} to ${from} for ${cost}?`, text, yes: 'Sell' }))) return;
      // The answer's `done` separates a finished sale from one that still waits for the bidder's
      // payment.
      const success = ({ done }: { done: boolean }) =>
        done ? '🤝 Sold!' : `🤝 Accepted. You get the $KORL as soon as ${from} pays.`;
      await studioAct('empire_offer_answer', { p_id: id, p_accept: true }, success, button);
    });
  // What follows is only for the bidder. An accepted bid gets both Pay and Cancel, as the Pay
  // branch doesn't return.
  if (!mine) return;
  if (status === 'accepted')
    v3Btn(row, 'Pay', (button) =>
      korlPay('offer', { listing: id }, button, '🖼️ Paid! The NFT is yours.', `Pay for ${label}`),
    );
  const cancel = async (button: HTMLButtonElement) => {
    if (await confirmGivingUp(label, led))
      await studioAct('empire_offer_cancel', { p_id: id }, 'Bid cancelled', button);
  };
  v3Btn(row, 'Cancel', cancel, 'ghost');
}

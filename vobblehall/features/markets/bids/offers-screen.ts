import { type Offers, PAYMENT_HOURS, type PlayerOffer } from '../../../../records/markets/offers.ts';
import { taxes } from '../../../../records/money/taxes.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import type { Answer, ArgumentsFor, Name } from '../../../core/procedures.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { nothingYet } from '../../../panel/nothing-yet.ts';
import { holding } from '../../../panel/promises.ts';
import { stableOrder } from '../../../panel/stable-order.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { confirmGivingUp, priceIn } from './bidding.ts';
import { aucItem } from './item-row.ts';
import { bidsOnChain, type ChainBid } from './on-chain.ts';
import { aucLeft } from './time-left.ts';

const offers = cachedAnswer('offers', readOffers, { follows: ['dealings', 'deeds'] });

async function readOffers() {
  // Bids on the chain are only known for a linked wallet.
  const markets = ZEZO.me?.wallet === null ? [] : bidsOnChain;
  const [answer, ...onChain] = await Promise.all([
    rpc('empire_offers_mine'),
    ...markets.map((readBids) => readBids()),
  ]);
  return { ...answer, onChain: onChain.flat() };
}

export function screen(body: HTMLElement) {
  v3Head(body, '💬 Offers', 'Bids on furniture and NFTs from home visits');
  if (!verified()) return showSignInPrompt(body);
  offers.show(body, ({ in: received, out: sent, onChain }) => {
    const own = v3Box(body, 'For your things');
    if (!received.length) nothingYet(own, 'house', `No offers yet. ${holding(OWN_HINTS)}`);
    for (const offer of stableOrder('offers', received, ({ id }) => id)) showReceived(own, offer);
    const others = v3Box(body, 'Your offers');
    if (!sent.length && !onChain.length) nothingYet(others, 'pawn', holding(OTHERS_HINTS));
    for (const bid of onChain) showOnChain(others, bid);
    for (const offer of sent) showMade(others, offer);
  });
}

/** Hints at what players can bid on. Parts with a screen are only shown if it is installed. */
const OWN_HINTS = [
  'Players can visit your home and bid on what they see.',
  { partners: 'players can bid on your shares in businesses' },
  { nft: 'they can bid on your NFTs, too' },
];
const OTHERS_HINTS = [
  'Visit a home (tap a house, then Look inside) and tap something you like.',
  { partners: 'tap a business on the map: under its shareholders you can bid on a share' },
  { nft: 'in the NFT Studio you can bid on any edition of a player' },
];

type OfferLabel = Pick<PlayerOffer, 'pic' | 'icon' | 'what' | 'price' | 'currency'>;

function rowOf(box: HTMLElement, { pic, icon, what, price, currency }: OfferLabel, line: string) {
  const isAddress = pic?.includes('/');
  const row = aucItem({
    name: `${what || 'Item'} · ${priceIn(currency, price)}`,
    sub: line,
    ...(pic && (isAddress ? { thumb: pic } : { spr: pic })),
    ...(icon && { icon }),
  });
  const buttons = el('div', 'crow');
  row.append(buttons);
  box.append(row);
  return buttons;
}

function stateOf({ status, until }: PlayerOffer) {
  return status === 'open' && until ? `holds for ${aucLeft(until)}` : status;
}

async function act<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  message: string | ((answer: Answer<N>) => string),
  button: HTMLButtonElement,
) {
  await zezoAct(action, args, message, button);
  offers.changed();
}

function showReceived(box: HTMLElement, offer: Offers['in'][number]) {
  const { id, from, what, price, currency, status, until } = offer;
  const isWaiting = status === 'accepted' && until;
  const state = isWaiting ? `accepted, they have ${aucLeft(until)} to pay` : stateOf(offer);
  const buttons = rowOf(box, offer, `from ${from} · ${state}`);
  if (status !== 'open') return;
  const accept = async (button: HTMLButtonElement) => {
    const isSure = await ask({
      title: `Sell ${what || 'it'} to ${from} for ${priceIn(currency, price)}?`,
      text:
        currency === 'korl'
          ? `They then have ${PAYMENT_HOURS} hours to pay; it moves to them once paid. You get ${korlSale.seller}%: ${korlSale.treasury}% goes to the treasury, ${korlSale.burned}% is burned.`
          : `${taxes.sale}% of it goes to the city.`,
      yes: 'Sell',
    });
    if (!isSure) return;
    const message = ({ done }: { done: boolean }) =>
      done ? '🤝 Sold!' : '🤝 Accepted. Waiting for their $KORL payment.';
    await act('empire_offer_answer', { p_id: id, p_accept: true }, message, button);
  };
  v3Btn(buttons, 'Accept', accept);
  const decline = (button: HTMLButtonElement) =>
    act('empire_offer_answer', { p_id: id, p_accept: false }, 'Declined', button);
  v3Btn(buttons, 'Decline', decline, 'ghost');
}

function showOnChain(box: HTMLElement, { what, pic, korl, to, takeBack }: ChainBid) {
  const offer = { pic, icon: null, what, price: korl, currency: 'korl' } as const;
  const buttons = rowOf(box, offer, `to ${to} · the $KORL waits in the contract`);
  const cancel = async (button: HTMLButtonElement) => {
    await takeBack(button);
    offers.changed();
  };
  v3Btn(buttons, 'Cancel', cancel, 'ghost');
}

function showMade(box: HTMLElement, offer: Offers['out'][number]) {
  const { id, to, what, currency, status, until, led } = offer;
  const isAccepted = status === 'accepted';
  const ended = status === 'sold' ? 'yours now' : stateOf(offer);
  const state = isAccepted ? `accepted, pay within ${until ? aucLeft(until) : '24h'}` : ended;
  const buttons = rowOf(box, offer, `to ${to} · ${state}`);
  if (isAccepted && currency === 'korl')
    v3Btn(buttons, 'Pay', async (button) => {
      const label = `Pay ${to} for ${what || 'the item'}`;
      await korlPay('offer', { listing: id }, button, "🤝 Paid! It's yours.", label);
      offers.changed();
    });
  const cancel = async (button: HTMLButtonElement) => {
    if (await confirmGivingUp(what || 'it', led))
      await act('empire_offer_cancel', { p_id: id }, 'Offer cancelled', button);
  };
  if (isAccepted || status === 'open') v3Btn(buttons, 'Cancel', cancel, 'ghost');
}

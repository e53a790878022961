import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showOfferOf } from '../../markets/marketplace/way-there.ts';
import { homeUses } from '../on-maps/uses.ts';
import { CR, CRW } from '../state.ts';
import { buyBoost } from '../trading/boosts.ts';
import { accept, nameOf, sell, unlist } from '../trading/selling.ts';
import { type CardAction, crCard } from './card.ts';
import { heading } from './heading.ts';
import { makerOf } from './names.ts';

/** What the player's wallet holds, with what they can do with it. */
export function ownedWorks(body: HTMLElement) {
  const { wallet, owned = [] } = CR.mine ?? {};
  body.append(heading('Owned onchain', 'In your linked wallet'));
  if (!wallet) return askForWallet(body);
  if (!owned.length) return body.append(el('p', 'cnone', 'Nothing onchain yet.'));
  const cards = el('div', 'works');
  cards.append(...owned.map((work) => crCard(work, ownersActions(work))));
  body.append(cards);
}

function askForWallet(body: HTMLElement) {
  body.append(el('p', 'cnone', 'Link a wallet, so that the game knows which creations you own.'));
  v3Btn(body, 'Link a wallet', () => {
    CRW.close?.();
    showScreen('holder');
  });
}

function showOffer(id: number) {
  CRW.close?.();
  showOfferOf(`c${id}`);
}

function ownersActions(work: CreationRecord): CardAction[] {
  const { price, offers = [] } = work;
  const bids = offers.map((offer) => ({
    text: `✅ Accept ${pts(offer.amount)} from ${nameOf(offer)}`,
    press: (button: HTMLButtonElement) => accept(work, offer, button),
  }));
  const prices = price
    ? [
        { text: 'Change price', isQuiet: true, press: (button: HTMLButtonElement) => sell(work, button) },
        { text: 'Take off sale', isQuiet: true, press: (button: HTMLButtonElement) => unlist(work, button) },
      ]
    : [
        {
          text: '💰 Sell',
          isQuiet: bids.length > 0,
          press: (button: HTMLButtonElement) => sell(work, button),
        },
      ];
  const spotlight = {
    text: '⭐ Spotlight',
    isQuiet: true,
    press: (button: HTMLButtonElement) => buyBoost('feature', work.id, button),
  };
  const slot = {
    text: '💎 Extra slot',
    press: (button: HTMLButtonElement) =>
      buyBoost(work.kind === 'house' ? 'mint_house' : 'mint_render', null, button),
  };
  const shown = work.waits ? [slot] : work.featured ? [] : [spotlight];
  const onMarket = { text: '🛍️ See it on the Marketplace', isQuiet: true, press: () => showOffer(work.id) };
  const uses = [...(makerOf(work)?.uses ?? []), ...homeUses].filter(({ fits }) => !fits || fits(work));
  return [
    ...bids,
    ...prices,
    ...(price && !work.waits ? [onMarket] : []),
    ...shown,
    ...uses.map(({ text, press }) => ({
      text,
      isQuiet: true,
      press: (button: HTMLButtonElement) => press(work, button),
    })),
  ];
}

import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { handle } from '../../../core/player.ts';
import { pts } from '../../../shared/format.ts';
import { showOfferOf } from '../../markets/marketplace/navigation.ts';
import { buyBoost } from '../market/boosts.ts';
import { accept, nameOf, sell, unlist } from '../market/selling.ts';
import { homeUses } from '../on-maps/uses.ts';
import { CRW } from '../state.ts';
import type { CardAction } from './card.ts';
import { makerOf } from './names.ts';

function quiet(text: string, press: CardAction['press']): CardAction {
  return { text, press, isQuiet: true };
}

/** The buttons for the owner of a work: sell it, use it, and answer offers. */
export function ownersActions(work: CreationRecord): CardAction[] {
  const { id, kind, creator, price, featured, offers = [], waits } = work;
  const onMarket = quiet('🛍️ See it on the Marketplace', () => {
    CRW.close?.();
    showOfferOf(`c${id}`);
  });
  const slot = {
    text: '💎 Extra slot',
    press: (button: HTMLButtonElement) =>
      buyBoost(kind === 'house' ? 'mint_house' : 'mint_render', id, button),
  };
  const spotlight = quiet('⭐ Spotlight', (button) => buyBoost('feature', id, button));
  const isQuiet = Boolean(price || offers.length || waits);
  const uses = [...(makerOf(work)?.uses ?? []), ...homeUses].filter(({ fits }) => !fits || fits(work));
  const bids = offers.map((offer) => ({
    text: `✅ Accept ${pts(offer.amount)} from ${nameOf(offer)}`,
    press: (button: HTMLButtonElement) => accept(work, offer, button),
  }));
  return [
    ...(price && !waits ? [onMarket] : []),
    ...(price ? [quiet('Take off sale', (button) => unlist(work, button))] : []),
    { text: price ? 'Change price' : '💰 Sell', isQuiet, press: (button) => sell(work, button) },
    // The work waits for a free slot of its creator, so only they can free one.
    ...(waits && `@${creator}` === handle() ? [slot] : []),
    ...(featured || waits ? [] : [spotlight]),
    ...uses.map(({ text, press }) => quiet(text, (button) => press(work, button))),
    ...bids,
  ];
}

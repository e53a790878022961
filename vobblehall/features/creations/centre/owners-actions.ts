import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { handle } from '../../../core/player.ts';
import { pts } from '../../../shared/format.ts';
import { showOfferOf } from '../../markets/marketplace/way-there.ts';
import { buyBoost } from '../market/boosts.ts';
import { accept, nameOf, sell, unlist } from '../market/selling.ts';
import { homeUses } from '../on-maps/uses.ts';
import { CRW } from '../state.ts';
import type { CardAction } from './card.ts';
import { makerOf } from './names.ts';

function quiet(text: string, press: CardAction['press']): CardAction {
  return { text, press, isQuiet: true };
}

export function firstActions(work: CreationRecord): CardAction[] {
  const { id, kind, creator, price, offers = [], waits } = work;
  const bids = offers.map((offer) => ({
    text: `✅ Accept ${pts(offer.amount)} from ${nameOf(offer)}`,
    press: (button: HTMLButtonElement) => accept(work, offer, button),
  }));
  const slot = {
    text: '💎 Extra slot',
    press: (button: HTMLButtonElement) =>
      buyBoost(kind === 'house' ? 'mint_house' : 'mint_render', id, button),
  };
  const isQuiet = Boolean(price || bids.length || waits);
  const uses = [...(makerOf(work)?.uses ?? []), ...homeUses].filter(({ fits }) => !fits || fits(work));
  return [
    ...bids,
    // The maker has reached the weekly limit, and only they can buy an extra slot.
    ...(waits && `@${creator}` === handle() ? [slot] : []),
    { text: price ? 'Change price' : '💰 Sell', isQuiet, press: (button) => sell(work, button) },
    ...uses.map(({ text, press }) => quiet(text, (button) => press(work, button))),
  ];
}

export function moreActions(work: CreationRecord): CardAction[] {
  const { id, price, featured, waits } = work;
  const spotlight = quiet('⭐ Spotlight', (button) => buyBoost('feature', id, button));
  const onMarket = quiet('🛍️ Marketplace', () => {
    CRW.close?.();
    showOfferOf(`c${id}`);
  });
  return [
    ...(price ? [quiet('Take off sale', (button) => unlist(work, button))] : []),
    ...(price && !waits ? [onMarket] : []),
    ...(featured || waits ? [] : [spotlight]),
  ];
}

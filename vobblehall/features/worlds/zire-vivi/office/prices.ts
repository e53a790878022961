import { PALACE } from '../../../../../records/wallet/deeds.ts';
import {
  MEMBERS_RIDE,
  type ParkCatalogItem,
  parkRules,
} from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { coins } from '../../../../panel/coins.ts';
import { discountedKorl, inKorl } from '../../../../panel/korl-price.ts';
import { pts } from '../../../../shared/format.ts';
import { VIPS } from '../../../wallet/vip/vips.ts';
import { PARK } from '../state.ts';

/** Returns the error code if only VIPs can build it. While the player's pass isn't known, the server decides. */
export function whyNotBuild({ code }: ParkCatalogItem) {
  return code === MEMBERS_RIDE && VIPS.me?.vip === false && 'vip_only';
}

/** The price of one more, as the text of a button. */
export function costOf(entry: ParkCatalogItem) {
  const { code, kind, korl, coins: price } = entry;
  if (code === PALACE) return '🏛️ NFT · 10 only';
  if (code === MEMBERS_RIDE) return `👑 VIP · ${coins(price)}`;
  if (korl !== null) return `💎 ${inKorl(korl)}`;
  const copies = PARK.view?.items.filter((item) => item.code === code).length ?? 0;
  return kind === 'ride' && copies >= parkRules.copiesForCoins ? '💎 3rd+: $KORL' : coins(price);
}

/** A shorter text for small buttons. */
export function shortCostOf(entry: ParkCatalogItem) {
  const { code, korl } = entry;
  if (code === PALACE) return '🏛️ NFT';
  if (korl !== null) return `💎 ${pts(discountedKorl(korl))}`;
  return costOf(entry).replace('VIP · ', '').replace('3rd+: ', '');
}

import { parseEther } from 'viem';
import { BURN_RATE } from '../../records/wallet/burns.ts';
import { KORL_DISCOUNT, korlFor, walletDiscount } from '../../records/wallet/payments.ts';
import type { PublicSettings } from '../../settings.ts';
import { need, type Offer, type Player, type Reading, recordPart, unlessRefused } from '../define.ts';

const MAX_PRICE_AGE_MS = 10 * 60_000;
const KORL_SHARE = 1 - KORL_DISCOUNT;

export async function hasDiscount(call: Reading, player: Player) {
  const wallet = await call.one`select player from wallets
    where player = ${player.id} and is_korl and dollars >= ${walletDiscount.dollars}`;
  return Boolean(wallet);
}

async function priceFactor(call: Reading, player: Player) {
  return (await hasDiscount(call, player)) ? 1 - walletDiscount.share : 1;
}

export const ownShare = recordPart(async (call, me) => ({ korl_share: await priceFactor(call, me) }));

/** City coins for burning this much $KORL. */
export async function coinsFor(call: Reading, korl: number) {
  const price = await call.one<{ dollars: number | null }>`select coin_price('KORL', ${call.now}) as dollars`;
  need(price?.dollars, 'no_price');
  return Math.round(korl * price.dollars * BURN_RATE);
}

/** Both prices in dollars. With real money, old prices don't count. */
export async function coinPrices(call: Reading, { chainNetwork }: PublicSettings) {
  const since = new Date(call.now.getTime() - MAX_PRICE_AGE_MS);
  const prices =
    chainNetwork === 'local'
      ? await call.all<{
          symbol: string;
          dollars: number;
        }>`select symbol, price_at(symbol, ${call.now}) as dollars
          from assets where symbol in ('KORL', 'AVAX')`
      : await call.all<{
          symbol: string;
          dollars: number;
        }>`select symbol, dollars from coin_prices where at > ${since}`;
  const { KORL: korl, AVAX: avax } = Object.fromEntries(
    prices.map(({ symbol, dollars }) => [symbol, dollars]),
  );
  need(korl && avax, 'no_price');
  return { korl, avax };
}

export interface Price {
  /** Whole tokens. */
  korl: number;
  /** In wei; null if only $KORL is accepted. */
  avax: bigint | null;
  dollars: number | null;
}

/** Returns a function that converts prices for this buyer. It needs token prices for amounts in dollars. */
export async function pricesFor(call: Reading, settings: PublicSettings, buyer: Player) {
  const share = await priceFactor(call, buyer);
  const coins = await unlessRefused(coinPrices(call, settings));
  return (price: Offer['price']): Price | undefined => {
    if (!coins)
      return 'korl' in price ? { korl: korlFor(price.korl, share), avax: null, dollars: null } : undefined;
    const korl = 'korl' in price ? price.korl : (price.dollars * KORL_SHARE) / coins.korl;
    const dollars = share * ('korl' in price ? (price.korl * coins.korl) / KORL_SHARE : price.dollars);
    return { korl: korlFor(korl, share), avax: parseEther((dollars / coins.avax).toFixed(6)), dollars };
  };
}

/** Other players' things are paid in $KORL only, without a discount. */
export async function priceOf(
  call: Reading,
  settings: PublicSettings,
  buyer: Player,
  { price, seller }: Offer,
): Promise<Price> {
  if (seller) {
    need('korl' in price, 'no_price');
    return { korl: price.korl, avax: null, dollars: null };
  }
  const found = (await pricesFor(call, settings, buyer))(price);
  need(found, 'no_price');
  return found;
}

import { ALL_KORL } from '../../../../records/wallet/payments.ts';
import { coinsFor } from '../../../city/coin-prices.ts';
import {
  fairResales,
  inPlayMoney,
  mostKorlAtOnce,
  saleSides,
  whyNotAgree,
} from '../../../city/coins/favours.ts';
import { deedKinds } from '../../../content/shops/deeds.ts';
import { amount, int, optional, type Player, type Reading, Refused, reads, text } from '../../../define.ts';

interface Listed extends Player {
  /** In $KORL. */
  price: number;
}

const asked = {
  p_contract: text,
  p_token: int,
  /** What somebody would offer for it, in $KORL; else it is bought at its price. */
  p_korl: optional(amount),
};

/** Refuses what the chain would refuse, before a wallet asks its player for anything. */
export const empire_token_may_buy = reads(asked, async (call, wish) => {
  const me = await call.me();
  const seller =
    await call.one<Listed>`select players.*, coalesce(${wish.p_korl}, price / 1e18)::float8 as price
    from tokens join wallets on address = holder join players on players.id = player
    where contract = ${wish.p_contract} and token = ${wish.p_token} and player <> ${me.id}
      and coalesce(${wish.p_korl}, price) is not null`;
  // The chain knows those who haven't linked their wallet.
  if (!seller) return;
  const worth = await coinsFor(call, await worthOf(call, wish));
  const paid = await coinsFor(call, seller.price);
  const sides = saleSides(call, { player: me, worth }, { player: seller, worth }, paid, true);
  const refusal = await whyNotAgree(call, ...sides);
  if (refusal) inPlayMoney(call)(new Refused(refusal));
});

/** From where to where a player may ask play money for a token, so that others may buy it. Of their own $KORL they ask any. */
export const empire_token_prices = reads({ p_contract: text, p_token: int }, async (call, token) => {
  const me = await call.me();
  if (!call.isPlayMoney) return { least: 1, most: ALL_KORL };
  // A work may wait for its buyer until what its maker got lately is forgotten.
  if (token.p_contract === 'creations') return { least: 1, most: await mostKorlAtOnce(call, me) };
  return fairResales(call, me, await worthOf(call, token));
});

/** What the city asks for a token, in $KORL. Works count nothing: whoever pays for one does its maker a favour. */
async function worthOf(
  call: Reading,
  { p_contract: contract, p_token: token }: { p_contract: string; p_token: number },
) {
  if (contract === 'deeds') return deedKinds.find(({ id }) => id === Math.floor(token / 1000))?.price ?? 0;
  if (contract !== 'palaces') return 0;
  const price = await call.one<{ korl: number }>`select (korl / 1e18)::float8 as korl from palace_prices`;
  return price?.korl ?? 0;
}

import { coinsFor } from '../../../city/coin-prices.ts';
import { explainPlayMoney, saleSides, whyNotAgree } from '../../../city/coins/favours.ts';
import { deedKinds } from '../../../content/shops/deeds.ts';
import { amount, int, optional, type Player, type Reading, Refused, reads, text } from '../../../define.ts';

interface Seller extends Player {
  /** In $KORL. */
  price: number;
}

const shape = {
  p_contract: text,
  p_token: int,
  /** The player's offer in $KORL. Without one, they pay the asking price. */
  p_korl: optional(amount),
};

/** Refuses purchases that the chain would refuse, before the wallet asks the player to confirm anything. */
export const empire_token_may_buy = reads(shape, async (call, wish) => {
  const me = await call.me();
  const seller =
    await call.one<Seller>`select players.*, coalesce(${wish.p_korl}, price / 1e18)::float8 as price
    from tokens join wallets on address = holder join players on players.id = player
    where contract = ${wish.p_contract} and token = ${wish.p_token} and player <> ${me.id}
      and coalesce(${wish.p_korl}, price) is not null`;
  // The city only knows sellers who have linked their wallet. The chain checks the others.
  if (!seller) return;
  const worth = await coinsFor(call, await tokenWorth(call, wish.p_contract, wish.p_token));
  const paid = await coinsFor(call, seller.price);
  const sides = saleSides(call, { player: me, worth }, { player: seller, worth }, paid, true);
  const refusal = await whyNotAgree(call, ...sides);
  if (refusal) explainPlayMoney(call)(new Refused(refusal));
});

/** The city's price for a token, in $KORL. Players' works count as 0, so paying for one is a gift to its maker. */
export async function tokenWorth(call: Reading, contract: string, token: number) {
  if (contract === 'deeds') return deedKinds.find(({ id }) => id === Math.floor(token / 1000))?.price ?? 0;
  if (contract !== 'palaces') return 0;
  const price = await call.one<{ korl: number }>`select (korl / 1e18)::float8 as korl from palace_prices`;
  return price?.korl ?? 0;
}

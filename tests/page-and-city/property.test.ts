import type { PlotListing } from '../../records/town.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { isShop, whyNotTake } from '../../vobblehall/features/markets/property/buying.ts';
import { compare } from './compare.ts';
import { asSent, at, createOther, type Setup } from './state.ts';

/** Another player sells a shop at the lowest or highest allowed price. */
const live: Setup = async (city, _, { one }) => {
  const { other, shop } = await createOther(
    city,
    one(['lemonade', 'house', 'restaurant', 'office', 'korltower']),
  );
  const { coins } = await other.empire_sale_prices(at(shop));
  await other.empire_list_sale2({ ...at(shop), p_price: one([coins.least, coins.most]) });
};

compare(
  {
    async empire_buy_listing({ city, player, one }) {
      const offers = await city.atomic(
        (call) => call.all`select * from page.empire_market_list where kind = 'sale'`,
      );
      const offer = one(asSent<PlotListing[]>(offers).filter(({ price }) => price));
      const wish = { p_id: offer.id };
      const closed = whyNotTake(offer) || whyNotPay(offer.price, isShop(offer));
      return [closed || (await city.refusal(player, 'empire_may_buy', wish)), wish];
    },
  },
  live,
);

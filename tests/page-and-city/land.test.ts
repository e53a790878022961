import { ISLAND } from '../../records/plots.ts';
import { isFixed } from '../../vobblehall/features/land/building-rules.ts';
import { whyNotPay, whyNotPayPlot } from '../../vobblehall/features/land/new-land/paying.ts';
import { hasRoomFor, parcelsAround } from '../../vobblehall/features/land/parcels/parcels.ts';
import { canOffer } from '../../vobblehall/features/markets/property/sale-on-card.ts';
import { whyNotHere } from '../../vobblehall/map/plots/land-for-sale.ts';
import { type Answer, compare } from './compare.ts';
import { at, createOther, landNear, type State } from './state.ts';

async function empire_buy_land(state: State): Promise<Answer<'empire_buy_land'>> {
  const free = landNear(state);
  if (!free) return;
  const price = await state.player.empire_land_price({ px: free.x, py: free.y });
  return [whyNotHere(free) || whyNotPayPlot(price), { ...at(free), p_price: price }];
}

/** Newcomers own no land. */
compare({ empire_buy_land }, async (city, player) => {
  const { other } = await createOther(city);
  await city.atomic((call) => call.all`update plots set owner = ${other.id} where owner = ${player.id}`);
});

compare({
  empire_buy_land,

  async empire_buy_parcel(state) {
    const { me, player, one } = state;
    const free = landNear(state);
    // The page only offers parcels on the card of a single plot, and not to newcomers.
    const squares = free && me.earned && !whyNotHere(free) ? parcelsAround(free) : [];
    if (!squares.length) return;
    const square = one(squares);
    const parcel = { ...at(square), p_size: square.n };
    const { ok, approx } = await player.empire_parcel_price(parcel);
    const closed = !ok || !hasRoomFor(square, me) || whyNotPay(approx);
    return [closed, { ...parcel, p_price: approx }];
  },

  empire_sell_land: ({ plot }) => !plot.item && [isFixed(plot), at(plot)],

  async empire_list_sale2({ plot, me, player }) {
    // Newcomers can't sell empty land. Land on Zare Vurez is only sold for $KORL.
    if ((!plot.item && !me.earned) || plot.x >= ISLAND) return;
    const closed = isFixed(plot) || !canOffer(plot);
    const { coins } = closed ? { coins: { least: 5_000 } } : await player.empire_sale_prices(at(plot));
    return [closed, { ...at(plot), p_price: coins.least }];
  },
});

/** Korl Realty sells players' property for $KORL. */
import type { Realty } from '../../../records/markets/property.ts';
import { listingsOf } from '../../city/markets/listings.ts';
import { buildingWorthOf, propertyOf } from '../../city/markets/property.ts';
import type { Plot } from '../../city/plots/buildings.ts';
import { reads } from '../../define.ts';

/** The player's plots, with their prices if they are for sale. Large buildings are listed once. */
export const empire_realty_me = reads({}, async (call): Promise<Realty> => {
  const me = await call.me();
  const linked = await call.one<{ address: string }>`select address from wallets where player = ${me.id}`;
  const plots = await call.all<Plot>`select * from plots where owner = ${me.id}
    and item is distinct from 'big_part' order by x, y`;
  const listings = await listingsOf(call, me);
  return {
    wallet: linked?.address ?? '',
    mine: plots.map((plot) => {
      const property = propertyOf(plot);
      const { x, y, item, paid } = plot;
      const listing = listings.find((each) => each.x === x && each.y === y);
      return {
        x,
        y,
        item: item ?? '',
        name: property.item?.name ?? 'Empty plot',
        value: paid * property.points.length + buildingWorthOf(property),
        listing: listing && { id: listing.id, korl: listing.korl, price: listing.price },
      };
    }),
  };
});

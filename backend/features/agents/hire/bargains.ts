/** Finds property on sale for less than it is worth to the player. */
import { MAX_BID } from '../../../../records/markets/offers.ts';
import type { Note } from '../../../city/agents/letter.ts';
import { listingOf, whyNotBuy } from '../../../city/markets/listings.ts';
import { worthFor } from '../../../city/markets/property.ts';
import { type Player, type Reading, unlessRefused } from '../../../define.ts';
import type { Case } from './case.ts';

/** Listings to value exactly, picked by a rough estimate. */
const MAX_CANDIDATES = 12;
const MAX_NOTES = 4;

export async function bargains({ call, me, coins }: Case) {
  const within = await bargainsFor(call, me, coins);
  // Without an affordable bargain, suggests some to save for.
  const notes = within.length ? within : await bargainsFor(call, me, MAX_BID);
  return { notes: notes.length ? notes.slice(0, MAX_NOTES) : [{ about: 'noBargain' }] };
}

export async function bargainsFor(call: Reading, me: Player, coins: number) {
  const offers = await call.all<{ id: number }>`select plot_listings.id
    from plot_listings join plots using (x, y) left join items on code = plots.item
    where listing = plot_listings.id and seller <> ${me.id} and price between 1 and ${coins}
    order by price::float / (land + coalesce(worth[1 + least(upg, 3)], 0) + 1), plot_listings.id
    limit ${MAX_CANDIDATES}`;
  const notes: Note[] = [];
  for (const { id } of offers) {
    const listing = await unlessRefused(listingOf(call, id));
    if (!listing || (await whyNotBuy(call, me, listing))) continue;
    const worth = await worthFor(call, me, listing.property);
    const { property, price, seller } = listing;
    const { x, y } = property.front;
    if (worth <= price) continue;
    const place = { item: property.item?.name ?? 'The plot', x: String(x), y: String(y) };
    notes.push({ about: 'bargain', ...place, seller: seller.handle, price, worth });
  }
  return notes.sort(
    (one, other) => Number(one.price) / Number(one.worth) - Number(other.price) / Number(other.worth),
  );
}

import { coinsFor } from '../../city/coin-prices.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { recordFavours, saleSides } from '../../city/coins/favours.ts';
import { inKorl } from '../../city/economy/amounts.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { limitedBuildings, limitedPrice } from '../../city/economy/limited-buildings.ts';
import { inform } from '../../city/players/notices.ts';
import { store } from '../../city/wallet/editions.ts';
import { type Call, need, type Order, type Player, type Reading, sale } from '../../define.ts';

interface Listing {
  id: number;
  edition: number;
  code: string;
  owner: string;
  seller: string;
  kind: 'sale' | 'rent';
  price: number;
  days: number | null;
  closed_at: Date | null;
  rented: boolean;
}

async function listingOf(call: Reading, { listing }: Order, kind: Listing['kind']) {
  const found = await call.one<Listing>`select edition_listings.*, code, owner,
      coalesce(rented_until > ${call.now}, false) as rented
    from edition_listings join editions on editions.id = edition
    where edition_listings.id = ${listing} and kind = ${kind}`;
  // Buyers who have paid still get it if the seller has closed the listing.
  need(found && found.owner === found.seller, 'listing_gone');
  return found;
}

/** A sale is compared with the city's price. A rental is pure gain for the owner, who keeps the building. */
async function sidesOf(call: Reading, buyer: Player, { seller, code, kind, price, days }: Listing) {
  const owner = await playerOf(call, seller);
  const worth = kind === 'sale' ? await coinsFor(call, limitedPrice(code)) : 0;
  const paid = await coinsFor(call, price * (days ?? 1));
  return saleSides(call, { player: buyer, worth }, { player: owner, worth }, paid, true);
}

/** Reserves the whole edition, so that it can't be rented out while another player buys it. */
export function scarceEdition(edition: number) {
  return { thing: `edition ${edition}`, left: 1 };
}

/** Whether the player's own title would hide this one, as only the most expensive title is shown. */
async function hidesTitle(call: Reading, { handle }: Player, code: string) {
  const title = await call.one`select from page.empire_titles join limited_buildings using (title)
    where handle = ${handle} and zezo_price >= ${limitedPrice(code)}`;
  return Boolean(title);
}

/** Defines a sale or rental between players. */
function fromPlayers(
  kind: Listing['kind'],
  handOver: (call: Call, buyer: Player, listing: Listing) => Promise<unknown>,
) {
  return sale({
    async offer(call, buyer, order) {
      const listing = await listingOf(call, order, kind);
      const { seller, code, price, days, closed_at } = listing;
      need(!closed_at, 'listing_gone');
      need(seller !== buyer.id, 'own_listing');
      need(kind === 'sale' || !(await hidesTitle(call, buyer, code)), 'title_kept');
      const sides = await sidesOf(call, buyer, listing);
      return { price: { korl: price * (days ?? 1) }, seller, sides };
    },
    scarce: async (call, order) => scarceEdition((await listingOf(call, order, kind)).edition),
    async handOver(call, buyer, order) {
      const listing = await listingOf(call, order, kind);
      await recordFavours(call, ...(await sidesOf(call, buyer, listing)));
      await handOver(call, buyer, listing);
      await call.all`update edition_listings set closed_at = coalesce(closed_at, ${call.now}), sold_at = ${call.now}
        where id = ${listing.id}`;
      const { id, seller, code, price, days } = listing;
      const paid = inKorl(price * (days ?? 1));
      await inform(call, [seller], {
        about: `edition listing ${id}`,
        text: `💎 ${buyer.handle} ${days ? 'rents' : 'bought'} your ${itemByCode.get(code)?.name} for ${paid}`,
        screen: 'korl',
      });
    },
  });
}

export const buy = fromPlayers('sale', async (call, buyer, { edition }) => {
  await store(call, edition);
  await call.all`update editions set owner = ${buyer.id} where id = ${edition}`;
  await call.all`update edition_listings set closed_at = ${call.now}
    where edition = ${edition} and closed_at is null`;
});

/** The tenant gets the title, but the building's income goes to its owner. */
export const rent = fromPlayers('rent', async (call, tenant, { edition, days, rented }) => {
  need(!rented, 'listing_gone');
  await call.all`update editions set tenant = ${tenant.id},
      rented_until = ${call.now}::timestamptz + make_interval(days => ${days})
    where id = ${edition}`;
});

async function leftOf(call: Reading, code: string | null) {
  const building = limitedBuildings.find((limited) => limited.code === code);
  need(building, 'bad_code');
  const sold = await call.one<{ count: number }>`select count(*) from editions where code = ${code}`;
  return { ...building, left: building.supply - (sold?.count ?? 0) };
}

/** Sells a new edition from the city. */
export const mint = sale({
  async offer(call, _buyer, { code }) {
    const { left, zezo_price } = await leftOf(call, code);
    need(left > 0, 'listing_gone');
    return { price: { korl: zezo_price } };
  },
  async scarce(call, { code }) {
    const { left } = await leftOf(call, code);
    return { thing: `mint ${code}`, left };
  },
  async handOver(call, buyer, { code }) {
    const { left, supply } = await leftOf(call, code);
    need(left > 0, 'listing_gone');
    await call.insert('editions', [{ code, serial: supply - left + 1, owner: buyer.id }]);
  },
});

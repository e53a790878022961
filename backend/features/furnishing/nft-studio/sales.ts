/** Payments in the NFT Studio, for minting works and for editions. */
import { mintFee } from '../../../../records/furnishing/nft-studio.ts';
import { coinsFor } from '../../../city/coin-prices.ts';
import { endBids, reservationKey, unavailableThings } from '../../../city/coins/agreements/bids.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { recordFavours, saleSides } from '../../../city/coins/favours.ts';
import { inKorl } from '../../../city/economy/amounts.ts';
import { editionBy, giveEdition, NFT, worthOf } from '../../../city/furnishing/nft-studio/editions.ts';
import { inform } from '../../../city/players/notices.ts';
import { type Call, need, type Order, type Player, type Reading, sale } from '../../../define.ts';

interface Work {
  id: number;
  creator: string;
  supply: number;
  dropped_at: Date | null;
  minted_at: Date | null;
  hidden_at: Date | null;
  city_price: number | null;
  owned: number;
}

async function workOf(call: Reading, code: string | null) {
  need(/^\d{1,9}$/.test(code ?? ''), 'bad_code');
  const work = await call.one<Work>`select *,
      (select count(*) from nft_editions where work = nft_works.id)::int as owned
    from nft_works where id = ${Number(code)}`;
  need(work, 'listing_gone');
  return work;
}

export const nftmint = sale({
  async offer(call, buyer, { code }) {
    const { creator, supply, minted_at, dropped_at } = await workOf(call, code);
    need(creator === buyer.id && !minted_at && !dropped_at, 'listing_gone');
    return { price: { korl: mintFee(supply) } };
  },
  async handOver(call, buyer, { code }) {
    const { id: work, creator, supply, minted_at } = await workOf(call, code);
    need(creator === buyer.id && !minted_at, 'listing_gone');
    await call.all`update nft_works set minted_at = ${call.now}, dropped_at = null where id = ${work}`;
    const editions = Array.from({ length: supply }, (_, index) => ({
      work,
      serial: index + 1,
      owner: buyer.id,
    }));
    await call.insert('nft_editions', editions);
    await call.insert('nft_sales', [{ work, buyer: buyer.id, price: mintFee(supply), at: call.now }]);
  },
});

interface Listing {
  edition: number;
  seller: string;
  price: number;
  closed_at: Date | null;
}

type ListedEdition = Awaited<ReturnType<typeof listingOf>>;

async function listingOf(call: Reading, id: number) {
  const listing = await call.one<Listing>`select * from nft_listings where id = ${id}`;
  need(listing, 'listing_gone');
  const edition = await editionBy(call, listing.edition);
  // Buyers who have paid still get it if the seller has closed the listing.
  need(edition.owner === listing.seller, 'listing_gone');
  return { ...listing, edition };
}

async function sidesOf(call: Reading, player: Player, { edition, seller, price }: ListedEdition) {
  const worth = await worthOf(call, edition);
  const owner = await playerOf(call, seller);
  return saleSides(call, { player, worth }, { player: owner, worth }, await coinsFor(call, price), true);
}

async function fromCity(call: Reading, code: string | null) {
  const { id, supply, owned, city_price: price, hidden_at } = await workOf(call, code);
  need(price !== null && owned < supply, 'listing_gone');
  return { work: id, price, left: supply - owned, serial: owned + 1, isHidden: hidden_at !== null };
}

/** Sells a player's listing or, without one, the next edition of a work that the city sells. */
export const nftbuy = sale({
  async offer(call, buyer, { code, listing }) {
    if (listing === null) {
      const { price, isHidden } = await fromCity(call, code);
      need(!isHidden, 'listing_gone');
      return { price: { korl: price } };
    }
    const listed = await listingOf(call, listing);
    const { edition, seller, price, closed_at } = listed;
    need(!closed_at && !edition.hidden, 'listing_gone');
    need(seller !== buyer.id, 'own_listing');
    need(!(await unavailableThings(call, NFT, seller)).has(edition.id), 'promised');
    return { price: { korl: price }, seller, sides: await sidesOf(call, buyer, listed) };
  },
  async scarce(call, { code, listing }: Order) {
    if (listing !== null)
      return { thing: reservationKey(NFT, (await listingOf(call, listing)).edition.id), left: 1 };
    const { work, left } = await fromCity(call, code);
    return { thing: `nft work ${work}`, left };
  },
  async handOver(call, buyer, { code, listing }) {
    if (listing === null) return sellForCity(call, buyer.id, code);
    const listed = await listingOf(call, listing);
    const { edition, price, seller } = listed;
    await recordFavours(call, ...(await sidesOf(call, buyer, listed)));
    await giveEdition(call, edition, buyer, { price, currency: 'korl' });
    await endBids(call, NFT, edition.id);
    await inform(call, [seller], {
      about: `nft listing ${listing}`,
      text: `🖼️ ${buyer.handle} bought your ${edition.name} #${edition.serial} for ${inKorl(price)}`,
      screen: 'nft',
    });
  },
});

async function sellForCity(call: Call, buyer: string, code: string | null) {
  const { work, serial, price } = await fromCity(call, code);
  const edition = await call.one<{ id: number }>`insert into nft_editions (work, serial, owner)
    values (${work}, ${serial}, ${buyer}) returning id`;
  await call.insert('nft_sales', [{ work, edition: edition?.id, buyer, price, at: call.now }]);
}

import {
  GALLERY_LIMIT,
  type NftArt,
  type NftBid,
  type NftCard,
  type NftEdition,
  type NftSale,
} from '../../../../records/furnishing/nft-studio.ts';
import { normalizeForSearch } from '../../../../records/text.ts';
import { DAY } from '../../../../records/time.ts';
import { bidsSince, unavailableThings } from '../../../city/coins/agreements/bids.ts';
import { NFT, pictureAt } from '../../../city/furnishing/nft-studio/editions.ts';
import { wonByLeading } from '../../../city/markets/bids.ts';
import { int, listOf, oneOf, optional, type Player, type Reading, reads, text } from '../../../define.ts';

const MAX_SALES = 12;

/** The latest or bestselling works, and as many that are for sale. Or those that match the ids or words. */
export const empire_nft_gallery = reads(
  { p_sort: oneOf('new', 'hot'), p_words: optional(text), p_ids: optional(listOf(int)) },
  async (call, { p_sort, p_words, p_ids }): Promise<NftCard[]> => {
    const month = new Date(call.now.getTime() - 30 * DAY);
    const unavailable = [...(await unavailableThings(call, NFT))];
    const words = normalizeForSearch(p_words?.trim() ?? '');
    const cards = await call.all<NftCard>`
      with found as materialized (
        select nft_works.id, minted_at, case when ${p_sort} = 'hot' then
            (select count(*) from nft_sales where work = nft_works.id and edition is not null and at > ${month})
          end as sold
        from nft_works join players on players.id = creator
        where minted_at is not null and hidden_at is null and (${p_ids}::bigint[] is null or nft_works.id = any(${p_ids}))
          and (${words} = '' or position(${words} in regexp_replace(
            normalize(lower(concat_ws(' ', name, handle)), NFD), '[\\u0300-\\u036f]', '', 'g')) > 0)
      ), offered as (
        select work as id from nft_listings join nft_editions on nft_editions.id = edition
        where closed_at is null and edition <> all(${unavailable})
        union select id from nft_works where city_price is not null
          and (select count(*) from nft_editions where work = nft_works.id) < supply
      ), chosen as (
        (select id from found order by sold desc, minted_at desc, id desc limit ${GALLERY_LIMIT})
        union (select id from found join offered using (id) order by sold desc, minted_at desc, id desc limit ${GALLERY_LIMIT})
      )
      select nft_works.id, name, handle as creator, supply, thumb,
        cheapest.price as floor, cheapest.seller,
        (select price from nft_sales where work = nft_works.id and edition is not null and currency = 'korl'
          order by id desc limit 1) as last
      from chosen join found using (id) join nft_works using (id) join players on players.id = creator
        left join lateral (
          select price, sellers.handle as seller from nft_listings join nft_editions on nft_editions.id = edition
            join players sellers on sellers.id = nft_listings.seller
          where work = nft_works.id and closed_at is null and edition <> all(${unavailable})
          union all
          select city_price, players.handle
          where city_price is not null and (select count(*) from nft_editions where work = nft_works.id) < supply
          order by price limit 1
        ) cheapest on true
      order by sold desc, found.minted_at desc, nft_works.id desc`;
    return cards.map((card) => ({ ...card, thumb: pictureAt(card.thumb) }));
  },
);

type Row = Omit<NftArt, 'items' | 'sales' | 'city'> & { maker: string; city_price: number | null };

/** A work with all its editions. Drafts are only visible to their maker, and hidden works to their maker and owners. */
export const empire_nft_view = reads({ p_art: int }, async (call, { p_art }): Promise<NftArt | null> => {
  const me = await call.signedInPlayer();
  const row =
    await call.one<Row>`select name, handle as creator, creator as maker, supply, about, kind, data, use,
      hidden_at is not null as hidden, minted_at is not null as minted, city_price
    from nft_works join players on players.id = creator where nft_works.id = ${p_art} and dropped_at is null`;
  if (!row) return null;
  const { maker, city_price: price, ...art } = row;
  const items = await editionsOf(call, p_art, me);
  const isOwn = me && (maker === me.id || items.some(({ owner }) => owner === me.handle));
  if (!isOwn && (art.hidden || !art.minted)) return null;
  const left = art.supply - items.length;
  return {
    ...art,
    data: art.kind === 'image' ? pictureAt(art.data) : art.data,
    items,
    sales: await salesOf(call, p_art),
    city: price !== null && left > 0 && !art.hidden ? { left, price } : null,
  };
});

/** Editions that are promised to a buyer, or in an auction, aren't shown as for sale. */
async function editionsOf(call: Reading, work: number, me: Player | undefined): Promise<NftEdition[]> {
  type EditionRow = Omit<NftEdition, 'listing' | 'bids'> & { listing: number | null; price: number };
  const unavailable = [...(await unavailableThings(call, NFT))];
  const editions = await call.all<EditionRow>`select nft_editions.id, serial, handle as owner,
      nft_listings.id as listing, nft_listings.price,
      (select price from nft_sales where edition = nft_editions.id and currency = 'korl'
        order by id desc limit 1) as last
    from nft_editions join players on players.id = owner
      left join nft_listings on edition = nft_editions.id and closed_at is null and edition <> all(${unavailable})
    where work = ${work} order by serial`;
  type Bid = Omit<NftBid, 'led'> & { thing: number };
  const led = new Set(me && (await wonByLeading(call, me)).map(({ id }) => id));
  const bids = await call.all<Bid>`select offers.id, thing, handle as from, price, currency, status,
      bidder = ${me?.id ?? ''} as mine
    from offers join players on players.id = bidder
    where kind = ${NFT} and thing in (select id from nft_editions where work = ${work})
      and (status = 'accepted' or status = 'open' and made_at > ${bidsSince(call)})
    order by currency = 'korl' desc, price desc, offers.id`;
  return editions.map(({ listing, price, ...edition }) => ({
    ...edition,
    listing: listing === null ? null : { id: listing, price },
    bids: bids
      .filter(({ thing }) => thing === edition.id)
      .map(({ thing: _, ...bid }) => ({ ...bid, led: led.has(bid.id) })),
  }));
}

function salesOf(call: Reading, work: number) {
  return call.all<NftSale>`select case when edition is null then 'mint' else 'sale' end as kind,
      coalesce(sellers.handle, 'Korl Zezo') as seller, buyers.handle as buyer, price, currency
    from nft_sales join players buyers on buyers.id = buyer left join players sellers on sellers.id = seller
    where work = ${work} order by nft_sales.id desc limit ${MAX_SALES}`;
}

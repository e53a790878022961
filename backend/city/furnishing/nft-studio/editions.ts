import { mintFee, type NftUse } from '../../../../records/furnishing/nft-studio.ts';
import type { Price } from '../../../../records/markets/offers.ts';
import { type Call, need, type Player, type Reading } from '../../../define.ts';
import { coinsFor } from '../../coin-prices.ts';
import { playerOf } from '../../coins/debts.ts';
import { recordSideEffect } from '../../earning/doings.ts';

/** The kind of editions in auctions and bids. */
export const NFT = 'nft';

export interface Edition {
  id: number;
  work: number;
  serial: number;
  owner: string;
  name: string;
  supply: number;
  /** Null if the city doesn't sell this work. */
  city_price: number | null;
  thumb: string;
  use: NftUse;
  hidden: boolean;
  /** The home that shows it: `home` in the city, `garden` in the Village. */
  home: number | null;
  garden: number | null;
}

/** Pictures by AI players are files of the game. */
export function pictureAt(file: string) {
  return file.startsWith('/') ? file : `/storage/v1/object/public/creations/${file}`;
}

export async function editionBy(call: Reading, id: number): Promise<Edition> {
  const edition =
    await call.one<Edition>`select nft_editions.id, work, serial, owner, name, supply, city_price, thumb, use,
      hidden_at is not null as hidden, home, garden
    from nft_editions join nft_works on nft_works.id = work where nft_editions.id = ${id}`;
  need(edition, 'listing_gone');
  return edition;
}

export function editionsOf(call: Reading, { id }: Pick<Player, 'id'>) {
  return call.all<Edition>`select nft_editions.id, work, serial, owner, name, supply, city_price, thumb, use,
      hidden_at is not null as hidden, home, garden
    from nft_editions join nft_works on nft_works.id = work where owner = ${id} order by nft_editions.id desc`;
}

/** The price or fee that the city was paid, in whole $KORL. */
export function feeOf({ supply, city_price }: Pick<Edition, 'supply' | 'city_price'>) {
  return city_price ?? Math.ceil(mintFee(supply) / supply);
}

/** The city doesn't buy editions back, so coins paid for one are a favour to the seller. */
export async function worthOf(call: Reading, edition: Pick<Edition, 'supply' | 'city_price'>) {
  return call.isPlayMoney ? coinsFor(call, feeOf(edition)) : 0;
}

/** Also removes it from the home that shows it, and ends its listing. */
export async function giveEdition(call: Call, edition: Edition, buyer: Player, { price, currency }: Price) {
  const { id, work, owner: seller } = edition;
  await call.all`update nft_editions set owner = ${buyer.id}, home = null, wall = null, pos = null, gx = null,
    gy = null, garden = null, spot = null where id = ${id}`;
  await call.all`update nft_listings set closed_at = ${call.now} where edition = ${id} and closed_at is null`;
  await call.insert('nft_sales', [
    { work, edition: id, seller, buyer: buyer.id, price, currency, at: call.now },
  ]);
  const isMaker = await call.one`select id from nft_works where id = ${work} and creator = ${seller}`;
  if (isMaker) await recordSideEffect(call, await playerOf(call, seller), 'sellDesign');
}

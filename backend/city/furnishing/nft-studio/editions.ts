/** The numbered editions of the NFT Studio: whose they are, and how they go to somebody else. */
import { mintFee, type NftUse } from '../../../../records/furnishing/nft-studio.ts';
import type { Price } from '../../../../records/markets/offers.ts';
import { type Call, need, type Player, type Reading } from '../../../define.ts';
import { coinsFor } from '../../coin-prices.ts';
import { playerOf } from '../../coins/debts.ts';
import { noteBeside } from '../../earning/doings.ts';

/** As what they are bid on and auctioned. */
export const NFT = 'nft';

export interface Edition {
  id: number;
  work: number;
  serial: number;
  owner: string;
  name: string;
  supply: number;
  /** What the city asks for one, of works that it sells. */
  city_price: number | null;
  thumb: string;
  use: NftUse;
  hidden: boolean;
  /** Where it is shown: the number of a home in the city, or of one in the Village. */
  home: number | null;
  garden: number | null;
}

/** Where a picture of the Studio is served. Those of neighbours come with the game. */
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

/** The $KORL that the city took for an edition, in whole ones, as prices are. */
export function feeOf({ supply, city_price }: Pick<Edition, 'supply' | 'city_price'>) {
  return city_price ?? Math.ceil(mintFee(supply) / supply);
}

/**
 * What an edition counts in deals. The city buys none back, so coins that are paid for it are a favour to whoever sells
 * it. Play money counts what the city took for the edition.
 */
export async function worthOf(call: Reading, edition: Pick<Edition, 'supply' | 'city_price'>) {
  return call.isPlayMoney ? coinsFor(call, feeOf(edition)) : 0;
}

/** It leaves the wall or the garden where its owner has shown it, and isn't for sale any more. */
export async function giveEdition(call: Call, edition: Edition, buyer: Player, { price, currency }: Price) {
  const { id, work, owner: seller } = edition;
  await call.all`update nft_editions set owner = ${buyer.id}, home = null, wall = null, pos = null, gx = null,
    gy = null, garden = null, spot = null where id = ${id}`;
  await call.all`update nft_listings set closed_at = ${call.now} where edition = ${id} and closed_at is null`;
  await call.fill('nft_sales', [
    { work, edition: id, seller, buyer: buyer.id, price, currency, at: call.now },
  ]);
  const isMaker = await call.one`select id from nft_works where id = ${work} and creator = ${seller}`;
  if (isMaker) await noteBeside(call, await playerOf(call, seller), 'sellDesign');
}

/** Players offer their editions to others. */
import { MOST_BID } from '../../../../records/markets/offers.ts';
import { isBeingPaid } from '../../../city/coins/agreements/bids.ts';
import { fairKorlPrices } from '../../../city/coins/favours.ts';
import { editionBy, feeOf, NFT } from '../../../city/furnishing/nft-studio/editions.ts';
import { needFree, needPrice, needWallet } from '../../../city/markets/bids.ts';
import { thingOf } from '../../../city/markets/wares/wares.ts';
import { type Call, coins, int, need, proc, type Reading, reads } from '../../../define.ts';

/** What the page proposes where players pay with $KORL of their own. */
const USUAL = 100_000;

/** An edition that the player may sell now. */
async function ownFree(call: Reading, id: number) {
  const me = await call.me();
  const thing = await thingOf(call, NFT, id);
  need(thing.owner.id === me.id, 'not_yours');
  await needFree(call, thing, NFT, id);
  await needWallet(call, me, 'seller_no_wallet');
  return { me, thing };
}

/** From where to where a player may ask $KORL for an edition, so that others may buy it, and where to begin. */
export const empire_nft_prices = reads({ p_nft: int }, async (call, { p_nft }) => {
  const { me, thing } = await ownFree(call, p_nft);
  if (!call.isPlayMoney) return { least: 1, most: MOST_BID, value: USUAL };
  const { least, most } = await fairKorlPrices(call, me, thing.worth);
  const fee = Math.ceil(feeOf(await editionBy(call, p_nft)));
  return { least: Math.max(1, Math.min(fee, least)), most: Math.max(fee, most), value: fee };
});

async function close(call: Call, edition: number) {
  need(!(await isBeingPaid(call, NFT, edition)), 'listing_busy');
  await call.all`update nft_listings set closed_at = ${call.now} where edition = ${edition} and closed_at is null`;
}

/** A second price takes the place of the first. */
export const empire_nft_list = proc(
  { p_nft: int, p_price: coins },
  async (call, { p_nft, p_price: price }) => {
    needPrice(price);
    const { me } = await ownFree(call, p_nft);
    await close(call, p_nft);
    await call.fill('nft_listings', [{ edition: p_nft, seller: me.id, price, listed_at: call.now }]);
    return true;
  },
);

export const empire_nft_unlist = proc({ p_listing: int }, async (call, { p_listing }) => {
  const me = await call.me();
  const listing = await call.one<{ edition: number }>`select edition from nft_listings
    where id = ${p_listing} and seller = ${me.id} and closed_at is null`;
  need(listing, 'listing_gone');
  await close(call, listing.edition);
  return true;
});

/** Players offer their editions for sale. */
import { isBeingPaid } from '../../../city/coins/agreements/bids.ts';
import { NFT } from '../../../city/furnishing/nft-studio/editions.ts';
import { needFree, needPrice, needWallet } from '../../../city/markets/bids.ts';
import { thingOf } from '../../../city/markets/wares/wares.ts';
import { type Call, coins, int, need, proc } from '../../../define.ts';

async function close(call: Call, edition: number) {
  need(!(await isBeingPaid(call, NFT, edition)), 'listing_busy');
  await call.all`update nft_listings set closed_at = ${call.now} where edition = ${edition} and closed_at is null`;
}

/** A new price replaces the last one. */
export const empire_nft_list = proc(
  { p_nft: int, p_price: coins },
  async (call, { p_nft, p_price: price }) => {
    const me = await call.me();
    needPrice(price);
    const thing = await thingOf(call, NFT, p_nft);
    need(thing.owner.id === me.id, 'not_yours');
    await needFree(call, thing, NFT, p_nft);
    await needWallet(call, me, 'seller_no_wallet');
    await close(call, p_nft);
    await call.insert('nft_listings', [{ edition: p_nft, seller: me.id, price, listed_at: call.now }]);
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

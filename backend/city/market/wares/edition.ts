/** Editions of the NFT Studio, also those that hang in a home. */
import type { Currency } from '../../../../records/markets/offers.ts';
import type { Player, Reading } from '../../../define.ts';
import { isBeingPaid } from '../../contracts/bids.ts';
import { playerOf } from '../../debts.ts';
import {
  type Edition,
  editionBy,
  editionsOf,
  giveEdition,
  NFT,
  pictureAt,
} from '../../nft-studio/editions.ts';
import type { Thing, Ware } from './ware.ts';

export const edition: Ware = {
  async find(call, id) {
    const found = await editionBy(call, id);
    return asThing(call, found, await playerOf(call, found.owner));
  },

  async of(call, owner) {
    const editions = await editionsOf(call, owner);
    return editions.map((one) => ({ id: one.id, thing: async () => asThing(call, one, owner) }));
  },
};

function asThing(call: Reading, found: Edition, owner: Player): Thing {
  const { id, name, serial, supply, thumb, hidden } = found;
  return {
    owner,
    item: { name: `${name} #${serial}`, sub: `NFT, one of ${supply}`, thumb: pictureAt(thumb) },
    // The city buys none back: coins that are paid for it are a favour to whoever sells it.
    worth: 0,
    async whyNot(buyer) {
      if (hidden) return 'listing_gone';
      // Somebody pays what its owner has asked. Who was promised it pays for it under the same name.
      return !buyer && (await isBeingPaid(call, NFT, id)) ? 'listing_busy' : null;
    },
    async handOver(giving, buyer) {
      const bid = await giving.one<{ price: number; currency: Currency }>`select price, currency from offers
        where kind = ${NFT} and thing = ${id} and bidder = ${buyer.id} and status in ('open', 'accepted')
        order by status = 'accepted' desc, id desc limit 1`;
      await giveEdition(giving, found, buyer, bid ?? { price: 0, currency: 'korl' });
    },
  };
}

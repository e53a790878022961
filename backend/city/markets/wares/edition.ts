import type { Player, Reading } from '../../../define.ts';
import { isBeingPaid } from '../../coins/agreements/bids.ts';
import { playerOf } from '../../coins/debts.ts';
import {
  type Edition,
  editionBy,
  editionsOf,
  giveEdition,
  NFT,
  pictureAt,
  worthOf,
} from '../../furnishing/nft-studio/editions.ts';
import type { Thing, Ware } from './ware.ts';

export const edition: Ware = {
  async find(call, id) {
    const edition = await editionBy(call, id);
    return asThing(call, edition, await playerOf(call, edition.owner));
  },

  async of(call, owner) {
    const editions = await editionsOf(call, owner);
    return editions.map((edition) => ({ id: edition.id, thing: async () => asThing(call, edition, owner) }));
  },
};

async function asThing(call: Reading, edition: Edition, owner: Player): Promise<Thing> {
  const { id, name, serial, supply, thumb, hidden } = edition;
  return {
    owner,
    item: { name: `${name} #${serial}`, sub: `NFT, one of ${supply}`, thumb: pictureAt(thumb) },
    worth: await worthOf(call, edition),
    async whyNot(buyer) {
      if (hidden) return 'listing_gone';
      // Another player may be paying the asking price. With a buyer, the reservation may be their own.
      return !buyer && (await isBeingPaid(call, NFT, id)) ? 'listing_busy' : null;
    },
    handOver: (giving, buyer, paid) => giveEdition(giving, edition, buyer, paid),
  };
}

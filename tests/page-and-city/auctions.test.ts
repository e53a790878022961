import { furnitureRows } from '../../backend/city/furnishing/catalogue.ts';
import type { Refused } from '../../backend/define.ts';
import { AUCTION } from '../../records/markets/auctions.ts';
import { compare } from './compare.ts';
import { createOther, type Setup } from './state.ts';

/** Another player auctions a piece of furniture. */
const live: Setup = async (city, player, { is, one }) => {
  const { other } = await createOther(city);
  await city.atomic(async (call) => {
    const players = is(0.7) ? [player, other] : [other];
    const wallets = players.map(({ id }) => ({ player: id, address: id, korl: one([0, 5_000, 900_000]) }));
    await call.insert(
      'wallets',
      wallets.map((wallet) => ({ ...wallet, is_korl: false, dollars: 0 })),
    );
    await call.insert('furniture', [{ owner: other.id, code: one([...furnitureRows.keys()]) }]);
  });
  const [item] = (await other.empire_auctions()).my_items;
  if (!item) return;
  const key = { p_kind: item.kind, p_id: item.id };
  const { least, most } = await other.empire_fair_prices(key);
  await other.empire_auction_create({
    ...key,
    p_start: Math.max(AUCTION.least, one([least, most])),
    p_hours: 24,
  });
};

compare(
  {
    async empire_auction_bid({ player }) {
      const [auction] = (await player.empire_auctions()).open;
      if (!auction) return;
      // The page first requests the lowest bid, or the reason why there is none.
      const least = await player
        .empire_auction_least({ p_id: auction.id })
        .catch((error: Refused) => error.code);
      const closed = typeof least === 'string' && least;
      return [closed, { p_id: auction.id, p_price: closed ? auction.start : Number(least) }];
    },
  },
  live,
);

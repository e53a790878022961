import { mintFee, type NftHoldings, type OwnedNft } from '../../../../records/furnishing/nft-studio.ts';
import { pictureAt } from '../../../city/furnishing/nft-studio/editions.ts';
import { type Reading, reads } from '../../../define.ts';

export const empire_nft_mine = reads({}, async (call): Promise<NftHoldings> => {
  const { id } = await call.me();
  type Draft = Omit<NftHoldings['drafts'][number], 'fee'>;
  const drafts = await call.all<Draft>`select id, name, supply, thumb from nft_works
    where creator = ${id} and minted_at is null and dropped_at is null order by id desc`;
  const linked = await call.one<{ address: string }>`select address from wallets where player = ${id}`;
  return {
    drafts: drafts.map((draft) => ({ ...draft, fee: mintFee(draft.supply), thumb: pictureAt(draft.thumb) })),
    owned: await ownedBy(call, id),
    wallet: linked?.address ?? null,
  };
});

async function ownedBy(call: Reading, owner: string): Promise<OwnedNft[]> {
  type Row = Omit<OwnedNft, 'used' | 'listing'> & {
    listing: number | null;
    price: number;
    x: number | null;
    y: number;
  };
  const rows = await call.all<Row>`select nft_editions.id, work as art, name, serial, thumb, use, garden,
      hidden_at is not null as hidden, nft_listings.id as listing, price, x, y
    from nft_editions join nft_works on nft_works.id = work
      left join nft_listings on edition = nft_editions.id and closed_at is null
      left join lateral (select x, y from plots where building = home limit 1) at on true
    where owner = ${owner} order by work desc, serial`;
  return rows.map(({ listing, price, x, y, thumb, ...row }) => ({
    ...row,
    thumb: pictureAt(thumb),
    listing: listing === null ? null : { id: listing, price },
    used: x === null ? null : { x, y },
  }));
}

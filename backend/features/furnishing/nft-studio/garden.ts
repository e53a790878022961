import { vDecoSlots } from '../../../../records/worlds/village/layout.ts';
import { editionBy } from '../../../city/furnishing/nft-studio/editions.ts';
import { lotOf, ownHome } from '../../../city/village/homes.ts';
import { int, need, optional, proc } from '../../../define.ts';

/** Places an edition in a garden in the Village, or clears the spot. */
export const empire_gdeco_set = proc(
  { p_home: int, p_slot: int, p_nft: optional(int) },
  async (call, { p_home: garden, p_slot: spot, p_nft }) => {
    const me = await call.me();
    await ownHome(call, me, garden);
    need(spot >= 1 && spot <= vDecoSlots(lotOf(garden)).length, 'bad_slot');
    await call.all`update nft_editions set garden = null, spot = null where garden = ${garden} and spot = ${spot}`;
    if (p_nft === null) return true;
    const { owner, use, hidden } = await editionBy(call, p_nft);
    need(owner === me.id, 'not_yours');
    need(!hidden && (use === 'garden' || use === 'decor'), 'not_for_gardens');
    const placed = await call.one`update nft_editions set garden = ${garden}, spot = ${spot}
      where id = ${p_nft} and home is null returning id`;
    need(placed, 'in_use');
    return true;
  },
);

import { MAX_STORED, type Storage } from '../../../records/markets/storage.ts';
import { furnitureOf } from '../../city/furnishing/furniture.ts';
import { playerNamed } from '../../city/players/contacts.ts';
import { need, reads, text, unlessRefused } from '../../define.ts';

/** The caller's own furniture, or what another player could trade. */
export const empire_storage = reads({ p_handle: text }, async (call, { p_handle }): Promise<Storage> => {
  const me = await call.me();
  if (!p_handle) return { items: await furnitureOf(call, me), max: MAX_STORED };
  const other = await unlessRefused(playerNamed(call, p_handle));
  if (!other) return { items: [], max: MAX_STORED };
  need(!other.isNeighbour, 'neighbour_items');
  const items = (await furnitureOf(call, other)).filter(({ free }) => free);
  return { items, max: MAX_STORED, handle: other.handle, mine: other.id === me.id };
});

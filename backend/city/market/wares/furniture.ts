/** Furniture that lies in storage. */
import { need } from '../../../define.ts';
import { playerOf } from '../../debts.ts';
import { furnitureLook, hasRoom } from '../../furniture.ts';
import type { Ware } from './ware.ts';

interface Piece {
  code: string;
  owner: string;
  home: number | null;
}

export const furniture: Ware = {
  async find(call, id) {
    const piece = await call.one<Piece>`select code, owner, home from furniture where id = ${id}`;
    need(piece, 'listing_gone');
    return {
      owner: await playerOf(call, piece.owner),
      item: furnitureLook(piece.code),
      // The city buys none back: coins that are paid for it are a favour to whoever sells it.
      worth: 0,
      async whyNot(buyer) {
        if (piece.home !== null) return 'in_use';
        return !buyer || (await hasRoom(call, buyer, 1)) ? null : 'too_many';
      },
      handOver: (giving, buyer) => giving.all`update furniture set owner = ${buyer.id} where id = ${id}`,
    };
  },

  async of(call, { id }) {
    const pieces = await call.all<{ id: number }>`select id from furniture
      where owner = ${id} and home is null order by id`;
    return pieces.map((piece) => piece.id);
  },
};

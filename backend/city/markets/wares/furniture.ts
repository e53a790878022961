/** Visitors can also bid on furniture that stands in a home. */
import { need, type Player, type Reading } from '../../../define.ts';
import { playerOf } from '../../coins/debts.ts';
import { costOf, furnitureLook, hasRoom, isInShop, moveFurniture } from '../../furnishing/furniture.ts';
import type { Thing, Ware } from './ware.ts';

interface Piece {
  id: number;
  code: string;
  owner: string;
  home: number | null;
}

export const furniture: Ware = {
  async find(call, id) {
    const piece = await call.one<Piece>`select * from furniture where id = ${id}`;
    need(piece, 'listing_gone');
    return asThing(call, piece, await playerOf(call, piece.owner));
  },

  async of(call, owner) {
    const pieces = await call.all<Piece>`select * from furniture
      where owner = ${owner.id} and home is null order by id`;
    return pieces.map((piece) => ({ id: piece.id, thing: async () => asThing(call, piece, owner) }));
  },
};

function asThing(call: Reading, { id, code }: Piece, owner: Player): Thing {
  return {
    owner,
    item: furnitureLook(code),
    worth: costOf(code),
    whyNot: async () => ((await isInShop(call, id)) ? 'in_shop' : null),
    whyNoRoom: async (buyer) => ((await hasRoom(call, buyer, 1)) ? null : 'too_many'),
    handOver: (giving, buyer) => moveFurniture(giving, buyer, [id]),
  };
}

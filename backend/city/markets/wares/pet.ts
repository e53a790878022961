import { petRules } from '../../../../records/leisure/pets.ts';
import { need, type Player, type Reading } from '../../../define.ts';
import { coinsFor } from '../../coin-prices.ts';
import { playerOf } from '../../coins/debts.ts';
import { givePet, type Pet, petKind, petsOf } from '../../players/pets.ts';
import type { Thing, Ware } from './ware.ts';

export const pet: Ware = {
  async find(call, id) {
    const row = await call.one<Pet>`select * from pets where id = ${id}`;
    need(row, 'listing_gone');
    return asThing(call, row, await playerOf(call, row.owner));
  },

  async of(call, owner) {
    const rows = await petsOf(call, owner);
    return rows.map((row) => ({ id: row.id, thing: () => asThing(call, row, owner) }));
  },
};

async function asThing(call: Reading, row: Pet, owner: Player): Promise<Thing> {
  const { icon, name, coins, korl } = petKind(row.code);
  return {
    owner,
    // Pets with a name of their own also show their kind.
    item: { name: row.name, ...(row.name !== name && { sub: name }), code: row.code, icon },
    worth: coins ?? (await coinsFor(call, korl ?? 0)),
    whyNot: async () => null,
    async whyNoRoom(buyer) {
      return (await petsOf(call, buyer)).length >= petRules.most ? 'max_pets' : null;
    },
    handOver: (giving, buyer) => givePet(giving, row, buyer),
  };
}

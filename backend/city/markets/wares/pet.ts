import { petRules } from '../../../../records/leisure/pets.ts';
import { need, type Player, type Reading, unlessRefused } from '../../../define.ts';
import { coinsFor } from '../../coin-prices.ts';
import { playerOf } from '../../coins/debts.ts';
import { givePet, type KeptPet, petKind, petsOf } from '../../players/pets.ts';
import type { Thing, Ware } from './ware.ts';

export const pet: Ware = {
  async find(call, id) {
    const kept = await call.one<KeptPet>`select * from pets where id = ${id}`;
    need(kept, 'listing_gone');
    return asThing(call, kept, await playerOf(call, kept.owner));
  },

  async of(call, owner) {
    const kept = await petsOf(call, owner);
    return kept.map((one) => ({ id: one.id, thing: () => asThing(call, one, owner) }));
  },
};

async function asThing(call: Reading, kept: KeptPet, owner: Player): Promise<Thing> {
  const { icon, name, coins, korl } = petKind(kept.code);
  return {
    owner,
    // Pets with a name of their own also show their kind.
    item: { name: kept.name, ...(kept.name !== name && { sub: name }), code: kept.code, icon },
    worth: coins ?? (await unlessRefused(coinsFor(call, korl ?? 0))) ?? 0,
    whyNot: async () => null,
    async whyNoRoom(buyer) {
      return (await petsOf(call, buyer)).length >= petRules.most ? 'max_pets' : null;
    },
    handOver: (giving, buyer) => givePet(giving, kept, buyer),
  };
}

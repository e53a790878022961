import { pets } from '../../content/leisure/pets.ts';
import { type Call, once } from '../../define.ts';
import { aiPlayersOf } from './neighbours.ts';

function givePets(call: Call, owners: string[]) {
  const kinds = pets.filter(({ coins }) => coins);
  return call.insert(
    'pets',
    owners.map((owner, index) => {
      const { code, name } = kinds[index % kinds.length] as (typeof kinds)[number];
      return { owner, code, name, active: true, fed_at: call.now };
    }),
  );
}

export const firstPets = once(async (call) => {
  const owners = (await aiPlayersOf(call)).filter((_, index) => index % 4 === 1);
  await givePets(
    call,
    owners.map(({ id }) => id),
  );
});

/** AI players at Korl Lakes all have a pet. */
export const gardenPets = once(async (call) => {
  const petless = await call.all<{ owner: string }>`select distinct owner from lake_lots
    join players on players.id = owner where is_neighbour
      and not exists (select from pets where pets.owner = lake_lots.owner) order by owner`;
  await givePets(
    call,
    petless.map(({ owner }) => owner),
  );
});

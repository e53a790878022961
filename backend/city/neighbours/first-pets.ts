import { pets } from '../../content/leisure/pets.ts';
import { once } from '../../define.ts';
import { neighboursOf } from './neighbours.ts';

/** Some neighbours walk a pet from the first day. */
export const firstPets = once(async (call) => {
  const kinds = pets.filter(({ coins }) => coins);
  const owners = (await neighboursOf(call)).filter((_, index) => index % 4 === 1);
  await call.fill(
    'pets',
    owners.map(({ id: owner }, index) => {
      const { code, name } = kinds[index % kinds.length] as (typeof kinds)[number];
      return { owner, code, name, active: true, fed_at: call.now };
    }),
  );
});

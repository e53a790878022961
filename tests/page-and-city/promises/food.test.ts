import { playerOf } from '../../../backend/city/coins/debts.ts';
import { adopt, recordPetBonus } from '../../../backend/city/players/pets.ts';
import { pets } from '../../../backend/content/leisure/pets.ts';
import { foods } from '../../../backend/content/village/foods.ts';
import { DAY } from '../../../records/time.ts';
import { dishBonus } from '../../../vobblehall/features/leisure/hunger.ts';
import { mealBonus, petBonus } from '../../../vobblehall/features/leisure/pets/pets-screen.ts';
import { testPromises } from './check.ts';
import { inOrder, measureIncrease } from './rent-increase.ts';

testPromises(
  {
    async 'a dish'({ me, player, one }) {
      const { code } = one(foods.filter(({ kind }) => kind === 'dish'));
      const promised = 100 * dishBonus(await player.empire_food_me());
      return {
        promised,
        get: () => player.empire_eat({ p_code: code }),
        ...(await measureIncrease(player, me)),
      };
    },

    async 'a new pet'({ me, player, one, city }) {
      const kind = one(pets);
      const promised = 100 * petBonus(kind, await player.empire_pets_me());
      const get = () => city.atomic(async (call) => adopt(call, await playerOf(call, player.id), kind.code));
      return { promised, get, ...(await measureIncrease(player, me)) };
    },

    async "a pet's meal"({ player, one, city }) {
      const { id } = one(await player.empire_pets_me());
      await city.atomic(async (call) => {
        const fed = new Date(call.now.getTime() - one([1, 4]) * DAY);
        await call.all`update pets set fed_at = ${fed} where id = ${id}`;
        await recordPetBonus(call, player);
      });
      const pet = (await player.empire_pets_me()).find((one) => one.id === id);
      const get = () => player.empire_pet_feed({ p_id: id, p_food: 'carrot' });
      return (
        pet && {
          promised: 100 * mealBonus(pet),
          get,
          ...(await measureIncrease(player, await player.empire_me())),
        }
      );
    },
  },
  async (city, player, luck, plots) => {
    await inOrder(city, player, luck, plots);
    const pantry = foods.map(({ code }) => ({ player: player.id, code, qty: 50 }));
    await city.atomic((call) => call.insert('pantry', pantry));
  },
);

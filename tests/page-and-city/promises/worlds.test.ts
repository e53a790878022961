import { addBoost } from '../../../backend/city/village/boosts.ts';
import { giveHome } from '../../../backend/city/village/homes.ts';
import { foods } from '../../../backend/content/village/foods.ts';
import type { Player } from '../../../backend/define.ts';
import type { Caller } from '../../../backend/testing/city.ts';
import type { Foods } from '../../../records/leisure/food.ts';
import { worthOfNight } from '../../../records/worlds/lakes/life.ts';
import type { Animal, Machine } from '../../../records/worlds/village/farm.ts';
import { foodCatalogue } from '../../../vobblehall/features/leisure/food.ts';
import { FARM, mealOf, owned } from '../../../vobblehall/features/worlds/village/farm/farming.ts';
import type { Setup } from '../state.ts';
import { testPromises } from './check.ts';
import { inOrder } from './rent-increase.ts';

Object.assign(foodCatalogue, { foods, byCode: new Map(foods.map((food) => [food.code, food])) });

const HOME = { x: 54, y: 54 };

/** The player also has a home, a farm and enough food. */
const live: Setup = async (city, player, luck, plots) => {
  await inOrder(city, player, luck, plots);
  await city.atomic(async (call) => {
    const me = await call.one<Player>`select * from players where id = ${player.id}`;
    if (!me) return;
    await call.all`delete from plots where x = ${HOME.x} and y = ${HOME.y}`;
    const item = luck.one(['tent', 'villa', 'palace']);
    await call.insert('plots', [{ ...HOME, owner: me.id, land: 9_000, paid: 2_000, item }]);
    await giveHome(call, me, 5);
    if (luck.is(0.3)) await addBoost(call, me, 'farm_orders');
    await call.insert(
      'pantry',
      foods.map(({ code }) => ({ player: me.id, code, qty: 1_000 })),
    );
  });
};

/** The value that the page shows for the food in the barn. */
function worthOf(food: Foods) {
  return Object.entries(food).reduce(
    (sum, [code, count]) => sum + count * (foodCatalogue.byCode.get(code)?.sell ?? 0),
    0,
  );
}

async function sell(player: Caller, food: Foods) {
  let got = 0;
  for (const [p_code, p_qty] of Object.entries(food))
    got += (await player.empire_food_sell({ p_code, p_qty })).amount;
  return got;
}

/** Food that another animal or machine takes and produces each time. */
function workOf(
  one: Animal | Machine,
  pick: <T>(choices: readonly T[]) => T,
): { takes: Foods; gives: Foods } {
  if (one.kind === 'animal') return { takes: mealOf(one), gives: { [one.product]: owned(one) } };
  const [product, { in: takes }] = pick(Object.entries(one.recipes));
  return { takes, gives: { [product]: 1 } };
}

testPromises(
  {
    async 'a night at the lakes'({ me, player, own, one }) {
      const { lots } = await player.empire_hl_extra();
      const { id, price } = one(lots.filter((lot) => lot.price && !lot.too_dear));
      const get = () => player.empire_hl_book({ p_id: id, p_price: price });
      const measure = async () => (await player.empire_me()).rent - me.rent;
      // Each shop's rent is a whole number.
      return { promised: worthOfNight(me), get, measure, within: own.length + 2 };
    },

    async 'an animal or a machine'({ player, one, city }) {
      FARM.d = { ...(await player.empire_farm_me()), read: Date.now() };
      const { level, cat, own } = FARM.d;
      const worker = one(cat.filter((each) => each.lvl <= level && owned(each) < each.max_n));
      own[worker.code] = owned(worker) + 1;
      const { takes, gives } = workOf(worker, one);
      const [product = ''] = Object.keys(gives);
      const code = { p_code: worker.code };
      let products: Foods = {};
      const get = async () => {
        await player.empire_farm_buy(code);
        if (worker.kind === 'animal') await player.empire_farm_feed(code);
        else await player.empire_farm_make({ p_machine: worker.code, p_product: product, p_n: 1 });
        await city.atomic((call) => call.all`update farm_jobs set ready_at = ${call.now}`);
        const done = await player.empire_farm_collect(code);
        products = { [done.product]: done.qty };
      };
      const measure = async () => (await sell(player, products)) - (await sell(player, takes));
      // The page doesn't state the gain, only that products are worth more than their ingredients.
      return { promised: Math.max(1, worthOf(gives) - worthOf(takes)), get, measure, within: 0 };
    },

    async 'a truck'({ me, player, one }) {
      const { orders } = await player.empire_farm_me();
      const { slot, reward } = one(orders);
      const get = () => player.empire_order_fill({ p_slot: slot });
      const measure = async () => (await player.empire_me()).balance - me.balance;
      return { promised: reward, get, measure, within: 0 };
    },
  },
  live,
);

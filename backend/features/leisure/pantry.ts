/** The food that each player has. Only `moveFood` changes it. */
import type { Foods } from '../../../records/leisure/food.ts';
import { foods } from '../../content/village/foods.ts';
import { gear } from '../../content/village/gear.ts';
import { type Call, everyStart, need, type Player, type Reading } from '../../define.ts';

const foodByCode = new Map(foods.map((food) => [food.code, food]));

export function foodOf(code: string) {
  const food = foodByCode.get(code);
  need(food, 'bad_code');
  return food;
}

export const foodCatalogue = everyStart(async (call) => {
  await call.all`delete from foods`;
  await call.all`delete from garden_gear`;
  await call.insert(
    'foods',
    foods.map((food, sort) => ({ ...food, sort })),
  );
  await call.insert(
    'garden_gear',
    gear.map(({ pieces: _, ...one }, sort) => ({ ...one, sort })),
  );
});

/** Adds food, or removes negative amounts. Refuses with `not_enough`, so call it before anything irreversible. */
export async function moveFood(call: Call, player: string, moved: Foods) {
  const left = await call.all<{ qty: number }>`insert into pantry (player, code, qty)
    select ${player}, key, value::int from json_each_text(${JSON.stringify(moved)})
    on conflict (player, code) do update set qty = pantry.qty + excluded.qty returning qty`;
  need(
    left.every(({ qty }) => qty >= 0),
    'not_enough',
  );
}

/** Multiplies all amounts. A negative `count` makes `moveFood` remove them. */
export function times(things: Foods, count: number): Foods {
  return Object.fromEntries(Object.entries(things).map(([code, pieces]) => [code, pieces * count]));
}

export async function pantryOf(call: Reading, { id }: Player): Promise<Foods> {
  const foods = await call.all<{ code: string; qty: number }>`select code, qty from pantry
    where player = ${id} and qty > 0 order by code`;
  return Object.fromEntries(foods.map(({ code, qty }) => [code, qty]));
}

export async function toolsOf(call: Reading, { id }: Player) {
  const owned = await call.all<{ code: string }>`select code from tools where player = ${id} order by code`;
  return owned.map(({ code }) => code);
}

/** Good food raises a player's rent, and a week without food lowers it. AI players don't get hungry. */
import { hungerRules } from '../../../records/leisure/food.ts';
import { DAY, HOUR } from '../../../records/time.ts';
import { type Call, type Player, type Reading, rentBonus, type Spell } from '../../define.ts';

interface Meal {
  at: Date;
  is_dish: boolean;
  /** When hunger starts to grow. Downtime doesn't count. */
  full_from: Date;
}

function after(at: Date, time: number) {
  return new Date(at.getTime() + time);
}

/** Oldest first. Joining the game counts as a meal. */
function mealsOf(call: Reading, { id }: Player) {
  return call.all<Meal>`select *, at + coalesce(
        (select sum(ended_at - greatest(began_at, at)) from standstills where ended_at > at), interval '0'
      ) as full_from
    from (
      select greatest(accounts.created_at, players.created_at) as at, false as is_dish
        from accounts join players on accounts.id = account where players.id = ${id}
      union select at, is_dish from meals where player = ${id}
    ) eaten order by at`;
}

/** The lower rent after each week without food. */
function hungerAfter(meals: Meal[]): Spell[] {
  const { daysFull, aWeek, most } = hungerRules;
  const weeks = Array.from({ length: Math.round(most / aWeek) }, (_, index) => index + 1);
  return meals.flatMap((meal, index) => {
    const next = meals[index + 1]?.at;
    const hungry = weeks.map((week) => ({
      from: after(meal.full_from, week * daysFull * DAY),
      factor: 1 - week * aWeek,
    }));
    return [{ from: meal.at, factor: 1 }, ...hungry.filter(({ from }) => !next || from < next)];
  });
}

/** The temporary bonus for cooked dishes. */
function joyOf(meals: Meal[]): Spell[] {
  const dishes = meals.filter(({ is_dish }) => is_dish);
  return dishes.flatMap((dish, index) => {
    const end = after(dish.at, hungerRules.dishHours * HOUR);
    const next = dishes[index + 1]?.at;
    const fed = { from: dish.at, share: hungerRules.dish };
    return next && next <= end ? fed : [fed, { from: end, share: 0 }];
  });
}

export const hungerRent = rentBonus({
  spells: async (call, owner) => hungerAfter(await mealsOf(call, owner)),
});

export const dishRent = rentBonus({
  spells: async (call, owner) => joyOf(await mealsOf(call, owner)),
  isBought: true,
});

export async function hungerOf(call: Reading, player: Player) {
  const meals = await mealsOf(call, player);
  const hunger = hungerAfter(meals).findLast(({ from }) => from <= call.now);
  const end = joyOf(meals).findLast(({ share }) => !share)?.from;
  return {
    last_ate: (meals.at(-1)?.full_from ?? call.now).toISOString(),
    fed_until: end && end > call.now ? end.toISOString() : null,
    mult: hunger?.factor ?? 1,
  };
}

/** Records a meal, and deletes those that no longer affect uncollected rent. */
export async function eat(call: Call, { id }: Player, is_dish: boolean) {
  await call.all`insert into meals values (${id}, ${call.now}, ${is_dish})
    on conflict (player, at) do update set is_dish = meals.is_dish or excluded.is_dish`;
  await call.all`delete from meals where player = ${id} and at < (
    select max(at) from meals where player = ${id} and at <= (
      select coalesce(min(rent_from), ${call.now}) from plots where owner = ${id}
    ) - interval '1 day')`;
}

import type { Foods } from '../../../../../records/leisure/food.ts';
import type { Animal, FarmJob, Machine } from '../../../../../records/worlds/village/farm.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { coins } from '../../../../panel/coins.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { updateFilled } from '../../../../panel/fresh-places.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { barOf, v3Btn } from '../../../../panel/kit.ts';
import { rise } from '../../../../panel/rise.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { el } from '../../../../shared/elements.ts';
import { timeUntil } from '../../../../shared/format.ts';
import { foodCatalogue, hasAll } from '../../../leisure/food.ts';
import { foodPicture, needChips } from '../../../leisure/food-parts.ts';
import { boostedMinutes, buy, collect, FARM, feed, make, mealOf, owned } from './farming.ts';
import { offerMissing } from './missing.ts';

/** Machines look like the stands that sell their products. */
const MACHINES = new Map([
  ['popper', 'pk_popcorn'],
  ['oven', 'k_bakery'],
  ['freezer', 'pk_icecream'],
  ['pizzeria', 'pk_pizza'],
  ['bakery', 'pk_waffle'],
]);

/** Shows an animal or a machine, with the one action that it needs now. */
export function workTile(one: Animal | Machine) {
  const count = owned(one);
  const job = FARM.d?.jobs[one.code];
  const tile = el('section', count ? 'cbox cwork' : 'cbox cwork none');
  tile.append(pictureOf(one, count), el('b', null, one.name));
  if (job) showJob(tile, one, job);
  else if (count && one.kind === 'animal') offerMeal(tile, one);
  else if (count && one.kind === 'machine') offerProducts(tile, one);
  else tellWork(tile, one);
  if (count < one.max_n) offerMore(tile, one, count);
  return tile;
}

function pictureOf({ code, icon }: Animal | Machine, count: number) {
  const machine = MACHINES.get(code);
  if (!machine) return foodPicture({ icon }, count > 1 ? count : 0);
  const picture = el('span', 'cpic');
  picture.append(itemIcon(machine));
  return picture;
}

function nameOf(code: string) {
  return foodCatalogue.byCode.get(code)?.name ?? code;
}

/** The coins that players get for it. */
function worthOf(code: string, count: number) {
  return count * (foodCatalogue.byCode.get(code)?.sell ?? 0);
}

function iconOf(code: string) {
  return foodCatalogue.byCode.get(code)?.icon ?? '';
}

/** Shows what it needs and produces, before players buy it. */
function tellWork(tile: HTMLElement, one: Animal | Machine) {
  if (one.kind === 'animal') {
    const meal = listOf(one.feed);
    if (meal) tile.append(el('small', null, `Eats ${meal}`));
    tellProduct(tile, one, 1);
    return;
  }
  for (const [product, recipe] of Object.entries(one.recipes))
    tile.append(el('small', null, `${iconOf(product)}: ${listOf(recipe.in)} · ${timeFor(recipe.m)}`));
}

function tellProduct(tile: HTMLElement, { product, minutes }: Animal, count: number) {
  tile.append(el('small', null, `Gives ${count} ${iconOf(product)} in ${timeFor(minutes)}`));
}

function listOf(foods: Foods) {
  return Object.entries(foods)
    .map(([code, count]) => `${count} ${iconOf(code)}`)
    .join(' + ');
}

function timeFor(minutes: number) {
  const time = Math.round(boostedMinutes(minutes));
  return time < 60 ? `${time}m` : `${Number((time / 60).toFixed(1))}h`;
}

function showJob(tile: HTMLElement, one: Animal | Machine, { ready_at, qty, product }: FarmJob) {
  const isReady = Date.parse(ready_at) <= cityNow();
  if (isReady) {
    tile.classList.add('ready');
    v3Btn(tile, `Collect ${qty} ${iconOf(product)}`, (button) => collectNow(button, one), 'coin');
    return;
  }
  const minutes = one.kind === 'animal' ? one.minutes : (one.recipes[product]?.m ?? 0);
  const line = el('small');
  const place = el('div');
  tile.append(place, line);
  everySecond(line, () => {
    const left = (Date.parse(ready_at) - cityNow()) / 60_000;
    if (left <= 0) return updateFilled();
    line.textContent = `${qty} ${iconOf(product)} in ${timeUntil(ready_at)}`;
    const all = Math.max(left, boostedMinutes(minutes));
    place.replaceChildren(barOf(all - left, all));
  });
}

function collectNow(button: HTMLElement, one: Animal | Machine) {
  const job = collect(one);
  if (!job) return;
  sfx('cash');
  rise(button, `+${job.qty} ${iconOf(job.product)}`);
  toast(`🧺 +${job.qty} ${nameOf(job.product)}`);
  updateFilled();
}

function offerMeal(tile: HTMLElement, animal: Animal) {
  const meal = mealOf(animal);
  if (Object.keys(meal).length) tile.append(needChips(meal));
  tellProduct(tile, animal, owned(animal));
  if (!hasAll(meal)) return offerMissing(tile, meal, worthOf(animal.product, owned(animal)));
  v3Btn(tile, Object.keys(meal).length ? '🌽 Feed' : '▶ Start', (button) => {
    if (!feed(animal)) return;
    sfx('click');
    rise(button, '💚');
    toast(`${animal.icon} Fed! Come back in ${Math.round(boostedMinutes(animal.minutes))} min`);
    updateFilled();
  });
}

function offerProducts(tile: HTMLElement, machine: Machine) {
  for (const [product, { in: need, m }] of Object.entries(machine.recipes)) {
    tile.append(needChips(need));
    if (!hasAll(need)) {
      tile.append(el('small', null, `${iconOf(product)} · ${timeFor(m)}`));
      offerMissing(tile, need, worthOf(product, 1));
      continue;
    }
    const button = v3Btn(tile, `Make ${iconOf(product)} · ${timeFor(m)}`, () => {
      if (!make(machine, product)) return;
      sfx('click');
      rise(button, iconOf(product));
      toast(`${machine.icon} Making ${nameOf(product)}`);
      updateFilled();
    });
    button.title = nameOf(product);
  }
}

function offerMore(tile: HTMLElement, one: Animal | Machine, count: number) {
  const level = FARM.d?.level ?? 1;
  if (level < one.lvl) {
    if (!count) tile.append(el('small', null, `From level ${one.lvl}`));
    return;
  }
  const text = count ? `+1 · ${coins(one.cost)}` : `Buy · ${coins(one.cost)}`;
  const press = (button: HTMLButtonElement) => {
    if (!buy(one)) return;
    sfx('cash');
    rise(button, `+1 ${one.icon}`);
    toast(`${one.icon} ${one.name} added to your farm`);
    updateFilled();
  };
  // The first purchase of a new farm is highlighted.
  const isFirst = one === FARM.d?.cat[0] && !count;
  v3Btn(tile, text, press, isFirst ? undefined : 'ghost');
}

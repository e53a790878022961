/*
 * Builds the tile of one animal or machine and handles its buttons. The tile shows a job if there
 * is one, otherwise what an owned animal can eat or an owned machine can make, and below that the
 * offer to buy one more. A press first calls a function of farming.ts, which changes the shared
 * FARM cache at once and tells the server afterwards. Only if that call succeeds do the sound and
 * the message follow, and then updateFilled, which redraws the tiles from the changed cache.
 */
import type { Foods } from '../../../../../records/leisure/food.ts';
import type { Animal, FarmJob, Machine } from '../../../../../records/worlds/village/farm.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { coins } from '../../../../panel/coins.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { barOf, v3Btn } from '../../../../panel/kit.ts';
import { rise } from '../../../../panel/rise.ts';
import { updateFilled } from '../../../../panel/updatable-parts.ts';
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

/** Shows an animal or a machine, with what it needs and what it can do now. */
export function workTile(one: Animal | Machine) {
  const count = owned(one);
  const job = FARM.d?.jobs[one.code];
  const tile = el('section', count ? 'cbox cwork' : 'cbox cwork none');
  const title = one.kind === 'animal' && count ? `${one.name} ×${count}` : one.name;
  tile.append(pictureOf(one), el('b', null, title), ...aboutWork(one));
  // The cache holds one job per code, and starting another would overwrite it. A job therefore
  // hides the offers to feed or make until its product has been collected.
  if (job) showJob(tile, one, job);
  else if (count && one.kind === 'animal') offerMeal(tile, one);
  else if (count && one.kind === 'machine') offerProducts(tile, one);
  // Also offered during a job. The job keeps the quantity it started with, so an animal bought
  // meanwhile adds nothing to it.
  if (count < one.max_n) offerMore(tile, one, count);
  return tile;
}

function pictureOf({ code, icon }: Animal | Machine) {
  const machine = MACHINES.get(code);
  if (!machine) return foodPicture({ icon });
  const picture = el('span', 'cpic');
  picture.append(itemIcon(machine));
  return picture;
}

function nameOf(code: string) {
  return foodCatalogue.byCode.get(code)?.name ?? code;
}

/** The coins that players get for it. */
function worthOf(code: string, count: number) {
  // A food without a selling price, or one missing from the catalogue, counts as 0 and so never
  // justifies buying ingredients.
  return count * (foodCatalogue.byCode.get(code)?.sell ?? 0);
}

function iconOf(code: string) {
  return foodCatalogue.byCode.get(code)?.icon ?? '';
}

function withIcon(code: string) {
  return `${iconOf(code)} ${nameOf(code)}`;
}

/** What it needs, what it makes of that, and how long it takes. */
function aboutWork(one: Animal | Machine) {
  if (one.kind === 'animal') {
    // An animal without feed gives an empty list, which would leave a gap in the sentence.
    const meal = listOf(one.feed) || 'nothing';
    return [el('small', null, `Eats ${meal} · gives ${withIcon(one.product)} in ${timeFor(one.minutes)}`)];
  }
  return Object.entries(one.recipes).map(([product, recipe]) =>
    el('small', null, `${withIcon(product)}: ${listOf(recipe.in)}`),
  );
}

function listOf(foods: Foods) {
  return Object.entries(foods)
    .map(([code, count]) => `${count} ${withIcon(code)}`)
    .join(' + ');
}

function timeFor(minutes: number) {
  // Rounded before the comparison, so 59.6 minutes become 60 and read 1h instead of 60m.
  const time = Math.round(boostedMinutes(minutes));
  // Number removes a needless zero after toFixed: 90 minutes give 1.5h, and 120 give 2h rather
  // than 2.0h.
  return time < 60 ? `${time}m` : `${Number((time / 60).toFixed(1))}h`;
}

function showJob(tile: HTMLElement, one: Animal | Machine, { ready_at, qty, product }: FarmJob) {
  const isReady = Date.parse(ready_at) <= cityNow();
  tile.append(el('small', isReady ? 'up' : null, `${isReady ? '✅' : '⏳'} ${qty} ${withIcon(product)}`));
  if (isReady) {
    tile.classList.add('ready');
    v3Btn(tile, 'Collect', (button) => collectNow(button, one), 'coin');
    return;
  }
  // A job stores only its end, so its full length is looked up again: from the animal, or from the
  // recipe of the product being made. If that recipe is gone, 0 makes the bar stay empty while the
  // countdown still works.
  const minutes = one.kind === 'animal' ? one.minutes : (one.recipes[product]?.m ?? 0);
  const place = el('div');
  tile.append(place);
  // This button cannot be pressed and only carries the countdown, in the place where Collect
  // appears later.
  const button = v3Btn(tile, '', () => {}, 'ghost');
  button.disabled = true;
  everySecond(button, () => {
    const left = (Date.parse(ready_at) - cityNow()) / 60_000;
    // Once the time is up, the redraw builds the tile anew with the Collect button, and there is
    // no countdown left to write.
    if (left <= 0) return updateFilled();
    button.textContent = `⏳ ${timeUntil(ready_at)}`;
    // A job that began without the speed boost can have more time left than its boosted length. If
    // 50 minutes are left and the boosted length is 30, the whole becomes 50 and the bar starts at
    // 0 instead of at -20.
    const all = Math.max(left, boostedMinutes(minutes));
    place.replaceChildren(barOf(all - left, all));
  });
}

function collectNow(button: HTMLElement, one: Animal | Machine) {
  // collect removes the job from the cache before it returns it, so a second press finds none and
  // gets no second reward.
  const job = collect(one);
  if (!job) return;
  sfx('cash');
  rise(button, `+${job.qty} ${iconOf(job.product)}`);
  toast(`🧺 +${job.qty} ${nameOf(job.product)}`);
  updateFilled();
}

function offerMeal(tile: HTMLElement, animal: Animal) {
  // One meal is for all owned animals of the kind: eight hens that eat one corn each need 8 corn.
  const meal = mealOf(animal);
  const isThere = hasAll(meal);
  if (Object.keys(meal).length) tile.append(needChips(meal));
  const button = v3Btn(tile, '🌽 Feed', (pressed) => feedNow(pressed, animal), isThere ? '' : 'ghost');
  button.disabled = !isThere;
  // Compares the meal for all animals with what all of them produce. Eight animals whose product
  // sells for 36 bring 8 × 36 = 288.
  if (!isThere) offerMissing(tile, meal, worthOf(animal.product, owned(animal)));
}

function feedNow(button: HTMLElement, animal: Animal) {
  if (!feed(animal)) return;
  sfx('click');
  rise(button, '💚');
  toast(`${animal.icon} Fed! Come back in ${Math.round(boostedMinutes(animal.minutes))} min`);
  updateFilled();
}

function offerProducts(tile: HTMLElement, machine: Machine) {
  for (const [product, { in: need, m }] of Object.entries(machine.recipes)) {
    const isThere = hasAll(need);
    tile.append(needChips(need));
    const text = `${withIcon(product)} · ${timeFor(m)}`;
    const button = v3Btn(tile, text, (pressed) => makeNow(pressed, machine, product), isThere ? '' : 'ghost');
    button.disabled = !isThere;
    // A machine makes one piece per job, so the ingredients are weighed against the price of a
    // single product.
    if (!isThere) offerMissing(tile, need, worthOf(product, 1));
  }
}

function makeNow(button: HTMLElement, machine: Machine, product: string) {
  if (!make(machine, product)) return;
  sfx('click');
  rise(button, iconOf(product));
  toast(`${machine.icon} Making ${nameOf(product)}`);
  updateFilled();
}

function offerMore(tile: HTMLElement, one: Animal | Machine, count: number) {
  // While no farm is loaded, the player counts as level 1. Below the required level, the tile
  // names that level instead of a price.
  if ((FARM.d?.level ?? 1) < one.lvl) {
    v3Btn(tile, `Level ${one.lvl}`, () => {}, 'ghost').disabled = true;
    return;
  }
  const text = count ? `+1 ${coins(one.cost)}` : `Buy ${coins(one.cost)}`;
  const press = (button: HTMLButtonElement) => {
    // buy checks the limit once more and then takes the coins. If either fails, the tile stays as
    // it is.
    if (!buy(one)) return;
    sfx('cash');
    rise(button, `+1 ${one.icon}`);
    toast(`${one.icon} ${one.name} added to your farm`);
    updateFilled();
  };
  v3Btn(tile, text, press, count ? 'ghost' : undefined);
}

import type { Foods } from '../../../../../records/leisure/food.ts';
import { MINUTE } from '../../../../../records/time.ts';
import { type BoostCode, boostRules } from '../../../../../records/worlds/village/boosts.ts';
import type { Animal, FarmMe, Machine, TruckOrder } from '../../../../../records/worlds/village/farm.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../../core/answer-cache.ts';
import { rpc } from '../../../../core/backend.ts';
import { updateFilled } from '../../../../panel/updatable-parts.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { exchange, times } from '../../../leisure/food.ts';
import { readAfterTaps, syncAfterTaps, tap } from '../../../leisure/taps.ts';

const MAX_AGE_MS = 15_000;

/** The player's farm, which all their homes share. */
export const FARM = createAnswerCache<FarmMe & { read: number }>();

/** `read` is when the answer arrived, as the server tells how long trucks still take. */
export const loadFarm = cachedReader(
  FARM,
  () => readAfterTaps(async () => ({ ...(await rpc('empire_farm_me')), read: Date.now() })),
  MAX_AGE_MS,
);

export function install() {
  clearOnPlayerChange('farm', FARM);
  // Reloads the farm, in case the server has refused something.
  syncAfterTaps.after('farm', () => {
    FARM.at = 0;
  });
}

export function owned({ code }: Animal | Machine) {
  return FARM.d?.own[code] ?? 0;
}

/** Milliseconds until a truck arrives. 0 when it is there. */
export function untilTruck({ wait }: TruckOrder) {
  return Math.max(0, (FARM.d?.read ?? 0) + 1000 * wait - Date.now());
}

/** The food for all animals of a kind. */
export function mealOf(animal: Animal): Foods {
  return times(animal.feed, owned(animal));
}

export function feed(animal: Animal) {
  if (!exchange({ takes: mealOf(animal) })) return false;
  begin(animal.code, animal.product, owned(animal), animal.minutes);
  void tap('empire_farm_feed', { p_code: animal.code });
  return true;
}

export function make(machine: Machine, product: string) {
  const recipe = machine.recipes[product];
  if (!recipe || !exchange({ takes: recipe.in })) return false;
  begin(machine.code, product, 1, recipe.m);
  void tap('empire_farm_make', { p_machine: machine.code, p_product: product, p_n: 1 });
  return true;
}

/** Whether a boost is active. */
export function isBoostActive(code: BoostCode) {
  return Date.parse(FARM.d?.boosts[code] ?? '') > cityNow();
}

/** Returns how many minutes work takes with the active boosts. */
export function boostedMinutes(minutes: number) {
  return minutes * (isBoostActive('farm_speed') ? boostRules.time : 1);
}

function begin(code: string, product: string, qty: number, minutes: number) {
  if (!FARM.d) return;
  const duration = FARM.d.instant ? 0 : boostedMinutes(minutes);
  FARM.d.instant = false;
  FARM.d.jobs[code] = { ready_at: new Date(cityNow() + duration * MINUTE).toISOString(), qty, product };
}

/** Collects a finished product. Returns undefined if there is none. */
export function collect({ code }: Animal | Machine) {
  const job = FARM.d?.jobs[code];
  if (!job || !exchange({ gives: { [job.product]: job.qty } })) return;
  delete FARM.d?.jobs[code];
  void tap('empire_farm_collect', { p_code: code });
  return job;
}

export function buy(one: Animal | Machine) {
  if (owned(one) >= one.max_n || !exchange({ coins: -one.cost })) return false;
  if (FARM.d) FARM.d.own[one.code] = owned(one) + 1;
  void tap('empire_farm_buy', { p_code: one.code });
  return true;
}

/** The slots of trucks that have left, until the server sends new ones. */
export const departed = new Set<number>();

export function deliver({ slot, need, reward }: TruckOrder) {
  if (!exchange({ takes: need, coins: reward })) return false;
  if (FARM.d) FARM.d.done_today++;
  departed.add(slot);
  void tap('empire_order_fill', { p_slot: slot });
  return true;
}

export function skip({ slot }: TruckOrder) {
  departed.add(slot);
  void tap('empire_order_skip', { p_slot: slot });
}

export async function readTrucks() {
  await loadFarm(true).catch(() => {});
  departed.clear();
  updateFilled();
}

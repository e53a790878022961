import type { Food, Foods } from '../../../../../records/leisure/food.ts';
import { HOUR } from '../../../../../records/time.ts';
import { faster, type PlantedBed, type VillageHome } from '../../../../../records/worlds/village/village.ts';
import { isHabitualPress } from '../../../../panel/double-press.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { ls, lss } from '../../../../shared/device.ts';
import { exchange, FOOD, fHave, foodCatalogue } from '../../../leisure/food.ts';
import { tap } from '../../../leisure/taps.ts';
import { isRipe } from '../ripening.ts';
import { homeOf, villageChanged } from '../state.ts';

/** The storage key of the crop that was planted last. */
const SEED = 'korl-seed';

let lastSeed = ls<string>(SEED, 'carrot');

/** What grew in each bed before the last harvest, by home and bed. */
const lastCrops = new Map<string, string>();

/** Remembers what the player has planted, to plant it in all other beds. */
export function rememberSeed(code: string) {
  lastSeed = code;
  lastCrops.clear();
  lss(SEED, code);
}

/** Returns the latest data of a home. What is on screen may be stale, as it isn't redrawn without changes. */
function latestHome(home: VillageHome) {
  return homeOf(home.id) ?? home;
}

export function emptyBeds({ beds, garden }: VillageHome) {
  const numbers = Array.from({ length: beds }, (_, index) => index + 1);
  return numbers.filter((number) => !garden.some(({ b }) => b === number));
}

/** Harvests one ripe bed, or all of them. Returns what they give. */
export function harvest(displayed: VillageHome, bed?: PlantedBed): Foods {
  const home = latestHome(displayed);
  const yields: Foods = {};
  // After a double tap, the bed is already empty.
  const ripe = home.garden.filter((planted) => isRipe(planted) && (!bed || planted.b === bed.b));
  for (const { c } of ripe) yields[c] = (yields[c] ?? 0) + (foodCatalogue.byCode.get(c)?.yield ?? 0);
  if (!ripe.length || !exchange({ gives: yields })) return {};
  home.garden = home.garden.filter((planted) => !ripe.includes(planted));
  for (const { b, c } of ripe) lastCrops.set(`${home.id}:${b}`, c);
  void tap('empire_harvest', { p_home: home.id, p_bed: bed?.b ?? null });
  villageChanged();
  return yields;
}

/** Picks a crop for each bed. If there aren't enough seeds for all, the others get another one. */
export function cropsFor(home: VillageHome, beds: number[]) {
  const left = new Map<string, number>();
  return beds.map((bed) => ({ bed, crop: cropFor(home, bed, left) }));
}

/** Prefers what grew there before, then what the player has planted last, if there are seeds. */
function cropFor({ id }: VillageHome, bed: number, left: Map<string, number>) {
  const preferred = [lastCrops.get(`${id}:${bed}`) ?? lastSeed, lastSeed];
  return preferred.find((code) => takeSeed(code, left)) ?? 'carrot';
}

/** Whether there are seeds for one more bed. Subtracts them from `left`. */
function takeSeed(code: string, left: Map<string, number>) {
  const { kind, seed_coins } = foodCatalogue.byCode.get(code) ?? {};
  if (kind !== 'crop' || seed_coins) return kind === 'crop';
  const packs = left.get(code) ?? fHave(`seed_${code}`);
  left.set(code, packs - 1);
  return packs > 0;
}

/** The price of seeds in coins, and in packs for those that coins can't buy. */
export function seedsFor(crops: string[]) {
  const costs: Foods = {};
  let coins = 0;
  for (const crop of crops) {
    const price = foodCatalogue.byCode.get(crop)?.seed_coins;
    if (price) coins += price;
    else costs[`seed_${crop}`] = (costs[`seed_${crop}`] ?? 0) + 1;
  }
  return { takes: costs, coins };
}

/** Hours that a crop takes to grow for this player. */
export function hoursOf({ grow_h }: Pick<Food, 'grow_h'>) {
  return (grow_h ?? 0) * (FOOD.d?.gear.includes('can_gold') ? faster.can_gold : 1);
}

/** Plants crops in some beds. Returns false if the player lacks coins or seeds. */
export function plant(displayed: VillageHome, beds: { bed: number; crop: string }[]) {
  const home = latestHome(displayed);
  const { takes, coins } = seedsFor(beds.map(({ crop }) => crop));
  if (!exchange({ takes, coins: -coins })) return false;
  const now = cityNow();
  for (const { bed, crop } of beds) {
    const food = foodCatalogue.byCode.get(crop);
    const ripe = new Date(now + (food ? hoursOf(food) : 0) * HOUR).toISOString();
    home.garden.push({ b: bed, c: crop, p: new Date(now).toISOString(), r: ripe });
    void tap('empire_plant', { p_home: home.id, p_bed: bed, p_crop: crop });
  }
  villageChanged();
  return true;
}

export function fertilize(displayed: VillageHome, { b }: PlantedBed) {
  // The button stays, and would use up another one.
  if (isHabitualPress()) return false;
  const home = latestHome(displayed);
  const bed = home.garden.find((planted) => planted.b === b);
  if (!bed || !exchange({ takes: { fertilizer: 1 } })) return false;
  const now = cityNow();
  bed.r = new Date(now + (Date.parse(bed.r) - now) * faster.fertilizer).toISOString();
  void tap('empire_fertilize', { p_home: home.id, p_bed: bed.b });
  villageChanged();
  return true;
}

import { dayOf } from '../../../records/day.ts';
import type { CollectedRewards } from '../../../records/guide/finished.ts';
import type { Foods } from '../../../records/leisure/food.ts';
import { ISLAND } from '../../../records/plots.ts';
import type { PublicSettings } from '../../../settings.ts';
import { storyOf } from '../../city/earning/story.ts';
import { empireOf } from '../../city/empire.ts';
import { savingsOf } from '../../city/savings.ts';
import { homesOf } from '../../city/village/homes.ts';
import { workOf } from '../../city/village/work.ts';
import { type Call, type Player, proc, recordPart, unlessRefused } from '../../define.ts';
import { empire_collect } from '../land/rent.ts';
import { foodOf } from '../leisure/pantry.ts';
import { empire_co_claim } from '../money/companies.ts';
import { empire_daily_claim } from '../money/earning.ts';
import { empire_tourism_claim } from '../money/map-income.ts';
import { empire_savings_collect } from '../money/savings.ts';
import { empire_task_finish } from '../money/tasks.ts';
import { empire_bell_ring } from '../money/wall-street.ts';
import { empire_wallet_streak_claim } from '../wallet/wallet.ts';
import { empire_mycity_tax } from '../worlds/my-zezo/growing.ts';
import { empire_farm_collect } from '../worlds/village/farm.ts';
import { empire_harvest } from '../worlds/village/garden.ts';
import { empire_park_collect } from '../worlds/zire-vivi/running.ts';
import { payFinished } from './finished.ts';
import { empire_story_claim } from './story.ts';

type Pay = (call: Call, settings: PublicSettings) => Promise<number>;

/** What pays coins at the press of a button, without a decision. */
const tills: Record<string, Pay> = {
  rent: async (call, settings) => (await empire_collect.run(call, {}, settings)).amount,
  'daily reward': async (call, settings) => (await empire_daily_claim.run(call, {}, settings)).amount,
  nyse: async (call, settings) => (await empire_bell_ring.run(call, {}, settings)).amount,
  visitors: async (call, settings) => (await empire_tourism_claim.run(call, {}, settings)).amount,
  'park till': async (call, settings) => (await empire_park_collect.run(call, {}, settings)).amount,
  mycity: async (call, settings) => (await empire_mycity_tax.run(call, {}, settings)).coins,
  interest: async (call, settings) => (await empire_savings_collect.run(call, {}, settings)).interest_paid,
  shares: async (call, settings) => (await empire_co_claim.run(call, {}, settings)).paid,
  'wallet streak': async (call, settings) => (await empire_wallet_streak_claim.run(call, {}, settings)).coins,
};

/** Runs one of several claims. A refused one changes nothing, and doesn't stop the others. */
function attempt<T>(call: Call, claim: () => Promise<T>) {
  return unlessRefused(call.savepoint(claim));
}

async function payTasks(call: Call, { id }: Player, settings: PublicSettings) {
  const done = await call.all<{ idx: number }>`select idx from task_runs
    where player = ${id} and done_on is null and ends_at <= ${call.now}`;
  let coins = 0;
  for (const { idx } of done) {
    const paid = await attempt(call, () => empire_task_finish.run(call, { p_idx: idx }, settings));
    coins += paid?.amount ?? 0;
  }
  return coins;
}

/** Each paid chapter of the story opens the next, which may be finished, too. */
async function payStory(call: Call, me: Player, settings: PublicSettings) {
  let coins = 0;
  for (;;) {
    const { chapters } = await storyOf(call, me, await empireOf(call, me));
    const chapter = chapters.find(({ open }) => open);
    if (!chapter?.done) return coins;
    coins += (await empire_story_claim.run(call, { p_chapter: chapter.n }, settings)).reward;
  }
}

/** Moves ripe crops and farm products to the pantry, where there is always room. */
async function collectHarvest(call: Call, me: Player, settings: PublicSettings) {
  const food: Foods = {};
  const add = (code: string, count: number) => {
    food[code] = (food[code] ?? 0) + count;
  };
  for (const { id } of await homesOf(call, me)) {
    const harvest = await attempt(call, () =>
      empire_harvest.run(call, { p_home: id, p_bed: null }, settings),
    );
    for (const [code, count] of Object.entries(harvest?.got ?? {})) add(code, count);
  }
  for (const { code } of await workOf(call, me)) {
    const job = await attempt(call, () => empire_farm_collect.run(call, { p_code: code }, settings));
    if (job) add(job.product, job.qty);
  }
  return Object.entries(food).map(([code, count]) => {
    const { icon, name } = foodOf(code);
    return { icon, name, count };
  });
}

/** Collects everything that only waits for the player to take it. Goals come last, as the others may complete them. */
export const empire_finished_claim = proc({}, async (call, _, settings): Promise<CollectedRewards> => {
  const me = await call.me();
  const got: CollectedRewards['got'] = [];
  for (const [from, pay] of Object.entries(tills))
    got.push({ from, coins: (await attempt(call, () => pay(call, settings))) ?? 0 });
  got.push({ from: 'task', coins: await payTasks(call, me, settings) });
  const food = await collectHarvest(call, me, settings);
  got.push({ from: 'story', coins: await payStory(call, me, settings) });
  got.push(...(await payFinished(call, me)));
  const coins = got.reduce((sum, each) => sum + each.coins, 0);
  return { coins, got: got.filter((each) => each.coins), food };
});

/** What waits, by the same names. Leaves out what other parts of the record contain. */
export const waitingCoins = recordPart(async (call, me) => {
  const { id } = me;
  const today = dayOf(call.now);
  // Compares times afterwards, so that the answer can be cached.
  const due = await call.one<{
    hosted: boolean;
    opened: Date | null;
    dividends: number;
    used_wallet: boolean;
    taxed: Date | null;
    has_city: boolean;
    task: Date | null;
    crop: Date | null;
    product: Date | null;
  }>`select
    exists (select from map_income where player = ${id} and day = ${today}::date) as hosted,
    (select min(coalesce(ready_at, 'epoch')) from plots join items on code = item
      where owner = ${id} and damaged_at is null and x < ${ISLAND}
        and coalesce(custom_cost, worth[upg + 1]) > 0) as opened,
    (select coalesce(sum(floor(dividends)), 0) from company_shares where player = ${id}) as dividends,
    exists (select from wallet_days join wallets using (player)
      where player = ${id} and day = ${today}::date and streak is null and is_korl) as used_wallet,
    (select taxed_at from my_cities where owner = ${id}) as taxed,
    exists (select from my_cities where owner = ${id} and base > 0) as has_city,
    (select min(ends_at) from task_runs where player = ${id} and done_on is null) as task,
    (select min(ready_at) from garden_beds join village_homes on id = home where owner = ${id}) as crop,
    (select min(ready_at) from farm_jobs
      where player = ${id} and exists (select from village_homes where owner = ${id})) as product`;
  if (!due) return { waiting: [] };
  const isOver = (time: Date | null) => time !== null && time <= call.now;
  const waits = {
    visitors: isOver(due.opened) && !due.hosted,
    shares: due.dividends > 0,
    'wallet streak': due.used_wallet,
    mycity: due.has_city && !(due.taxed && dayOf(due.taxed) === today),
    interest: (await savingsOf(call, id)).interest > 0,
    task: isOver(due.task),
    farm: isOver(due.crop) || isOver(due.product),
  };
  return { waiting: Object.entries(waits).flatMap(([from, isWaiting]) => (isWaiting ? from : [])) };
});

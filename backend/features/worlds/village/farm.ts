/** The animals and machines of a player's farm, and their products. */
import type { FarmJob, FarmMe } from '../../../../records/worlds/village/farm.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { empireOf } from '../../../city/empire.ts';
import { boostsOf, runningBoosts } from '../../../city/village/boosts.ts';
import { farmer, homesOf } from '../../../city/village/homes.ts';
import { stockOf, truckLimits } from '../../../city/village/trucks.ts';
import { begin, workOf } from '../../../city/village/work.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import { farm } from '../../../content/village/farm.ts';
import { int, need, type Player, proc, type Reading, reads, text } from '../../../define.ts';
import { moveFood, times } from '../../leisure/pantry.ts';
import { filledToday, trucksOf } from './orders.ts';

function workerOf(code: string) {
  const worker = farm.find((one) => one.code === code);
  need(worker, 'bad_code');
  return worker;
}

async function jobsOf(call: Reading, player: Player): Promise<FarmMe['jobs']> {
  const jobs = await workOf(call, player);
  return Object.fromEntries(
    jobs.map(({ code, ready_at, ...job }) => [code, { ...job, ready_at: ready_at.toISOString() }]),
  );
}

async function boostEnds(call: Reading, player: Player): Promise<FarmMe['boosts']> {
  const running = await runningBoosts(call, player);
  return Object.fromEntries([...running].map(([code, until]) => [code, until.toISOString()]));
}

export const empire_farm_me = reads({}, async (call): Promise<FarmMe> => {
  const me = await call.me();
  return {
    has_home: (await homesOf(call, me)).length > 0,
    done_today: await filledToday(call, me),
    cap: (await truckLimits(call, me)).aDay,
    orders: await trucksOf(call, me),
    own: await stockOf(call, me),
    jobs: await jobsOf(call, me),
    boosts: await boostEnds(call, me),
    instant: (await boostsOf(call, me)).some(({ ends_at }) => !ends_at),
    level: (await empireOf(call, me)).level,
    cat: farm,
  };
});

export const empire_farm_buy = proc({ p_code: text }, async (call, { p_code }) => {
  const me = await farmer(call);
  const { code, lvl, cost, max_n } = workerOf(p_code);
  need((await empireOf(call, me)).level >= lvl, 'need_level');
  const stock = await call.one<{ owned: number }>`insert into farm_stock values (${me.id}, ${code}, 1)
    on conflict (player, code) do update set owned = farm_stock.owned + 1 returning owned`;
  need(stock && stock.owned <= max_n, 'farm_full');
  await call.pay(me.id, -cost, 'farm');
  return true;
});

/** Feeds all animals of a kind. Each of them makes one piece. */
export const empire_farm_feed = proc({ p_code: text }, async (call, { p_code }) => {
  const me = await farmer(call);
  const animal = workerOf(p_code);
  need(animal.kind === 'animal', 'bad_code');
  const { code, feed, product, minutes } = animal;
  const qty = (await stockOf(call, me))[code] ?? 0;
  need(qty, 'not_owned');
  await begin(call, me, { code, product, qty, minutes });
  await moveFood(call, me.id, times(feed, -qty));
  return { minutes };
});

export const empire_farm_make = proc(
  { p_machine: text, p_product: text, p_n: int },
  async (call, { p_machine, p_product, p_n }) => {
    const me = await farmer(call);
    const machine = workerOf(p_machine);
    const recipe = machine.kind === 'machine' && new Map(Object.entries(machine.recipes)).get(p_product);
    need(recipe, 'bad_code');
    need(p_n === 1, 'bad_qty');
    need((await stockOf(call, me))[machine.code], 'not_owned');
    await begin(call, me, { code: machine.code, product: p_product, qty: 1, minutes: recipe.m });
    await moveFood(call, me.id, times(recipe.in, -1));
    return true;
  },
);

export const empire_farm_collect = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await farmer(call);
  const job = await call.one<Pick<FarmJob, 'product' | 'qty'>>`delete from farm_jobs
    where player = ${me.id} and code = ${code} and ready_at <= ${call.now} returning product, qty`;
  need(job, 'not_ready');
  await withdrawNotices(call, `farm ${code}`, me.id);
  await moveFood(call, me.id, { [job.product]: job.qty });
  await recordAction(call, me, 'farm');
  return job;
});

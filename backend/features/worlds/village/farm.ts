/** The animals and machines of a player's farm, and what they make. */
import type { FarmJob, FarmMe } from '../../../../records/village/farm.ts';
import { note } from '../../../city/earning/doings.ts';
import { empireOf } from '../../../city/empire.ts';
import { inform, passOver } from '../../../city/players/notices.ts';
import { farmer, homesOf } from '../../../city/village/homes.ts';
import { stockOf } from '../../../city/village/trucks.ts';
import { farm } from '../../../content/village/farm.ts';
import { orderRules } from '../../../content/village/orders.ts';
import { type Call, int, need, type Player, proc, type Reading, reads, text } from '../../../define.ts';
import { foodOf, moveFood, times } from '../../leisure/pantry.ts';
import { filledToday, trucksOf } from './orders.ts';

function workerOf(code: string) {
  const worker = farm.find((one) => one.code === code);
  need(worker, 'bad_code');
  return worker;
}

async function jobsOf(call: Reading, { id }: Player) {
  const jobs = await call.all<Omit<FarmJob, 'ready_at'> & { code: string; ready_at: Date }>`
    select code, product, qty, ready_at from farm_jobs where player = ${id} order by code`;
  return Object.fromEntries(
    jobs.map(({ code, ready_at, ...job }) => [code, { ...job, ready_at: ready_at.toISOString() }]),
  );
}

export const empire_farm_me = reads({}, async (call): Promise<FarmMe> => {
  const me = await call.me();
  return {
    has_home: (await homesOf(call, me)).length > 0,
    done_today: await filledToday(call, me),
    cap: orderRules.aDay,
    orders: await trucksOf(call, me),
    own: await stockOf(call, me),
    jobs: await jobsOf(call, me),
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

/** Begins a batch, once what goes in has been taken from the pantry. */
async function begin(
  call: Call,
  { id }: Player,
  code: string,
  { product, qty, minutes }: { product: string; qty: number; minutes: number },
) {
  const ready = new Date(call.now.getTime() + minutes * 60_000);
  const begun = await call.one`insert into farm_jobs values (${id}, ${code}, ${product}, ${qty}, ${ready})
    on conflict do nothing returning code`;
  need(begun, 'farm_busy');
  const { icon, name } = foodOf(product);
  const text = `${icon} ${name} · ${qty} ready on your farm`;
  const news = { about: `farm ${code}`, text, screen: 'farm', at: ready };
  await inform(call, [id], news);
}

/** All animals of a kind eat together, and make one piece each. */
export const empire_farm_feed = proc({ p_code: text }, async (call, { p_code }) => {
  const me = await farmer(call);
  const animal = workerOf(p_code);
  need(animal.kind === 'animal', 'bad_code');
  const { code, feed, product, minutes } = animal;
  const qty = (await stockOf(call, me))[code] ?? 0;
  need(qty, 'not_owned');
  await begin(call, me, code, { product, qty, minutes });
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
    await begin(call, me, machine.code, { product: p_product, qty: 1, minutes: recipe.m });
    await moveFood(call, me.id, times(recipe.in, -1));
    return true;
  },
);

export const empire_farm_collect = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await farmer(call);
  const job = await call.one<Pick<FarmJob, 'product' | 'qty'>>`delete from farm_jobs
    where player = ${me.id} and code = ${code} and ready_at <= ${call.now} returning product, qty`;
  need(job, 'farm_working');
  await passOver(call, `farm ${code}`, me.id);
  await moveFood(call, me.id, { [job.product]: job.qty });
  await note(call, me, 'farm');
  return job;
});

import { boostRules } from '../../../records/worlds/village/boosts.ts';
import { foods } from '../../content/village/foods.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';
import { isBoosted, useBoost } from './boosts.ts';

interface Work {
  /** The animal or machine. */
  code: string;
  product: string;
  qty: number;
  ready_at: Date;
}

export function workOf(call: Reading, { id }: Player) {
  return call.all<Work>`select code, product, qty, ready_at from farm_jobs where player = ${id} order by code`;
}

async function notifyWhenReady(call: Call, { id }: Player, { code, product, qty, ready_at }: Work) {
  const about = `farm ${code}`;
  await withdrawNotices(call, about, id);
  const food = foods.find((food) => food.code === product);
  const text = `${food?.icon} ${food?.name} · ${qty} ready on your farm`;
  await inform(call, [id], { about, text, screen: 'farm', at: ready_at });
}

export async function begin(
  call: Call,
  player: Player,
  { minutes, ...job }: Omit<Work, 'ready_at'> & { minutes: number },
) {
  const isFast = await isBoosted(call, player, 'farm_speed');
  const isDone = await useBoost(call, player, 'farm_instant');
  const duration = isDone ? 0 : minutes * (isFast ? boostRules.time : 1);
  const ready_at = new Date(call.now.getTime() + duration * 60_000);
  const begun = await call.one`insert into farm_jobs
    values (${player.id}, ${job.code}, ${job.product}, ${job.qty}, ${ready_at}) on conflict do nothing returning code`;
  need(begun, 'farm_busy');
  if (!isDone) await notifyWhenReady(call, player, { ...job, ready_at });
}

export async function isAtWork(call: Reading, player: Player) {
  return (await workOf(call, player)).some(({ ready_at }) => ready_at > call.now);
}

/** Shortens the remaining time of all jobs to this fraction. */
export async function speedUp(call: Call, player: Player, share: number) {
  for (const job of await workOf(call, player)) {
    const left = job.ready_at.getTime() - call.now.getTime();
    if (left <= 0) continue;
    const ready_at = new Date(call.now.getTime() + share * left);
    await call.all`update farm_jobs set ready_at = ${ready_at} where player = ${player.id} and code = ${job.code}`;
    if (share) await notifyWhenReady(call, player, { ...job, ready_at });
    else await withdrawNotices(call, `farm ${job.code}`, player.id);
  }
}

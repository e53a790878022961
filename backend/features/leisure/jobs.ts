/** Players work in other players' shops, for a wage that the owner offers. */

import { canUpgrade, missingKorl } from '../../../records/buildings.ts';
import {
  type JobOffer,
  paysToHire,
  shiftRules,
  type WorkDay,
  wagesFor,
} from '../../../records/leisure/jobs.ts';
import { ISLAND } from '../../../records/plots.ts';
import { MINUTE } from '../../../records/time.ts';
import { partsWith } from '../../city/coins/agreements/parts.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { recordDeal } from '../../city/coins/favours.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { ownersRent } from '../../city/economy/markets/partners.ts';
import { diceOf, shuffled } from '../../city/founding/dice.ts';
import { helpCounts, isEstablished } from '../../city/hall/persons.ts';
import { spareCoins } from '../../city/land/first-shop.ts';
import { rentOf, whyClosed } from '../../city/markets/partners.ts';
import { inform } from '../../city/players/notices.ts';
import { type BuiltPlot, itemOn, ownBuilding } from '../../city/plots/buildings.ts';
import { isOpen } from '../../city/plots/construction.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import {
  type Call,
  coins,
  every,
  int,
  ledger,
  need,
  once,
  optional,
  type Player,
  proc,
  type Reading,
  Refused,
  reads,
} from '../../define.ts';
import { activityOf, countActivity } from './activities.ts';

export const shiftCoins = ledger({ 'shift worked': { income: 'rent' } });

const ACTIVITY = 'work';
/** AI players who are hiring, so that there is always work. */
const AI_JOBS = 10;

type Job = BuiltPlot & { wage: number; worked_at: Date | null };

/** When the next shift can begin, or null if it can begin now. */
function nextShift({ worked_at }: Pick<Job, 'worked_at'>, now: Date) {
  const next = new Date((worked_at?.getTime() ?? 0) + shiftRules.hours * 60 * MINUTE);
  return next > now ? next : null;
}

/** Open jobs first, then the best paid. Hides owners who can't pay. Newcomers only see jobs from AI players. */
export const empire_jobs = reads({}, async (call): Promise<JobOffer[]> => {
  const me = await call.signedInPlayer();
  const isNew = me !== undefined && !(await isEstablished(call, me));
  const jobs = await call.all<
    Job & { handle: string; hold: number }
  >`select x, y, item, owner, handle, wage, ready_at,
      coalesce((select hold from wallets where player = owner), 0) as hold,
      (select max(at) from shifts where shifts.building = jobs_offered.building) as worked_at
    from jobs_offered join plots using (building) join players on players.id = owner
    where damaged_at is null and (owner = ${me?.id ?? null} or balance >= wage and (is_neighbour or not ${isNew}::boolean))
    order by wage desc, x, y`;
  const open = jobs.filter((job) => {
    const item = itemOn(job);
    return isOpen(job, call.now) && item && !missingKorl(item, job.hold);
  });
  const offers = open.map((job): JobOffer => {
    const { x, y, item, handle, wage, owner } = job;
    const next = nextShift(job, call.now)?.toISOString() ?? null;
    return { x, y, item, owner: handle, wage, open: !next, next, mine: owner === me?.id };
  });
  return offers.sort((one, other) => Number(other.open) - Number(one.open));
});

async function workDayOf(call: Reading, me: Player): Promise<WorkDay> {
  const { times, at } = await activityOf(call, me, ACTIVITY);
  const rested = new Date((at?.getTime() ?? 0) + shiftRules.restMinutes * MINUTE);
  return {
    left: Math.max(0, shiftRules.aDay - times),
    rests_until: rested > call.now ? rested.toISOString() : null,
  };
}

export const empire_jobs_me = reads({}, async (call) => workDayOf(call, await call.me()));

/** `p_wage` is what the worker saw. */
export const empire_work = proc({ p_x: int, p_y: int, p_wage: coins }, async (call, { p_x, p_y, p_wage }) => {
  const me = await call.me();
  const job = await call.one<Job>`select plots.*, wage,
      (select max(at) from shifts where shifts.building = jobs_offered.building) as worked_at
    from jobs_offered join plots using (building) where x = ${p_x} and y = ${p_y}`;
  need(job && !(await whyClosed(call, job)), 'job_gone');
  const { building, wage } = job;
  need(job.owner !== me.id, 'own_shift');
  need(wage === p_wage, 'wage_changed');
  need(!nextShift(job, call.now), 'shift_taken');
  const { left, rests_until } = await workDayOf(call, me);
  need(left, 'shift_limit');
  need(!rests_until, 'shift_rest');
  const owner = await playerOf(call, job.owner);
  need((await spareCoins(call, owner)) >= wage, 'owner_broke');

  // The owner pays for extra rent, which work by spare accounts doesn't bring.
  need(await helpCounts(call, me, owner), 'brings_no_rent');
  const worth = Math.round(shiftRules.wage.most * (await rentOf(call, job, 100)));
  // Working for less isn't a gift to the owner.
  const gain = Math.max(0, wage - worth);
  await recordDeal(call, { player: me, gain }, { player: owner, gain: worth - wage });
  await countActivity(call, me, ACTIVITY);
  // Deletes shifts that no longer affect uncollected rent.
  await call.all`delete from shifts where building = ${building}
    and at < ${new Date(Number(job.rent_from ?? call.now) - shiftRules.hours * 60 * MINUTE)}`;
  await call.insert('shifts', [{ building, at: call.now, worker: me.id, lifts: true }]);
  await call.pay(owner.id, -wage, 'wage');
  await call.pay(me.id, wage, 'shift worked');
  await recordAction(call, me, 'work');
  await notifyOwner(call, job, me);
  return { wage };
});

async function notifyOwner(call: Call, job: Job, { handle }: Player) {
  const about = `shift in ${job.building}`;
  await withdrawNotices(call, about);
  const name = itemOn(job)?.name ?? 'business';
  const brings = `+${100 * shiftRules.rent}% rent for ${shiftRules.hours} hours`;
  await inform(call, [job.owner], {
    about,
    text: `💼 ${handle} worked in your ${name} for ${inCoins(job.wage)} · ${brings}`,
    screen: 'jobs',
  });
}

/** Offers a job in one of the player's businesses. Without a wage, withdraws the offer. */
export const empire_wage_set = proc(
  { p_x: int, p_y: int, p_wage: optional(coins) },
  async (call, { p_x: x, p_y: y, p_wage: wage }) => {
    const me = await call.me();
    if (!wage) {
      await call.all`delete from jobs_offered using plots
        where jobs_offered.building = plots.building and x = ${x} and y = ${y} and owner = ${me.id}`;
      return true;
    }
    need(me.balance >= 0, 'in_debt');
    const business = await ownBuilding(call, me, { x, y }, 'no_shop_here', true);
    const item = itemOn(business);
    need(item && canUpgrade(item), 'no_shop_here');
    const closed = await whyClosed(call, business);
    if (closed) throw new Refused(closed);
    const rent = await rentOf(call, business, 100);
    const parts = (await partsWith(call, me)).filter(({ building }) => building === business.building);
    const own = ownersRent(
      1,
      parts.map(({ pct }) => pct),
    );
    need(paysToHire(rent, own), 'wage_high');
    const { least, most } = wagesFor(rent);
    need(wage >= least, 'wage_low');
    need(wage <= most, 'wage_high');
    await call.all`insert into jobs_offered values (${business.building}, ${wage})
      on conflict (building) do update set wage = excluded.wage`;
    return true;
  },
);

/** Shops of AI players stop hiring after a shift, and others take their place, so that newcomers always find work. */
async function hireForNeighbours(call: Call) {
  const since = new Date(call.now.getTime() - shiftRules.hours * 60 * MINUTE);
  await call.all`delete from jobs_offered using plots join players on players.id = owner
    where jobs_offered.building = plots.building and is_neighbour
      and exists (select from shifts where shifts.building = plots.building and at > ${since})`;
  const hiring = await call.all`select building from jobs_offered join plots using (building)
    join players on players.id = owner where is_neighbour`;
  const shops = await call.all<BuiltPlot>`select plots.*
    from plots join items on code = item join players on players.id = owner
    where kind = 'biz' and lvl < 10 and x < ${ISLAND} and damaged_at is null and listing is null
      and is_neighbour and not is_bot and not exists (
        select from jobs_offered join plots others using (building) where others.owner = plots.owner)
      and not exists (select from shifts where shifts.building = plots.building and at > ${since})
    order by plots.building`;
  // Prefers shops of different kinds.
  const kinds = new Map(shuffled(shops, diceOf(call)).map((shop) => [shop.item, shop]));
  const varied = [...new Set([...kinds.values(), ...shops])];
  for (const shop of varied.slice(0, Math.max(0, AI_JOBS - hiring.length))) {
    const { usual } = wagesFor(await rentOf(call, shop, 100));
    await call.insert('jobs_offered', [{ building: shop.building, wage: usual }]);
  }
}

export const firstJobs = once(hireForNeighbours);
export const neighboursHire = every(10 * 60, hireForNeighbours);

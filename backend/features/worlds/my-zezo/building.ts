/** Players build their own small cities, and look at those of others. */
import { dayOf, nextMidnight } from '../../../../records/day.ts';
import { type MyZezoCity, type MyZezoSaved, readCells } from '../../../../records/worlds/my-zezo/city.ts';
import { done, recordAction } from '../../../city/earning/doings.ts';
import { paidGoals } from '../../../city/earning/paid-goals.ts';
import {
  badgesOf,
  type City,
  cityNamed,
  cityOf,
  emptyCity,
  growthOf,
  recordGrowth,
  scoreOf,
  storeCity,
} from '../../../city/my-zezo/cities.ts';
import { isTaxed, notifyOfTax, taxFor } from '../../../city/my-zezo/tax.ts';
import { land, milestones, POINTS_PER_LIKE } from '../../../content/my-zezo/growth.ts';
import { int, json, need, optional, type Player, proc, type Reading, reads, text } from '../../../define.ts';

const rules = { ...land, ms: milestones, like: POINTS_PER_LIKE };

async function ownCity(call: Reading) {
  const owner = await call.me();
  return { owner, city: (await cityOf(call, owner)) ?? emptyCity(owner.id, call.now) };
}

async function countsOf(call: Reading, { owner }: City, visitor: Player | undefined) {
  const counts = await call.one<{ likes: number; liked: boolean; views: number }>`select
    coalesce((select count from tallies where rows_of = 'my_city_likes' and thing = ${owner}), 0) as likes,
    exists (select from my_city_likes where owner = ${owner} and player = ${visitor?.id ?? null}) as liked,
    coalesce((select count from tallies where rows_of = 'my_city_visits' and thing = ${owner}), 0) as views`;
  return counts ?? { likes: 0, liked: false, views: 0 };
}

/** The next tax, and when it can be collected. */
function taxOf({ now }: Reading, city: City, tax: number) {
  const hasPaid = isTaxed(city, now);
  return { tax, tax_ready: tax > 0 && !hasPaid, tax_next: hasPaid ? nextMidnight(now).toISOString() : null };
}

/** Without a name, returns the caller's own city, even before anything is built there. */
export const empire_mycity_get = reads(
  { p_handle: optional(text) },
  async (call, { p_handle }): Promise<MyZezoCity> => {
    const me = await call.signedInPlayer();
    const isOwn = !p_handle || p_handle.toLowerCase() === me?.handle_key;
    const { owner, city } = isOwn ? await ownCity(call) : await cityNamed(call, p_handle);
    const score = await scoreOf(call, city);
    const reached = [...(await paidGoals(call, owner, 'zezo milestone')).keys()].map(Number);
    return {
      handle: owner.handle,
      mine: isOwn,
      size: city.size,
      data: { c: city.cells },
      version: city.version,
      saves: isOwn ? city.saves : [],
      score,
      base: city.base,
      week: await growthOf(call, owner.id),
      stats: city.stats,
      ...(await countsOf(call, city, me)),
      n: city.cells.length,
      ...taxOf(call, city, isOwn ? await taxFor(call, owner, score) : 0),
      ms_done: reached,
      badges: await badgesOf(call, owner, reached),
      rules,
    };
  },
);

export const empire_mycity_save = proc(
  { p_data: json, p_version: int, p_save: text },
  async (call, { p_data, p_version, p_save }): Promise<MyZezoSaved> => {
    const { owner, city } = await ownCity(call);
    need(p_version === city.version, 'city_changed');
    const cells = readCells(p_data, city.size);
    need(cells, 'design_big');
    const { version, base, stats } = await storeCity(call, city, cells, p_save);
    const { score, reached } = await recordGrowth(call, owner, { ...city, base });
    if (!city.taxed_at) await notifyOfTax(call, owner);
    const isFirstToday = !(await done(call, [owner.id], ['layOutMyZezo'], dayOf(call.now))).size;
    if (isFirstToday) await recordAction(call, owner, 'layOutMyZezo');
    const week = await growthOf(call, owner.id);
    const tax = taxOf(call, city, await taxFor(call, owner, score));
    return { version, score, base, week, stats, ...tax, milestones: reached };
  },
);

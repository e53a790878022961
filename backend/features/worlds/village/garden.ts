/** Players grow crops in the beds behind their Village homes. */
import { HOUR } from '../../../../records/time.ts';
import { bedsOf } from '../../../../records/worlds/village/layout.ts';
import { faster, type Harvest } from '../../../../records/worlds/village/village.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { notifyWhenRipe } from '../../../city/village/beds.ts';
import { lotOf, ownHome } from '../../../city/village/homes.ts';
import { int, need, optional, proc, text } from '../../../define.ts';
import { foodOf, moveFood, pantryOf, toolsOf } from '../../leisure/pantry.ts';

const bedOfHome = { p_home: int, p_bed: int };

export const empire_harvest = proc(
  { p_home: int, p_bed: optional(int) },
  async (call, { p_home, p_bed }): Promise<Harvest> => {
    const me = await call.me();
    const home = await ownHome(call, me, p_home);
    const ripe = await call.all<{ crop: string }>`delete from garden_beds
      where home = ${home.id} and ready_at <= ${call.now} and coalesce(bed = ${p_bed}, true) returning crop`;
    need(ripe.length, 'nothing_ripe');
    const got: Harvest['got'] = {};
    for (const { crop } of ripe) got[crop] = (got[crop] ?? 0) + (foodOf(crop).yield ?? 0);
    await moveFood(call, me.id, got);
    for (const crop of Object.keys(got)) await notifyWhenRipe(call, home, crop);
    await recordAction(call, me, 'farm', ripe.length);
    return { got };
  },
);

export const empire_plant = proc(
  { ...bedOfHome, p_crop: text },
  async (call, { p_home, p_bed: bed, p_crop }) => {
    const me = await call.me();
    const home = await ownHome(call, me, p_home);
    need(bed > 0 && bed <= bedsOf(lotOf(home.id)), 'bad_bed');
    const { code: crop, grow_h, seed_coins } = foodOf(p_crop);
    need(grow_h, 'bad_code');
    const hours = (await toolsOf(call, me)).includes('can_gold') ? faster.can_gold * grow_h : grow_h;
    const ready = new Date(call.now.getTime() + hours * HOUR);
    const planted =
      await call.one`insert into garden_beds values (${home.id}, ${bed}, ${crop}, ${call.now}, ${ready})
      on conflict do nothing returning bed`;
    need(planted, 'bed_busy');
    if (seed_coins) await call.pay(me.id, -seed_coins, 'seeds');
    else {
      const seeds = `seed_${crop}`;
      need((await pantryOf(call, me))[seeds], 'need_seeds');
      await moveFood(call, me.id, { [seeds]: -1 });
    }
    await notifyWhenRipe(call, home, crop);
    return true;
  },
);

/** Halves the remaining time of a bed. */
export const empire_fertilize = proc(bedOfHome, async (call, { p_home, p_bed: bed }) => {
  const me = await call.me();
  const home = await ownHome(call, me, p_home);
  const planted = await call.one<{ crop: string; ready_at: Date }>`select crop, ready_at from garden_beds
    where home = ${home.id} and bed = ${bed}`;
  need(planted, 'bad_bed');
  const left = planted.ready_at.getTime() - call.now.getTime();
  need(left > 0, 'already_ready');
  need((await pantryOf(call, me)).fertilizer, 'need_fertilizer');
  await moveFood(call, me.id, { fertilizer: -1 });
  const ready = new Date(call.now.getTime() + faster.fertilizer * left);
  await call.all`update garden_beds set ready_at = ${ready} where home = ${home.id} and bed = ${bed}`;
  await notifyWhenRipe(call, home, planted.crop);
  return true;
});

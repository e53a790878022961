/** What a small city brings its owner: coins every day, and more land. */
import { nextMidnight } from '../../../../records/day.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { cityOf, scoreOf } from '../../../city/my-zezo/cities.ts';
import { isTaxed, notifyOfTax, taxFor } from '../../../city/my-zezo/tax.ts';
import { land } from '../../../content/my-zezo/growth.ts';
import { ledger, measure, need, proc } from '../../../define.ts';

export const taxCoins = ledger({ 'zezo tax': { income: 'rent' } });

export const empire_mycity_tax = proc({}, async (call) => {
  const me = await call.me();
  const city = await cityOf(call, me);
  const coins = city ? await taxFor(call, me, await scoreOf(call, city)) : 0;
  need(city && coins, 'build_first');
  need(!isTaxed(city, call.now), 'tax_wait');
  await call.all`update my_cities set taxed_at = ${call.now} where owner = ${me.id}`;
  await call.pay(me.id, coins, 'zezo tax');
  await recordAction(call, me, 'taxMyZezo');
  await notifyOfTax(call, me);
  return { coins, next: nextMidnight(call.now).toISOString() };
});

export const empire_mycity_expand = proc({}, async (call) => {
  const me = await call.me();
  const city = await cityOf(call, me);
  need(city, 'need_score');
  const step = land.sizes.indexOf(city.size) + 1;
  const size = land.sizes[step];
  need(size, 'max_size');
  need((await scoreOf(call, city)) >= (land.unlock[step] ?? 0), 'need_score');
  await call.all`update my_cities set size = ${size} where owner = ${me.id}`;
  return { size };
});

export const smallCity = measure({
  stateEvents: ['maps'],
  readProgress: (call, me) =>
    call.one`select exists (select from my_cities where owner = ${me.id} and base > 0)::int as maps`,
  most: () => 1,
});

import { HQ_LEVELS, hqLevel, MIN_DONATION } from '../../../records/clans/own-clan.ts';
import { coins, need, proc } from '../../define.ts';

/** Pays coins for the clan's headquarters, but no more than it still needs. */
export const empire_hq_give = proc({ p_amount: coins }, async (call, { p_amount }) => {
  const me = await call.me();
  const clan = await call.one<{ id: number; hq: number }>`select id, hq from clans where id = ${me.clan}`;
  need(clan, 'no_clan');
  need(p_amount >= MIN_DONATION, 'too_small');
  const missing = (HQ_LEVELS.at(-1) ?? 0) - clan.hq;
  need(missing > 0, 'hq_finished');
  const amount = Math.min(p_amount, missing);
  await call.pay(me.id, -amount, 'clan HQ');
  const hq = clan.hq + amount;
  await call.all`update clans set hq = ${hq}, hq_level = ${hqLevel(hq)} where id = ${clan.id}`;
  return { given: amount };
});

/** Boosts for farms and makers, paid in $KORL. */
import { type BoostCode, boostRules, type KorlPerks } from '../../../records/worlds/village/boosts.ts';
import { pricesFor } from '../../city/coin-prices.ts';
import { giveBoost, makersBoost, whyNoBoost } from '../../city/creations/boosts.ts';
import { boostPrice } from '../../city/economy/markets/boosts.ts';
import { empireOf } from '../../city/empire.ts';
import { weekBegan } from '../../city/hall/week.ts';
import { addBoost, boostsOf, runningBoosts, useBoost } from '../../city/village/boosts.ts';
import { homesOf } from '../../city/village/homes.ts';
import { fillYard, stockOf } from '../../city/village/trucks.ts';
import { isAtWork, speedUp } from '../../city/village/work.ts';
import { makersBoosts } from '../../content/creations/boosts.ts';
import { farmBoosts } from '../../content/village/boosts.ts';
import { type Call, need, type Player, type Reading, Refused, reads, sale } from '../../define.ts';

function boostBy(code: string | null) {
  const boost = farmBoosts.find((one) => one.code === code);
  need(boost, 'bad_code');
  return boost;
}

/** Why the player can't buy a boost, such as when it would have no effect. */
async function whyNot(call: Reading, me: Player, { code, aWeek }: (typeof farmBoosts)[number]) {
  if (!(await homesOf(call, me)).length) return 'need_vhome';
  const since = weekBegan(call.now);
  const bought = (await boostsOf(call, me)).filter((one) => one.code === code && one.bought_at >= since);
  if (bought.length >= aWeek) return 'perk_max';
  if (code === 'farm_speed' && !Object.keys(await stockOf(call, me)).length) return 'nobody_to_hurry';
  return code === 'farm_instant' && !(await isAtWork(call, me)) ? 'nothing_at_work' : null;
}

export const empire_korl_perks_me = reads({}, async (call, _, settings): Promise<KorlPerks> => {
  const me = await call.me();
  const { level } = await empireOf(call, me);
  const priceOf = await pricesFor(call, settings, me);
  const perks: KorlPerks['perks'] = [];
  for (const boost of farmBoosts) {
    const { code, icon, name, blurb } = boost;
    const price = priceOf({ dollars: boostPrice(code, level) });
    const refusal = await whyNot(call, me, boost);
    perks.push({
      code,
      icon,
      name,
      blurb,
      korl: price?.korl ?? 0,
      refusal: price ? refusal : 'no_price',
    });
  }
  const active: KorlPerks['active'] = {};
  for (const { code, ends_at } of await boostsOf(call, me)) if (!ends_at) active[code] = null;
  for (const [code, until] of await runningBoosts(call, me)) active[code] = until.toISOString();
  const makers: KorlPerks['makers'] = [];
  for (const { aWeek: _, korl, ...boost } of makersBoosts)
    makers.push({
      ...boost,
      korl: priceOf({ korl })?.korl ?? korl,
      refusal: await whyNoBoost(call, me, { code: boost.code, listing: null }),
    });
  return { perks, active, makers };
});

/** Applies the immediate effect of a boost. */
async function applyEffect(call: Call, buyer: Player, code: BoostCode) {
  if (code === 'order_slots') await fillYard(call, buyer);
  if (code === 'farm_speed') await speedUp(call, buyer, boostRules.time);
}

/** Players get what they have paid for. If there is no more work to speed up, the boost waits for the next. */
export const perk = sale({
  async offer(call, buyer, order) {
    const { code } = order;
    const makers = makersBoost(code);
    if (makers) {
      need(code !== 'feature' || order.listing !== null, 'bad_listing');
      const refusal = await whyNoBoost(call, buyer, order);
      if (refusal) throw new Refused(refusal);
      return { price: { korl: makers.korl } };
    }
    const boost = boostBy(code);
    const refusal = await whyNot(call, buyer, boost);
    if (refusal) throw new Refused(refusal);
    return { price: { dollars: boostPrice(boost.code, (await empireOf(call, buyer)).level) } };
  },
  async handOver(call, buyer, order) {
    if (makersBoost(order.code)) return giveBoost(call, buyer, order);
    const { code } = boostBy(order.code);
    const isNow = await addBoost(call, buyer, code);
    if (code !== 'farm_instant') return isNow && applyEffect(call, buyer, code);
    if (!(await isAtWork(call, buyer))) return;
    await speedUp(call, buyer, 0);
    await useBoost(call, buyer, code);
  },
});

import type { LevelInfo, MeRecord } from '../../../records/city.ts';
import { clanOf, loansOf } from '../../city/clans/own-clan.ts';
import { dueSoon } from '../../city/contracts/bank-loans.ts';
import { coveredOf } from '../../city/contracts/insurance.ts';
import { mortgagesOf } from '../../city/contracts/mortgages.ts';
import { dailyOf } from '../../city/earning/daily-reward.ts';
import { firstStepsOf } from '../../city/earning/first-steps.ts';
import { goalsOf } from '../../city/earning/goals.ts';
import { openChapterOf } from '../../city/earning/story.ts';
import { levels, plotLimit } from '../../city/economy/levels.ts';
import { debtSince, empireOf } from '../../city/empire.ts';
import { firstShopPrice } from '../../city/land/first-shop.ts';
import { nextPlotPrice } from '../../city/land/next-plot.ts';
import { listingsOf } from '../../city/market/listings.ts';
import { tradeFor } from '../../city/market/trades/plot-trade-list.ts';
import { invitesOf } from '../../city/players/invites.ts';
import { forOwner, rentsOf } from '../../city/rents.ts';
import { editionsOf } from '../../city/wallet/editions.ts';
import { reads } from '../../define.ts';
import { likedBy } from '../hall/likes.ts';
import { bidsOf } from '../markets/offers.ts';
import { offerTo, owedToPartners } from '../money/partners.ts';
import { stylesOf } from '../players/styles.ts';

/** Everything that the page tells players about themselves. */
export const empire_me = reads({}, async (call): Promise<MeRecord> => {
  const me = await call.me();
  const empire = await empireOf(call, me);
  const { businesses, comfort } = await rentsOf(call, me, empire);
  const more = await call.one<Pick<MeRecord, 'garage' | 'awards' | 'ledger'> & { title: boolean }>`select
    array(select json_build_object('id', id, 'item', item, 'place', place, 'round', round) from awards
      where player = ${me.id} and not exists (select from plots where award = awards.id) order by id) as awards,
    array(select json_build_object('kind', kind, 'amount', delta) from ledger
      where player = ${me.id} order by id desc limit 8) as ledger,
    array(select json_build_object('id', id, 'model', model, 'paid', paid, 'skin', skin) from vehicles
      where owner = ${me.id} order by id) as garage,
    exists (select from race where player = ${me.id} and place <= 3) as title`;
  const daily = await dailyOf(call, me);
  const steps = await firstStepsOf(call, me, empire);
  const waitingSteps = steps.reduce((sum, step) => sum + (step.done && !step.claimed ? step.reward : 0), 0);
  return {
    handle: me.handle,
    balance: me.balance,
    ...empire,
    max_tiles: plotLimit(empire.level, empire.perks.tier),
    perks: {
      ...empire.perks,
      ...(await stylesOf(call, me)),
      ...(await invitesOf(call, me)),
      liked: await likedBy(call, me),
      listings: await listingsOf(call, me),
      leases: [],
    },
    wallet: empire.perks.wallet,
    debt_since: (await debtSince(call, me))?.toISOString() ?? null,
    clan: await clanOf(call, me),
    loans: await loansOf(call, me),
    mortgages: await mortgagesOf(call, me),
    bank_due: await dueSoon(call, me),
    covered: await coveredOf(call, me),
    partner_offer: await offerTo(call, me),
    shared: await owedToPartners(call, me),
    ...(await bidsOf(call, me)),
    trade: await tradeFor(call, me),
    pending: forOwner(businesses, 'waiting'),
    rent: forOwner(businesses, 'rent'),
    earned: me.earned,
    free_coins: (daily.claimed ? 0 : daily.next) + waitingSteps,
    first_shop: await firstShopPrice(call, me),
    next_plot: await nextPlotPrice(call, me, empire),
    comfort: Math.round(comfort * 10_000),
    garage: more?.garage ?? [],
    awards: more?.awards ?? [],
    editions: await editionsOf(call, me),
    ledger: more?.ledger ?? [],
    look: me.worn.look ?? null,
    story: await openChapterOf(call, me, empire),
    goals: goalsOf(empire, me, {
      shops: businesses.length,
      cars: more?.garage.length ?? 0,
      title: Boolean(more?.title),
    }),
  };
});

export const empire_level_info = reads({}, async (call): Promise<LevelInfo> => {
  const { value, level } = await empireOf(call, await call.me());
  return { built: value, level, cur: levels[level - 1]?.[0] ?? null, next: levels[level]?.[0] ?? null };
});

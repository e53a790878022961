import { playerOf } from '../../city/coins/debts.ts';
import { ownersShare, payRent, rentsOf } from '../../city/coins/rents.ts';
import { recordAction, recordSideEffect } from '../../city/earning/doings.ts';
import { levels } from '../../city/economy/levels.ts';
import { SMALL_EMPIRE } from '../../city/economy/rent.ts';
import { empireOf } from '../../city/empire.ts';
import { propertyOf, rentFor } from '../../city/markets/property.ts';
import type { Plot } from '../../city/plots/buildings.ts';
import type { Point } from '../../city/plots/ground.ts';
import { int, need, proc, reads, recordPart, together } from '../../define.ts';

/** The next empire values at which rents change. These are more than a single building can reach. */
function stepsFrom(value: number) {
  const steps = [SMALL_EMPIRE, ...levels.map(([worth]) => worth)].filter((worth) => worth > value);
  return steps.sort((one, other) => one - other).slice(0, 5);
}

/**
 * The player's plots without a home, shop or service, with the part of their price that doesn't count for the net worth
 * yet.
 */
export const unsettledLand = recordPart(async (call, { id }) => ({
  unsettled: await call.all<Point & { coins: number }>`select x, y, greatest(0, land - paid) as coins
    from plots left join items on code = item
    where owner = ${id} and (item is null or kind = 'deco' and svc is null)`,
}));

export const ownRents = recordPart(async (call, me, empire) => {
  const { businesses, comfort, bonus, timesAt } = await rentsOf(call, me, empire);
  return {
    pending: ownersShare(businesses, 'waiting'),
    tills: businesses.map((business) => {
      const { x, y, usual: rent } = business;
      return { x, y, coins: ownersShare([business], 'waiting'), rent };
    }),
    rent: ownersShare(businesses, 'rent'),
    earned: me.earned,
    comfort: Math.round(comfort * 10_000),
    bonus,
    times: timesAt(empire.value),
    grown: stepsFrom(empire.value).map((worth) => ({ by: worth - empire.value, times: timesAt(worth) })),
  };
});

/** A business's daily rent with all bonuses. If it is for sale, the rent that it would earn for the caller. */
export const empire_rate = reads({ px: int, py: int }, async (call, { px, py }) => {
  const shop = await call.one<Plot>`select * from plots where x = ${px} and y = ${py} and item is not null`;
  if (!shop) return 0;
  const owner = await playerOf(call, shop.owner);
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner), shop);
  const [business] = businesses;
  const visitor = await call.signedInPlayer();
  // A property with a deed can be sold at any time.
  const isForSale = shop.listing !== null || Boolean(shop.deed);
  if (!business || !visitor || visitor.id === owner.id || !isForSale) return business?.rent ?? 0;
  return rentFor(call, visitor, propertyOf(shop));
});

export const empire_collect = proc({}, async (call) => {
  const me = await call.me();
  need(me.balance >= 0, 'in_debt');
  const { businesses } = await rentsOf(call, me, await empireOf(call, me));
  const amount = await payRent(call, me, businesses);
  need(amount, 'nothing_to_collect');
  await together([recordAction(call, me, 'collectRent'), recordSideEffect(call, me, 'earnRent', amount)]);
  return { amount };
});

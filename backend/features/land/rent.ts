import { playerOf } from '../../city/coins/debts.ts';
import { forOwner, payRent, rentsOf } from '../../city/coins/rents.ts';
import { outgrowing } from '../../city/coins/starter-boost.ts';
import { note, noteBeside } from '../../city/earning/doings.ts';
import { empireOf } from '../../city/empire.ts';
import { propertyOf, rentFor } from '../../city/markets/property.ts';
import type { Plot } from '../../city/plots/buildings.ts';
import { int, need, proc, reads, recordPart, together } from '../../define.ts';

export const ownRents = recordPart(async (call, me, empire) => {
  const { businesses, comfort, bonus, times } = await rentsOf(call, me, empire);
  return {
    pending: forOwner(businesses, 'waiting'),
    tills: businesses.map((business) => {
      const { x, y, usual: rent } = business;
      return { x, y, coins: forOwner([business], 'waiting'), rent };
    }),
    rent: forOwner(businesses, 'rent'),
    earned: me.earned,
    comfort: Math.round(comfort * 10_000),
    bonus,
    times,
    outgrown: outgrowing(call, me, empire),
  };
});

/** What anybody's business earns a day, with all bonuses. Whoever could buy it hears what it would bring them. */
export const empire_rate = reads({ px: int, py: int }, async (call, { px, py }) => {
  const shop = await call.one<Plot>`select * from plots where x = ${px} and y = ${py} and item is not null`;
  if (!shop) return 0;
  const owner = await playerOf(call, shop.owner);
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner), shop);
  const [business] = businesses;
  const visitor = await call.visitor();
  // Whoever holds a deed may sell it at any time.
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
  await together([note(call, me, 'collectRent'), noteBeside(call, me, 'earnRent', amount)]);
  return { amount };
});

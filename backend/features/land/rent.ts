import { forOwner, payRent, rentsOf } from '../../city/coins/rents.ts';
import { note, noteBeside } from '../../city/earning/doings.ts';
import { empireOf } from '../../city/empire.ts';
import { int, need, type Player, proc, reads, recordPart, together } from '../../define.ts';

export const ownRents = recordPart(async (call, me, empire) => {
  const { businesses, comfort, bonus } = await rentsOf(call, me, empire);
  return {
    pending: forOwner(businesses, 'waiting'),
    tills: businesses.flatMap((business) => {
      const coins = forOwner([business], 'waiting');
      return coins ? { x: business.x, y: business.y, coins } : [];
    }),
    rent: forOwner(businesses, 'rent'),
    earned: me.earned,
    comfort: Math.round(comfort * 10_000),
    bonus,
  };
});

/** What anybody's business earns a day, with all bonuses. */
export const empire_rate = reads({ px: int, py: int }, async (call, { px, py }) => {
  const owner = await call.one<Player>`select players.* from plots join players on players.id = owner
    where x = ${px} and y = ${py}`;
  if (!owner) return 0;
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner), { x: px, y: py });
  return businesses[0]?.rent ?? 0;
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

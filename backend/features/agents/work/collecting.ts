/** Rent collectors: they bring their owners the rent every few hours, and keep a little of it. */

import { playerOf } from '../../../city/coins/debts.ts';
import { payRent, rentsOf } from '../../../city/coins/rents.ts';
import { COLLECTOR_WAGE } from '../../../city/economy/markets/goods.ts';
import { empireOf } from '../../../city/empire.ts';
import { type Call, ledger } from '../../../define.ts';
import { deedOf, keep, tell, type Worker } from './worker.ts';

export const collectorCoins = ledger({ 'agent rent': { income: 'rent' }, 'agent wage': { income: 'rent' } });

/** In debt, the owner's tills stand still: the collector rests. It plays for nobody, so no goal counts what it does. */
export async function collectRent(call: Call, worker: Worker) {
  const owner = await playerOf(call, worker.owner);
  if (owner.balance < 0) return;
  await call.all`update agent_jobs set last_collect = ${call.now} where agent = ${worker.agent}`;
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner));
  const amount = await payRent(call, owner, businesses, 'agent rent');
  if (!amount) return;
  const wage = Math.floor(COLLECTOR_WAGE * amount);
  if (wage) await call.pay(owner.id, -wage, 'agent wage');
  const rent = amount - wage;
  tell(worker, deedOf(call, worker, { kind: 'rent', amount: rent }));
  await keep(call, worker, { rent });
}

/** Rent collectors bring the rent to their owners every few hours, and keep a small part. */

import { workRules } from '../../../../records/agents/work.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { type Business, payRent, rentsOf } from '../../../city/coins/rents.ts';
import { usualDay } from '../../../city/economy/levels.ts';
import { empireOf } from '../../../city/empire.ts';
import { isAiPlayer } from '../../../city/hall/persons.ts';
import { type Call, ledger } from '../../../define.ts';
import { eventBy, logEvent, saveWorker, type Worker } from './worker.ts';

export const collectorCoins = ledger({ 'agent rent': { income: 'rent' }, 'agent wage': { income: 'rent' } });

/** The daily rent that a player reaches after some weeks. */
const USUAL_RENT = usualDay(10);

/** AI players own towers from the start. Their collectors only visit the smallest shops, up to the usual rent. */
function smallRound(businesses: Business[]) {
  let rent = 0;
  return [...businesses]
    .sort((one, other) => one.rent - other.rent)
    .filter((business) => {
      rent += business.rent;
      return rent <= USUAL_RENT;
    });
}

/** Does nothing for owners in debt, who earn no rent. Collected rent doesn't count towards goals. */
export async function collectRent(call: Call, worker: Worker) {
  const owner = await playerOf(call, worker.owner);
  if (owner.balance < 0) return;
  await call.all`update agent_jobs set last_collect = ${call.now} where agent = ${worker.agent}`;
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner));
  const round = (await isAiPlayer(call, owner)) ? smallRound(businesses) : businesses;
  const amount = await payRent(call, owner, round, 'agent rent');
  if (!amount) return;
  const wage = Math.floor(workRules.wage * amount);
  if (wage) await call.pay(owner.id, -wage, 'agent wage');
  const rent = amount - wage;
  logEvent(worker, eventBy(call, worker, { kind: 'rent', amount: rent }));
  await saveWorker(call, worker, { rent });
}

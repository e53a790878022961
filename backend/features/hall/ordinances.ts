import { ORDINANCE_HOURS, type OrdinanceCode, ordinanceCodes } from '../../../records/ordinances.ts';
import { HOUR } from '../../../records/time.ts';
import { sign } from '../../city/hall/ordinance.ts';
import { openAgo } from '../../city/standstills.ts';
import { every, need, oneOf, proc, type Reading } from '../../define.ts';

/** How long a Mayor has to wait between two ordinances, and when the clerk steps in. */
const WAIT_MS = ORDINANCE_HOURS * HOUR;

function term(call: Reading) {
  return call.one<{ mayor: string | null; since: Date }>`select mayor, closed_at as since from weeks
    order by number desc limit 1`;
}

export const empire_set_ordinance = proc({ p_code: oneOf(...ordinanceCodes) }, async (call, { p_code }) => {
  const me = await call.me();
  const current = await term(call);
  need(current?.mayor === me.id, 'not_mayor');
  const since = new Date(Math.max(current.since.getTime(), call.now.getTime() - WAIT_MS));
  need(!(await call.one`select from ordinances where mayor = ${me.id} and at > ${since}`), 'ordinance_wait');
  await sign(call, p_code, me);
  return true;
});

/** If the Mayor signs nothing on the first day, the clerk signs the next ordinance in the list. */
export const clerk = every(10 * 60, async (call) => {
  const current = await term(call);
  if (!current?.mayor || current.since > (await openAgo(call, WAIT_MS))) return;
  const last = await call.one<{
    code: OrdinanceCode;
    at: Date;
  }>`select code, at from ordinances order by id desc limit 1`;
  if (last && last.at >= current.since) return;
  const index = last ? ordinanceCodes.indexOf(last.code) + 1 : 0;
  const next = ordinanceCodes[index % ordinanceCodes.length];
  if (next) await sign(call, next, null);
});

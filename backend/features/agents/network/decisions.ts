/** Logs agents' decisions with a hash, so that players can check that a text wasn't changed later. */

import { createHash } from 'node:crypto';
import { type Decision, hashedWords } from '../../../../records/agents/network.ts';
import { dayName } from '../../../../records/day.ts';
import { WEEK } from '../../../../records/time.ts';
import { asides, reasons } from '../../../content/agents/network.ts';
import type { Call } from '../../../define.ts';
import { type Blanks, phraseVariants, type Reason } from '../zezo-exchange/agent-log.ts';

/** Decisions that led to an action are logged each time, others once a week. */
const done: Reason[] = ['buyShares', 'sellShares', 'restock', 'sold', 'newShares', 'sharesBack', 'cheaper'];

const ofShares: Reason[] = ['buyShares', 'sellShares', 'newShares', 'sharesBack'];

/** Recent decisions whose wording isn't repeated. */
const RECENT_DECISIONS = 200;

/** Logs a decision and returns its id, or undefined if it was logged before. */
export async function logDecision(call: Call, agent: number, reason: Reason, blanks: Blanks = {}) {
  // Avoids repeats across agents, as players read all decisions in one list.
  const latest = await call.all<{
    text: string;
  }>`select text from agent_decisions order by id desc limit ${RECENT_DECISIONS}`;
  const recent = latest.map(({ text }) => text);
  const texts = phraseVariants(reasons[reason], blanks, recent);
  const since = new Date(call.now.getTime() - WEEK);
  const isOld = await call.one`select from agent_decisions
    where agent = ${agent} and at > ${since} and text = any(${texts}) limit 1`;
  if (isOld && !done.includes(reason)) return undefined;
  const besides = ofShares.includes(reason) ? await asidesOn(call, agent, blanks, recent) : [];
  const whole = besides.length ? texts.flatMap((text) => besides.map((aside) => `${text} ${aside}`)) : texts;
  const text = whole.find((words) => !recent.includes(words)) ?? whole[0] ?? '';
  const hash = hashOf({ at: Math.floor(call.now.getTime() / 1000), text });
  const entry = await call.one<{ id: number }>`insert into agent_decisions (agent, at, text, hash)
    values (${agent}, ${call.now}, ${text}, ${hash}) returning id`;
  return entry?.id;
}

/** Adds something new to the text, as the price may be the same as on another day. */
async function asidesOn(call: Call, agent: number, { code = '' }: Blanks, recent: readonly string[]) {
  const stats = await call.one<{ trades: number }>`select trades from agents where id = ${agent}`;
  const last = await call.one<{ at: Date; price: number }>`select at, amount / qty as price from agent_trades
    where (buying_agent = ${agent} or selling_agent = ${agent}) and code = ${code} and outcome = 'paid'
    order by at desc limit 1`;
  const number = phraseVariants(asides.number, { number: (stats?.trades ?? 0) + 1 }, recent);
  if (!last) return number;
  const before = { day: dayName(last.at), before: last.price };
  return [...phraseVariants(asides.lastTrade, before, recent), ...number];
}

function hashOf(decision: Pick<Decision, 'at' | 'text'>) {
  return createHash('sha256').update(hashedWords(decision)).digest('hex');
}

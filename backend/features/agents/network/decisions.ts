/** What agents decide is kept with a hash of it, so that nobody can say later that they thought otherwise. */
import { createHash } from 'node:crypto';
import { type Decision, hashedWords } from '../../../../records/agents/network.ts';
import { WEEK } from '../../../../records/time.ts';
import type { Call } from '../../../define.ts';
import { type Blanks, type Reason, waysToSay } from '../zezo-exchange/agent-log.ts';

/** Those that tell of something done are kept each time, the others once a week. */
const done: Reason[] = ['buyShares', 'sellShares', 'restock', 'sold', 'newShares', 'sharesBack', 'cheaper'];

const HEARD = 30;

/** Tells the number of the decision, unless it is an old one. */
export async function decide(call: Call, agent: number, reason: Reason, blanks: Blanks = {}) {
  // Players read what all agents say, one below the other.
  const latest = await call.all<{
    text: string;
  }>`select text from agent_decisions order by id desc limit ${HEARD}`;
  const texts = waysToSay(
    reason,
    blanks,
    latest.map(({ text }) => text),
  );
  const since = new Date(call.now.getTime() - WEEK);
  const isOld = await call.one`select from agent_decisions
    where agent = ${agent} and at > ${since} and text = any(${texts}) limit 1`;
  if (isOld && !done.includes(reason)) return undefined;
  const [text = ''] = texts;
  const hash = hashOf({ at: Math.floor(call.now.getTime() / 1000), text });
  const kept = await call.one<{ id: number }>`insert into agent_decisions (agent, at, text, hash)
    values (${agent}, ${call.now}, ${text}, ${hash}) returning id`;
  return kept?.id;
}

function hashOf(decision: Pick<Decision, 'at' | 'text'>) {
  return createHash('sha256').update(hashedWords(decision)).digest('hex');
}

/** What agents say on the map. */
import type { NetPublicAgent } from '../../../../records/agents/network.ts';
import type { WorkingAgent } from '../../../../records/agents/work.ts';
import { NETWORK } from '../network/state.ts';
import { line } from '../work/events.ts';
import { JOBS } from '../work/jobs.ts';
import { WORK } from '../work/known.ts';
import { knowsAgents, numberOf } from './agent.ts';

/** Every so many seconds an agent speaks up, for so long. */
const EVERY = 12;
const LONG = 4;
/** Of what it has done, it tells the latest. */
const TOLD = 3;

/** By the agents' keys, what they say in which of their turns. */
const said = new Map<string, { turn: number; text: string | undefined }>();

/** What an agent says at a moment, if anything: each time something else. */
export function wordsAt(seconds: number, key: string, texts: () => readonly string[]) {
  const time = seconds + (numberOf(key) % 997);
  if (time % EVERY > LONG) return undefined;
  const turn = Math.floor(time / EVERY);
  const last = said.get(key);
  if (last?.turn === turn) return last.text;
  const all = texts();
  const text = all[turn % all.length];
  said.set(key, { turn, text });
  return text;
}

export function newsAtWork({ key, job }: WorkingAgent) {
  const events = WORK.d?.feed.filter(({ agent, other }) => agent === key || other === key) ?? [];
  // What it has cost is nobody's business.
  const told = events.slice(0, TOLD).map((event) => line(event, key).split(' · ')[0] as string);
  return [...told, JOBS[job].says];
}

/** Of a free stall. */
export function offer() {
  return knowsAgents() ? ['🏪 Your agent could open a shop here'] : [];
}

export function newsInNetwork({ name, role, shop }: NetPublicAgent) {
  const trades = NETWORK.d?.feed.filter(({ buyer, seller }) => buyer === name || seller === name) ?? [];
  const told = trades
    .slice(0, TOLD)
    .map(({ buyer, thing }) => (buyer === name ? `🛒 Bought ${thing}` : `💰 Sold ${thing}`));
  if (shop) return [...told, `🛍️ ${shop.name} is open`];
  return [...told, role === 'trader' ? '📈 Watching the market' : '🏢 Looking for a deal'];
}

import type { NetPublicAgent } from '../../../../records/agents/network.ts';
import type { WorkingAgent } from '../../../../records/agents/work.ts';
import { NETWORK } from '../network/state.ts';
import { WORK } from '../work/answers.ts';
import { line } from '../work/events.ts';
import { JOBS } from '../work/jobs.ts';
import { numberOf } from './agent.ts';

/** Seconds between two speech bubbles of an agent, and how long each is shown. */
const BUBBLE_INTERVAL = 12;
const BUBBLE_DURATION = 4;
/** The most events that an agent talks about. */
const MAX_EVENTS = 3;

/** The current speech bubble of each agent, by key. */
const bubbles = new Map<string, { round: number; text: string | undefined }>();

/** Returns an agent's current speech bubble, if there is one. Each time, it shows the next of the `texts`. */
export function speechAt(seconds: number, key: string, texts: () => readonly string[]) {
  const time = seconds + (numberOf(key) % 997);
  if (time % BUBBLE_INTERVAL > BUBBLE_DURATION) return undefined;
  const round = Math.floor(time / BUBBLE_INTERVAL);
  const last = bubbles.get(key);
  if (last?.round === round) return last.text;
  const all = texts();
  const text = all[round % all.length];
  bubbles.set(key, { round, text });
  return text;
}

export function workNews({ key, job }: WorkingAgent) {
  const events = WORK.d?.feed.filter(({ agent, other }) => agent === key || other === key) ?? [];
  // Leaves out the amount, which isn't public.
  const news = events.slice(0, MAX_EVENTS).map((event) => line(event, key).split(' · ')[0] as string);
  return [...news, JOBS[job].says];
}

/** The speech bubbles of free stalls. */
export const FREE_STALL_TEXTS = ['🏪 Your agent could open a shop here'];

export function networkNews({ name, role, shop }: NetPublicAgent) {
  const trades = NETWORK.d?.feed.filter(({ buyer, seller }) => buyer === name || seller === name) ?? [];
  const news = trades
    .slice(0, MAX_EVENTS)
    .map(({ buyer, thing }) => (buyer === name ? `🛒 Bought ${thing}` : `💰 Sold ${thing}`));
  if (shop) return [...news, `🛍️ ${shop.name} is open`];
  return [...news, role === 'trader' ? '📈 Watching the market' : '🏢 Looking for a deal'];
}

import type { AgentJobsMe, AgentZezoPublic, JobAgent } from '../../../../records/agents/work.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { whenIdle } from '../../../core/idle.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { guestFollows, transferFollows } from './guest-follows.ts';

const MAX_AGE_MS = { all: 60_000, own: 15_000 };

/** The last public answer about working agents. */
export const WORK = createAnswerCache<AgentZezoPublic>();
export const readWork = cachedReader(WORK, requestWork, MAX_AGE_MS.all);

/** The keys in the last request. The answer always includes these agents, but only some of the others. */
let requestedKeys: string[] = [];

function ownKeys() {
  return OWN_AGENTS.d
    ? [...OWN_AGENTS.d.agents.map(({ key }) => key), ...OWN_AGENTS.d.following]
    : guestFollows();
}

function requestWork() {
  requestedKeys = ownKeys();
  return rpc('agent_zezo_public', { p_keys: requestedKeys });
}

/** Returns the public answer. Reloads it if it lacks an agent that the player owns or follows. */
export async function readWorkWithOwn(force = false) {
  await readOwn();
  return readWork(force || ownKeys().some((key) => !requestedKeys.includes(key)));
}

let askedAt = 0;

/** Returns the last answer for drawing the map, or null. Refreshes it while the page is idle. */
export function workOnMap() {
  if (Date.now() - askedAt >= MAX_AGE_MS.all) {
    askedAt = Date.now();
    whenIdle(() => readWork());
  }
  return WORK.d;
}

/** The last answer about the player's own agents. */
export const OWN_AGENTS = createAnswerCache<AgentJobsMe>();
const fetchOwn = cachedReader(
  OWN_AGENTS,
  () => transferFollows().then(() => rpc('agent_jobs_me')),
  MAX_AGE_MS.own,
);

/**
 * Returns the player's agents, or null for guests. A reload of the city, as after every action, makes the cache stale.
 */
export function readOwn(force = false) {
  return verified() ? fetchOwn(force || OWN_AGENTS.at < ZEZO.at) : Promise.resolve(null);
}

/** Reads an agent's current job, which another device may have changed. */
export async function fetchJob({ id, job }: Pick<JobAgent, 'id' | 'job'>) {
  const { agents } = await rpc('agent_jobs_me');
  const now = agents.find((agent) => agent.id === id);
  return now ? now.job : job;
}

export function install() {
  clearOnPlayerChange('agents at work', OWN_AGENTS);
}

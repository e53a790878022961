/** What the city last told about agents at work. */
import type { AgentJobsMe, AgentZezoPublic, JobAgent } from '../../../../records/agents/work.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { whenIdle } from '../../../core/idle.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { bringFollows, guestFollows } from './guest-follows.ts';

const FRESH = { all: 60_000, own: 15_000 };

/** Everybody's, as all see them. */
export const WORK = noAnswer<AgentZezoPublic>();
export const readWork = readerOf(WORK, askForWork, FRESH.all);

/** The player's agents and those they follow, which the last answer tells of among many others. */
let asked: string[] = [];

function ownKeys() {
  return OWN.d ? [...OWN.d.agents.map(({ key }) => key), ...OWN.d.following] : guestFollows();
}

function askForWork() {
  asked = ownKeys();
  return rpc('agent_zezo_public', { p_keys: asked });
}

/** Everybody's, with all that the player has or follows. */
export async function readWorkWithOwn(force = false) {
  await readOwn();
  return readWork(force || ownKeys().some((key) => !asked.includes(key)));
}

let askedAt = 0;

/**
 * The same for each frame that shows any of it; null until it is known. The first time, it waits until the city has been
 * seen. A server that fails is left alone for a while.
 */
export function workOnMap() {
  if (Date.now() - askedAt >= FRESH.all) {
    askedAt = Date.now();
    whenIdle(() => readWork());
  }
  return WORK.d;
}

/** The player's own ones. */
export const OWN = noAnswer<AgentJobsMe>();
const readMine = readerOf(OWN, () => bringFollows().then(() => rpc('agent_jobs_me')), FRESH.own);

/** The city is read after whatever the player does, and so are they. Guests have none. */
export function readOwn(force = false) {
  return verified() ? readMine(force || OWN.at < ZEZO.at) : Promise.resolve(null);
}

/** What an agent does by now, also where another device has given it another job. */
export async function jobNow({ id, job }: Pick<JobAgent, 'id' | 'job'>) {
  const { agents } = await rpc('agent_jobs_me');
  const now = agents.find((agent) => agent.id === id);
  return now ? now.job : job;
}

export function install() {
  forgetWithPlayer('agents at work', OWN);
}

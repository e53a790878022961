import type { NetPublic } from '../../../../records/agents/network.ts';
import type { AgentZezoPublic, WorkingAgent } from '../../../../records/agents/work.ts';
import { clockNow } from '../../../map/clock.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { type Pedestrian, pedestrian } from '../../../map/street-life/walking.ts';
import { randomBetween } from '../../../shared/chance.ts';
import { openNetwork } from '../network/state.ts';
import { JOBS } from '../work/jobs.ts';
import { openWork } from '../work/state.ts';
import { firstPlotOf } from '../work/whereabouts.ts';
import type { Face } from './agent.ts';
import { networkNews, workNews } from './talk.ts';

/** An agent that walks through the city. */
interface WalkingAgent extends Pedestrian {
  face: Face;
  /** Shown after its name, such as its job. */
  role: string;
  news: () => string[];
  /** Runs when the agent is tapped. */
  open(): void;
  /** The agent stays near this plot. */
  home: Plot;
  /** The time until which the agent stands still. */
  pause: number;
}

const MAX_WALKERS = 24;
/** The largest distance from home, in plots. */
const MAX_DISTANCE = 5;
/** Homes near the middle of the city, for agents without a shop. */
const PLACES = [
  [35, 30],
  [41, 35],
  [29, 35],
  [35, 41],
  [34, 26],
  [44, 32],
] as const;

let out = new Map<string, WalkingAgent>();
let previous: readonly unknown[] = [];

export function walkingAgents() {
  return [...out.values()];
}

export function findWalkingAgent(key: string) {
  return out.get(key);
}

/** Updates the list of walking agents, and turns those around that are too far from home. Call in every frame. */
export function updateWalkers(network: NetPublic | null, work: AgentZezoPublic | null) {
  if ([network, work, ZEZO.map].some((one, index) => one !== previous[index])) {
    previous = [network, work, ZEZO.map];
    const all = [...collectorPlans(work), ...networkPlans(network, work)];
    out = new Map(
      all.map((agent) => [agent.face.key, { ...(out.get(agent.face.key) ?? newWalker(agent)), ...agent }]),
    );
  }
  for (const agent of out.values()) if (isFarFromHome(agent)) turnBack(agent);
}

type Plan = Omit<WalkingAgent, keyof Pedestrian | 'pause'>;

function newWalker({ home }: Plan) {
  return { ...pedestrian(home, randomBetween(0.006, 0.01)), pause: 0 };
}

/** The player's own agents come first, so that the limit never cuts them off. */
function collectorPlans(work: AgentZezoPublic | null): Plan[] {
  const busy = work?.agents.filter(({ on, job }) => on && job === 'collector') ?? [];
  const isOwn = ({ owner }: WorkingAgent) => v3Mine({ handle: owner });
  const own = busy.filter(isOwn);
  return [...new Set([...own, ...busy])].slice(0, MAX_WALKERS).flatMap((agent) => {
    const home = firstPlotOf(agent.owner);
    const news = () => workNews(agent);
    const open = () => openWork(isOwn(agent) ? 'mine' : 'market', agent.key);
    return home ? [{ face: agent, role: JOBS.collector.title, news, open, home }] : [];
  });
}

/** Skips agents that have a job, as they are shown at work. */
function networkPlans(network: NetPublic | null, work: AgentZezoPublic | null): Plan[] {
  const busy = new Set(work?.agents.flatMap(({ on, key }) => (on ? key : [])));
  const free = network?.agents.filter(({ status, key }) => status === 'live' && !busy.has(key)) ?? [];
  return free.slice(0, MAX_WALKERS).map((agent, index) => {
    const [x, y] = PLACES[index % PLACES.length] as (typeof PLACES)[number];
    const news = () => networkNews(agent);
    const open = () => openNetwork(agent.shop ? 'shops' : 'net', agent.key);
    return { face: agent, role: 'AI', news, open, home: agent.shop ?? { x, y } };
  });
}

function isFarFromHome({ h, p, v, home }: WalkingAgent) {
  const away = p - (h ? home.x : home.y);
  return Math.abs(away) > MAX_DISTANCE && away * v > 0;
}

function turnBack(agent: WalkingAgent) {
  agent.v = -agent.v;
  if (Math.random() > 0.35) return;
  agent.pause = clockNow() + randomBetween(1500, 4000);
  agent.ph = 0;
}

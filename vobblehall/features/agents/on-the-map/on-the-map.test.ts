import { beforeEach, expect, test, vi } from 'vitest';
import type { NetPublicAgent, NetTrade } from '../../../../records/agents/network.ts';
import type { AgentZezoPublic, JobEvent, WorkingAgent } from '../../../../records/agents/work.ts';
import { STALLS } from '../../../../records/reserved-land.ts';
import { withClock } from '../../../map/clock.ts';
import { ZEZO } from '../../../map/state.ts';
import { plot } from '../../../map/sync/city-for-tests.ts';
import { NETWORK } from '../network/state.ts';
import { WORK } from '../work/answers.ts';
import { drawFlights } from './flights.ts';
import { allStalls, stallAt, updateStalls } from './stalls.ts';
import { findWalkingAgent, updateWalkers, walkingAgents } from './walkers.ts';

const [first, second, third] = STALLS as [[number, number], [number, number], [number, number]];

beforeEach(() => {
  vi.stubGlobal('document', { getElementById: () => null, querySelector: () => null });
  ZEZO.map = {};
  tell([], []);
});

function worker(key: string, more: Partial<WorkingAgent> = {}): WorkingAgent {
  const [x, y] = first;
  const face = { name: key, emoji: '🦊', color: '#5aa2ff', owner: '@Anna' };
  return { key, ...face, job: 'fisher', on: true, since: 0, x, y, stock: {}, week: 0, followers: 0, ...more };
}

function trader(key: string, more: Partial<NetPublicAgent> = {}): NetPublicAgent {
  const face = { name: key, emoji: '🤖', color: '#3ad1a0', owner: '@Ben', wallet: null };
  return { key, ...face, role: 'trader', status: 'live', rep: 0, trades: 0, volume: 0, shop: null, ...more };
}

/** Simulates answers of the server. */
function tell(
  workers: WorkingAgent[],
  traders: NetPublicAgent[],
  feed: JobEvent[] = [],
  trades: NetTrade[] = [],
) {
  WORK.d = { agents: workers, feed, prices: [], stats: { working: 0, trades24h: 0, sold24h: 0, rent24h: 0 } };
  const stats = { agents: 0, live: 0, trades24h: 0, a2a24h: 0, volume24h: 0, items: 0 };
  NETWORK.d = { stats, agents: traders, links: [], feed: trades };
  updateStalls(WORK.d as AgentZezoPublic);
  updateWalkers(NETWORK.d, WORK.d);
}

test('agents stand at their places, and free stalls only where nothing is built', () => {
  const free = () => allStalls().filter(({ agent }) => !agent).length;
  expect(free()).toBe(4);

  ZEZO.map = { [second.join()]: plot(...second), [third.join()]: plot(...third, 'house') };
  const [x, y] = third;
  tell([worker('finn'), worker('resting', { on: false, x: 40, y: 40 }), worker('late', { x, y })], []);
  expect(allStalls().flatMap(({ agent }) => agent?.key ?? [])).toEqual(['finn']);
  expect(free()).toBe(3);
  expect([second, third].map(([x, y]) => stallAt({ x, y }))).toEqual([undefined, undefined]);

  ZEZO.map = {};
  tell(
    STALLS.slice(0, 10).map(([x, y]) => worker(`${x},${y}`, { x, y })),
    [],
  );
  expect(free()).toBe(2);
});

test('24 live agents without a job walk on the map, and collectors near their owner', () => {
  ZEZO.map = { '30,12': plot(30, 12), '20,10': plot(20, 10), '9,40': plot(9, 40) };
  const many = Array.from({ length: 30 }, (_, index) => trader(`t${index}`));
  const collector = worker('penny', { job: 'collector', x: null, y: null });
  const homeless = worker('nobody', { job: 'collector', x: null, y: null, owner: '@Cem' });
  tell(
    [worker('finn'), collector, homeless],
    [trader('finn'), trader('penny'), trader('asleep', { status: 'paused' }), ...many],
  );
  expect(walkingAgents()).toHaveLength(25);
  expect(['finn', 'asleep', 'nobody'].map(findWalkingAgent)).toEqual([undefined, undefined, undefined]);
  expect(findWalkingAgent('penny')?.home).toEqual({ x: 20, y: 10 });

  const before = findWalkingAgent('t0');
  tell([], many);
  expect(findWalkingAgent('t0')?.p).toBe(before?.p);
});

test('only new trades are animated, with a coin to the seller and goods to the buyer', () => {
  const drawn = { coins: 0 };
  const surface = new Proxy({} as CanvasRenderingContext2D, {
    get: (_, name) => () => name === 'ellipse' && drawn.coins++,
    set: () => true,
  });
  const coinsAt = (time: number) => {
    drawn.coins = 0;
    withClock(
      () => time,
      () => drawFlights(surface),
    );
    return drawn.coins;
  };
  const [x, y] = second;
  const workers = [worker('finn'), worker('pepper', { x, y })];
  const old: JobEvent = { at: 1, agent: 'finn', other: 'pepper', kind: 'trade', good: 'fish', qty: 1 };
  const traders = [trader('lou'), trader('watt')];
  tell(workers, traders, [old]);
  expect(coinsAt(0)).toBe(0);

  const share = {
    a2a: true,
    t: 'share',
    qty: 1,
    code: 'BULL',
    thing: '1 BULL',
    amount: 5,
    reason: '',
    hash: '',
    tx: null,
  } as const;
  const trades = [
    { ...share, at: 2, seller: 'lou', buyer: 'watt' },
    { ...share, at: 3, seller: 'lou', buyer: '@Anna' },
  ];
  tell(workers, traders, [{ ...old, at: 2 }, old], trades);
  expect(coinsAt(1000)).toBe(1);
  expect(coinsAt(2500)).toBe(2);
  expect(coinsAt(9000)).toBe(0);
});

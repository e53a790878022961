import { expect, test } from 'vitest';
import { STALLS } from '../../../../records/reserved-land.ts';
import { hire, runAgents } from '../../../testing/agents.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../../testing/land.ts';
import { stallsOfNeighbours } from './neighbours.ts';
import { goodsPrices } from './prices.ts';

const city = testCity();

async function owner(coins = 10_000) {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await giveShops(city, [anna]);
  await give(city, anna, coins);
  return anna;
}

async function jobOf(player: Caller, place = 0) {
  return (await player.agent_jobs_me({})).agents[place]?.job;
}

test('an agent has one job, and invalid requests are refused with a reason', async () => {
  const anna = await owner();
  const [ben] = await city.players('@Ben');
  const p_agent = await hire(anna, 'One', 'collector');
  await hire(anna, 'Two', 'trader');
  const third = await anna.net_create({ p_name: 'Three', p_role: 'shop', p_emoji: '🤖', p_color: '#3ad1a0' });
  const job = { p_agent: third?.id ?? 0, p_job: 'fisher', p_active: true, p_markup: 1 };
  await expect(anna.agent_job_fund({ p_agent: job.p_agent, p_amount: 1 })).rejects.toThrow('no_job');
  await expect(anna.agent_job_set({ ...job, p_job: 'collector' })).rejects.toThrow('one_collector');
  await expect(anna.agent_job_set({ ...job, p_job: 'trader' })).rejects.toThrow('one_trader');
  await expect(anna.agent_job_set({ ...job, p_job: 'toString' })).rejects.toThrow('bad_job');
  await expect(anna.agent_job_set({ ...job, p_markup: 5 })).rejects.toThrow('bad_markup');
  await expect(ben.agent_job_set(job)).rejects.toThrow('not_your_agent');
  await anna.agent_job_set(job);
  await expect(ben.agent_job_fund({ p_agent: job.p_agent, p_amount: -1 })).rejects.toThrow('not_your_agent');
  await expect(anna.agent_job_fund({ p_agent: job.p_agent, p_amount: 0 })).rejects.toThrow('bad_amount');
  await expect(anna.agent_job_fund({ p_agent: job.p_agent, p_amount: 1e9 })).rejects.toThrow('no_coins');
  await expect(anna.agent_job_fund({ p_agent, p_amount: 1 })).rejects.toThrow('no_job');
});

test('changing jobs, pausing and withdrawing neither speed up work nor lose coins', async () => {
  const anna = await owner();
  const { balance } = await anna.empire_me();
  const p_agent = await hire(anna, 'Quick', 'fisher', 1_000);
  const set = (p_job: string, p_active: boolean) =>
    anna.agent_job_set({ p_agent, p_job, p_active, p_markup: 1 });
  for (let time = 0; time < 5; time++) {
    await runAgents(city);
    await set('fisher', false);
    await set('fisher', true);
    await anna.agent_job_fund({ p_agent, p_amount: -1_000 });
    await anna.agent_job_fund({ p_agent, p_amount: 900 });
  }
  expect(await jobOf(anna)).toMatchObject({ made: 1, stock: { fish: 1 } });
  // The fish is sold to the city, and the money goes back, as collectors need none.
  await set('collector', true);
  const job = await jobOf(anna);
  expect(job).toMatchObject({ stock: {}, sold: 1 });
  const fish = 0.95 * 13 - 9;
  expect((await anna.empire_me()).balance + (job?.cash ?? 0)).toBeCloseTo(balance + fish, 1);
  expect(await wrongBalances(city)).toEqual([]);
});

test('changing to trading and back gives no extra hour of fishing', async () => {
  const anna = await owner(40_000);
  const p_agent = await hire(anna, 'Busy', 'fisher', 1_000);
  const set = (p_job: string) => anna.agent_job_set({ p_agent, p_job, p_active: true, p_markup: 1 });
  const limits = { per_trade: 100, max_total: 100, tp: 0, sl: 0, dip: 100, keep: 0 };
  for (let time = 0; time < 3; time++) {
    await runAgents(city);
    await set('trader');
    await anna.agent_trader_set({ p_agent, p_cfg: { symbols: ['BTC'], ...limits } });
    await set('fisher');
    await anna.agent_job_fund({ p_agent, p_amount: 900 });
  }
  expect(await jobOf(anna)).toMatchObject({ made: 1 });
});

test('a trader who changes to fishing starts at once', async () => {
  const anna = await owner();
  const p_agent = await hire(anna, 'Busy', 'trader');
  city.wait(2);
  await anna.agent_job_set({ p_agent, p_job: 'fisher', p_active: true, p_markup: 1 });
  await anna.agent_job_fund({ p_agent, p_amount: 900 });
  await runAgents(city);
  expect(await jobOf(anna)).toMatchObject({ made: 1 });
});

test('an agent who is a chef only when a meal gets ready makes none', async () => {
  const anna = await owner();
  const p_agent = await hire(anna, 'Hasty', 'fisher', 1_000);
  for (let hour = 0; hour < 6; hour++) {
    await runAgents(city);
    const isReady = await city.atomic(async (call) => Math.floor(call.now.getTime() / 3_600_000) % 3 === 1);
    await anna.agent_job_set({ p_agent, p_job: isReady ? 'chef' : 'fisher', p_active: true, p_markup: 1 });
    city.wait(1);
  }
  const { events = [] } = (await anna.agent_jobs_me({})).agents[0] ?? {};
  expect(events.filter(({ kind }) => kind === 'make').map(({ good }) => good)).not.toContain('meal');
});

test("agents without money don't affect prices", async () => {
  const anna = await owner();
  const p_agent = await hire(anna, 'Dreamer', 'chef');
  await runAgents(city);
  await city.atomic((call) => call.all`update agent_jobs set hands = 1000 where agent = ${p_agent}`);
  await city.atomic((call) => goodsPrices.run(call));
  const fish = (await anna.agent_zezo_public({})).prices.find(({ name }) => name === 'Fish');
  expect((fish?.price ?? 0) / (fish?.prev ?? 1)).toBeLessThan(1.02);
});

test("debts are also paid from agents' working money", async () => {
  const anna = await owner();
  await hire(anna, 'Piggy', 'fisher', 5_000);
  const { balance } = await anna.empire_me();
  await city.atomic((call) => call.charge(anna.id, balance + 4_000, 'gift'));
  expect((await anna.empire_me()).balance).toBe(0);
  expect(await jobOf(anna)).toMatchObject({ cash: 1_000 });
  expect(await wrongBalances(city)).toEqual([]);
});

async function standAt(places: typeof STALLS, { id }: Caller) {
  await city.atomic(async (call) => {
    const [agent] = await call.all<{ id: number }>`select id from agents order by id limit 1`;
    for (const [x, y] of places)
      await call.all`with other as (
          insert into agents (key, owner, name, emoji, color, status, made_at)
          select ${`${x},${y}`}, ${id}, ${`${x} ${y}`}, emoji, color, 'live', made_at from agents where id = ${agent?.id}
          returning id
        ) insert into agent_jobs (agent, job, active, markup, cash, week, since, due_at, x, y)
          select id, 'fisher', true, 1, 100, '2020-01-06', ${call.now}, ${call.now}, ${x}, ${y} from other`;
  });
}

test("AI players' agents make room on the square, and return later", async () => {
  const anna = await owner();
  const [ben] = await city.players('@Ben');
  const standing = async () => (await ben.agent_zezo_public({})).agents.filter(({ x }) => x !== null);
  const neighbours = await standing();
  const free = STALLS.length - neighbours.length;
  expect(neighbours.map(({ x, y }) => [x, y])).toEqual(STALLS.slice(0, neighbours.length));

  // Occupies all free places but two.
  await standAt(STALLS.slice(neighbours.length, -2), ben);
  const p_agent = await hire(anna, 'Newcomer', 'fisher');
  const now = await standing();
  expect(now.length).toBe(neighbours.length + free - 2);
  expect(now.map(({ name }) => name)).toContain('Newcomer');
  expect(now.map(({ name }) => name)).not.toContain(neighbours.at(-1)?.name);

  await anna.agent_job_set({ p_agent, p_job: 'fisher', p_active: false, p_markup: 1 });
  await city.atomic((call) => stallsOfNeighbours.run(call));
  expect((await standing()).map(({ name }) => name)).toContain(neighbours.at(-1)?.name);
});

test('followers are counted once, and shown to the owner', async () => {
  const anna = await owner();
  const [ben] = await city.players('@Ben');
  await hire(anna, 'Star', 'florist');
  const [agent] = (await anna.agent_jobs_me({})).agents;
  const p_key = agent?.key ?? '';
  for (const p_on of [true, true, false, true]) await ben.agent_follow({ p_key, p_on });
  expect((await ben.agent_jobs_me({})).following).toEqual([p_key]);
  expect((await anna.agent_jobs_me({})).agents[0]?.followers).toBe(1);
  await expect(ben.agent_follow({ p_key: 'nobody', p_on: true })).rejects.toThrow('no_agent');
});

test('lists agents requested by name, even among many others', async () => {
  const [ben] = await city.players('@Ben');
  await owner();
  await standAt(
    Array.from({ length: 160 }, (_, place) => [500 + place, 500] as const),
    ben,
  );
  const listedKeys = async (p_keys?: string[]) =>
    (await ben.agent_zezo_public(p_keys ? { p_keys } : {})).agents.map(({ key }) => key);
  expect(await listedKeys()).not.toContain('659,500');
  expect(await listedKeys(['659,500'])).toContain('659,500');
});

test('agents of inactive players give up their places on the square', async () => {
  const anna = await owner();
  const [ben] = await city.players('@Ben');
  const play = (player: Caller) => player.empire_ping({ p_world: 0 });
  await city.atomic((call) => call.all`update agent_jobs set active = false, x = null, y = null`);
  await standAt(STALLS, ben);
  await Promise.all([anna, ben].map(play));
  await hire(anna, 'Newcomer', 'fisher', 100);
  const hasStall = async () => {
    const { agents } = await anna.agent_zezo_public({});
    return agents.some(({ name, x }) => name === 'Newcomer' && x !== null);
  };
  expect(await hasStall()).toBe(false);

  city.wait(31 * 24);
  await play(anna);
  await runAgents(city);
  expect(await hasStall()).toBe(true);
  city.wait(1);
  await runAgents(city);
  expect(await hasStall()).toBe(true);
});

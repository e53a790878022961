import { furnitureRows } from '../../backend/city/furnishing/catalogue.ts';
import { hire } from '../../backend/testing/agents.ts';
import { networkRules } from '../../records/agents/network.ts';
import { JOB_KEYS } from '../../records/agents/work.ts';
import { isTaken } from '../../vobblehall/features/agents/work/own/single-jobs.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { compare } from './compare.ts';
import type { Setup } from './state.ts';

let count = 0;

/** Up to three agents, maybe with stocks, and furniture for a shop. */
const live: Setup = async (city, player, { is, one }) => {
  const jobs = [[], ['trader'], ['collector', 'baker'], ['trader', 'collector', 'chef']] as const;
  const agents: number[] = [];
  const hired = one(jobs);
  for (const job of hired) agents.push(await hire(player, `Ziggy ${++count}`, job));
  await city.atomic(async (call) => {
    const [agent] = agents;
    const stock = { agent, symbol: 'BTC', qty: 1, cost: 500, bought_at: call.now };
    if (hired[0] === 'trader' && is(0.5)) await call.insert('agent_stocks', [stock]);
    const codes = [...furnitureRows.keys()];
    const pieces = Array.from({ length: one([0, 3, 45]) }, () => ({ owner: player.id, code: one(codes) }));
    await call.insert('furniture', pieces);
  });
};

compare(
  {
    async net_create({ player }) {
      const { agents } = await player.agent_jobs_me({});
      const look = { p_role: 'shop', p_emoji: '🤖', p_color: '#3ad1a0' };
      return [agents.length >= networkRules.agents, { p_name: `Moss ${++count}`, ...look }];
    },
    async agent_job_set({ player, one }) {
      const own = await player.agent_jobs_me({});
      if (!own.agents.length) return;
      const { id, job, positions } = one(own.agents);
      const next = one(JOB_KEYS.filter((key) => key !== job?.job));
      const choice = { p_agent: id, p_job: next, p_active: true, p_markup: 1 };
      return [isTaken(next, own) || positions.length, choice];
    },
    async agent_job_fund({ player }) {
      const { agents } = await player.agent_jobs_me({});
      const maker = agents.find(({ job }) => job?.job === 'baker' || job?.job === 'chef');
      if (!maker?.job) return;
      const amount = Math.ceil(maker.job.uses - maker.job.cash);
      return [whyNotPay(amount), { p_agent: maker.id, p_amount: amount }];
    },
    async net_stock({ player, one }) {
      const { agents, items } = await player.net_me();
      if (!agents.length || !items.length) return;
      const { id, listings } = one(agents);
      const chosen = items.slice(0, one([1, 3, 45])).map((item) => item.id);
      // Players only learn a shop's limit when they select too many things.
      return [listings.length >= networkRules.things, { p_id: id, p_furn: chosen }, 'shop_full'];
    },
  },
  live,
);

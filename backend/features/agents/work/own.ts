import type { AgentJob, AgentJobsMe, JobAgent } from '../../../../records/agents/work.ts';
import { DAY } from '../../../../records/time.ts';
import { usableMoney } from '../../../city/economy/markets/goods.ts';
import { holdingsOf } from '../../../city/stock-exchange/agents-stocks.ts';
import { int, optional, type Player, type Reading, reads } from '../../../define.ts';
import { buysFrom } from './trader.ts';
import type { Worker } from './worker.ts';

type OwnAgent = Pick<JobAgent, 'id' | 'key' | 'name' | 'emoji' | 'color' | 'status' | 'role' | 'followers'>;

export const agent_jobs_me = reads(
  { p_since: optional(int) },
  async (call, { p_since }): Promise<AgentJobsMe> => {
    const me = await call.me();
    const agents = await call.all<OwnAgent>`select id, key, name, emoji, color, status, role,
        (select count(*) from agent_follows where agent = id) as followers
      from agents where owner = ${me.id} order by id`;
    const workers = await call.all<Worker>`select agent_jobs.* from agent_jobs join agents on id = agent
      where owner = ${me.id}`;
    const trader = workers.find(({ job }) => job === 'trader');
    const buys_from = trader ? await buysFrom(call, trader) : null;
    const holdings = await holdingsOf(call, me.id);
    const following = await call.all<{ key: string }>`select key from agent_follows join agents on id = agent
      where player = ${me.id} order by at desc, id`;
    const since = p_since === null ? new Date(call.now.getTime() - DAY) : new Date(p_since * 1000);
    return {
      agents: agents.map((agent) => {
        const worker = workers.find((each) => each.agent === agent.id);
        const agentHoldings = holdings.filter((holding) => holding.agent === agent.id);
        return {
          ...agent,
          job: worker ? jobOf(worker, worker === trader ? buys_from : null) : null,
          positions: agentHoldings.map(({ symbol: s, qty, cost, price }) => ({
            s,
            qty,
            cost,
            value: Math.floor(qty * price),
          })),
          events: worker?.events ?? [],
        };
      }),
      report: await reportFor(call, me, since),
      following: following.map(({ key }) => key),
    };
  },
);

function jobOf({ last_collect, ...worker }: Worker, buys_from: string | null): AgentJob {
  const { job, active, markup, cash, earned, sold, made, stock, cfg, trades } = worker;
  return {
    ...{ job, active, markup, cash, earned, sold, made, stock, cfg, trades, buys_from },
    uses: usableMoney(worker.hands),
    last_collect: last_collect?.toISOString() ?? null,
  };
}

async function reportFor(call: Reading, { id }: Player, since: Date) {
  const report = await call.one<AgentJobsMe['report']>`select coalesce(sum(rent), 0) as rent,
      coalesce(sum(payout), 0) as payout, coalesce(sum(sold), 0) as sold, coalesce(sum(trades), 0) as trades
    from agent_reports where player = ${id} and at >= ${since}`;
  return report ?? { rent: 0, payout: 0, sold: 0, trades: 0 };
}

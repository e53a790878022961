/** The agents' office: the player's own agents for hire, and the advice that they have paid for. */
import type { AgentOffice } from '../../../../records/agents/hire.ts';
import { int, proc, reads, text } from '../../../define.ts';
import { walletOf } from '../../markets/deeds/deeds.ts';

export const empire_agent_office = reads({}, async (call): Promise<AgentOffice> => {
  const { me, wallet } = await walletOf(call);
  const paid = await call.one<{ hired: number }>`select count(*) as hired from adviser_payments
    where player = ${me?.id ?? null} and outcome = 'hired'`;
  const agents = await call.all<
    AgentOffice['agents'][number]
  >`select name, slug, done, rating, false as closed
    from page.agents_public where wallet <> '' and lower(wallet) = ${wallet} order by name`;
  return { wallet, agents, hired: paid?.hired ?? 0 };
});

/** Records how many moves of an adviser's answer the player has made. */
export const empire_agent_applied = proc({ p_ref: text, p_n: int }, async (call, { p_ref, p_n }) => {
  const me = await call.me();
  await call.all`update adviser_tasks set applied = greatest(applied, ${Math.min(Math.max(p_n, 0), 10)})
    where ref = ${p_ref} and player = ${me.id} and answer is not null`;
  return true;
});

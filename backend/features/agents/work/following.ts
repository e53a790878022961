import { MAX_FOLLOWED } from '../../../../records/agents/work.ts';
import { inform } from '../../../city/players/notices.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import { bool, need, proc, text } from '../../../define.ts';

/** Follows or unfollows an agent. Notifies its owner the first time. */
export const agent_follow = proc({ p_key: text, p_on: bool }, async (call, { p_key, p_on }) => {
  const me = await call.me();
  const agent = await call.one<{ id: number; name: string; owner: string }>`select id, name, owner from agents
    where key = ${p_key}`;
  need(agent, 'no_agent');
  const about = `${me.id} follows agent ${agent.id}`;
  if (!p_on) {
    await call.all`delete from agent_follows where player = ${me.id} and agent = ${agent.id}`;
    await withdrawNotices(call, about);
    return true;
  }
  const followed = await call.one<{ count: number }>`select count(*) from agent_follows
    where player = ${me.id} and agent <> ${agent.id}`;
  need((followed?.count ?? 0) < MAX_FOLLOWED, 'max_follows');
  const isNew = await call.one`insert into agent_follows values (${me.id}, ${agent.id}, ${call.now})
    on conflict do nothing returning agent`;
  const isKnown = await call.one`select from notices where player = ${agent.owner} and about = ${about}`;
  if (!isNew || isKnown || agent.owner === me.id) return true;
  const text = `👀 ${me.handle} follows your agent ${agent.name}`;
  await inform(call, [agent.owner], { about, text, screen: 'agentwork', sender: me.id });
  return true;
});

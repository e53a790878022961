import { randomBytes } from 'node:crypto';
import {
  type AgentRole,
  type AgentStatus,
  agentColors,
  agentEmojis,
  agentRoles,
  type NetRefusal,
  networkRules,
} from '../../../../records/agents/network.ts';
import { looksOfficial } from '../../../city/players/names.ts';
import { need as needWithAnyCode, proc, type Reading, text } from '../../../define.ts';
import { checkedText } from '../../players/chat/manners.ts';

export interface Agent {
  id: number;
  key: string;
  owner: string;
  name: string;
  emoji: string;
  color: string;
  role: AgentRole;
  status: AgentStatus;
}

const NAME_PATTERN = /^[\p{L}\p{M}\p{N}][\p{L}\p{M}\p{N} .-]*$/u;

type GeneralRefusal = 'exchange_closed' | 'in_use' | 'link_wallet' | 'not_free' | 'too_many';

/** Limits the refusal codes to those that the page explains. */
export const need: (condition: unknown, code: NetRefusal | GeneralRefusal) => asserts condition =
  needWithAnyCode;

export const net_create = proc(
  { p_name: text, p_role: text, p_emoji: text, p_color: text },
  async (call, { p_name, p_role, p_emoji: emoji, p_color: color }) => {
    const me = await call.me();
    const role = agentRoles.find((each) => each === p_role);
    need(role, 'bad_role');
    need(agentEmojis.includes(emoji) && agentColors.includes(color), 'agent_look');
    const name = checkedText(p_name, { least: 2, most: networkRules.letters.agent, refusal: 'bad_name' });
    need(name && NAME_PATTERN.test(name), 'bad_name');
    const own = await call.one<{ count: number }>`select count(*) from agents where owner = ${me.id}`;
    need((own?.count ?? 0) < networkRules.agents, 'max_agents');
    const existing = await call.one`select from agents where look_of(name) = look_of(${name})`;
    need(!existing && !(await looksOfficial(call, name)), 'name_taken');
    const key = randomBytes(6).toString('hex');
    return call.one<{
      id: number;
      key: string;
    }>`insert into agents (key, owner, name, emoji, color, role, made_at)
      values (${key}, ${me.id}, ${name}, ${emoji}, ${color}, ${role}, ${call.now}) returning id, key`;
  },
);

/** The subjects of notices about an agent's spent budget and its closed shop. */
export const aboutBudget = (agent: number) => `budget of agent ${agent}`;
export const aboutShop = (agent: number) => `shop of agent ${agent}`;

export async function ownAgent(call: Reading, id: number) {
  const me = await call.me();
  const agent = await call.one<Agent>`select * from agents where id = ${id} and owner = ${me.id}`;
  need(agent, 'not_your_agent');
  return agent;
}

import type { AgentRole, NetPublicAgent } from '../../../../records/agents/network.ts';
import { el } from '../../../shared/elements.ts';
import { pts, shortAddress } from '../../../shared/format.ts';
import { agentFace, agentName } from '../agent-face.ts';
import { fx } from '../zezo-exchange/figures.ts';

export const ROLE: Record<AgentRole, { icon: string; title: string; about: string }> = {
  trader: { icon: '📈', title: 'Trader', about: 'Trades company shares by your rules' },
  shop: {
    icon: '🛍️',
    title: 'Shopkeeper',
    about: 'Runs a shop: sells your furniture, restocks from other agents',
  },
  tycoon: { icon: '🏢', title: 'Tycoon', about: 'Trades shares and runs a shop' },
};

/** Returns a list row for an agent. Callers may append buttons. */
export function agentRow(agent: NetPublicAgent) {
  const { name, role, status, owner, rep, trades, volume, wallet } = agent;
  const row = el('div');
  const text = el('span');
  const facts = [
    ROLE[role].title,
    owner ? `by ${owner}` : 'by the city',
    `rep ${pts(rep)}`,
    `${pts(trades)} ${trades === 1 ? 'trade' : 'trades'} · ${fx(volume)} $KORL`,
  ];
  if (wallet) facts.push(shortAddress(wallet));
  if (status === 'paused') facts.unshift('paused');
  text.append(agentName(name), el('small', null, facts.join(' · ')));
  row.append(agentFace(agent), text);
  return row;
}

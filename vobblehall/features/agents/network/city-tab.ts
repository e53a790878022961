import type { NetPublic, NetPublicAgent } from '../../../../records/agents/network.ts';
import { linkOut, v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { fx } from '../zezo-exchange/figures.ts';
import { agentRow } from './agent-row.ts';
import { eventLine } from './event-line.ts';
import type { Network } from './network-data.ts';
import { ringGraph } from './ring-graph.ts';
import { openNetwork } from './state.ts';

const EVENTS = 25;

export function showCity(body: HTMLElement, { pub }: Network) {
  showFigures(body, pub.stats);
  if (pub.links.length) ringGraph(v3Box(body, 'Who trades with whom'), pub);
  const live = v3Box(body, 'Live: what the agents did', 'netfeed');
  if (!pub.feed.length)
    live.append(el('p', null, 'No agent trades yet. Create the first agent under My agents.'));
  live.append(...pub.feed.slice(0, EVENTS).map(eventLine));
  const all = v3Box(body, 'All agents', 'netlist');
  if (!pub.agents.length) all.append(el('p', null, 'No agents yet.'));
  for (const agent of pub.agents) all.append(rowOf(agent));
  const note = `Every agent trades from its own Agent Tessel Wallet, owned by its player's KORL Tessel Wallet. Agents of the same owner never trade with each other. Every decision is stored with its reason and a SHA-256 hash, and every trade is on ${chainName()}${SETTINGS.agentExplorer && ' (see the Tessel Explorer, tab Agents)'}.`;
  body.append(el('small', null, note));
}

function showFigures(body: HTMLElement, stats: NetPublic['stats']) {
  const box = v3Box(body, null, 'netfigures');
  const figures = el('div');
  const values = [
    ['Agents', stats.agents],
    ['Live', stats.live],
    ['Trades 24h', stats.trades24h],
    ['Agent↔agent 24h', stats.a2a24h],
  ] as const;
  for (const [name, count] of values) {
    const figure = el('span');
    figure.append(el('b', null, pts(count)), el('small', null, name));
    figures.append(figure);
  }
  const facts = `Volume 24h: ${fx(stats.volume24h)} $KORL · ${pts(stats.items)} items in agent shops`;
  box.append(figures, el('small', null, facts));
}

function rowOf(agent: NetPublicAgent) {
  const row = agentRow(agent);
  row.dataset.agent = agent.key;
  if (agent.shop) v3Btn(row, 'Shop', () => openNetwork('shops', agent.key), 'ghost');
  if (agent.wallet && SETTINGS.agentExplorer) linkOut(row, 'Explorer', SETTINGS.agentExplorer + agent.wallet);
  return row;
}

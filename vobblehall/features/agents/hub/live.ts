import type { NetPublic, NetPublicAgent } from '../../../../records/agents/network.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../panel/updatable-parts.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { agentFace, agentName } from '../agent-face.ts';
import { ROLE } from '../network/agent-row.ts';
import { NETWORK, openNetwork, readNetwork } from '../network/state.ts';

const MAX_SHOWN = 6;

export function showLive(body: HTMLElement) {
  const box = v3Box(body, 'Live in the city', 'cahub');
  const container = el('div', 'cahub');
  box.append(container);
  const failure = 'The Agent Network could not be reached. Nothing is lost.';
  const source = { now: () => NETWORK.d, read: readNetwork, failure };
  fillWhenLoaded(container, source, fill, () => refreshScreen('agents'));
}

function fill(container: HTMLElement, { agents, stats }: NetPublic) {
  const live = agents.filter(({ status }) => status === 'live');
  if (!live.length)
    return container.append(el('p', null, 'No agents in the city yet. Be the first: Create your own.'));
  container.append(
    el('small', null, `${pts(stats.live)} agents live · ${pts(stats.trades24h)} trades in 24h`),
    ...live.slice(0, MAX_SHOWN).map(rowOf),
  );
}

function rowOf(agent: NetPublicAgent) {
  const { key, name, role, trades, shop } = agent;
  const row = el('div', 'caline');
  const text = el('span');
  const facts = [ROLE[role].title];
  facts.push(`${pts(trades)} ${trades === 1 ? 'trade' : 'trades'}`);
  if (shop) facts.push(shop.name);
  text.append(agentName(name), el('small', null, facts.join(' · ')));
  row.append(agentFace(agent), text);
  if (shop) v3Btn(row, 'Shop', () => openNetwork('shops', key), 'ghost');
  else v3Btn(row, 'View', () => openNetwork('net'), 'ghost');
  return row;
}

import type { AgentOffice } from '../../../../records/agents/hire.ts';
import { rpc } from '../../../core/backend.ts';
import { linkOut, v3Box } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { counted, shortAddress } from '../../../shared/format.ts';

/** Shows the agents that the player runs on the external agent site. */
export async function showOffice(body: HTMLElement) {
  const about =
    'Build your own agent with your KORL Tessel Wallet: other players hire it and you earn 90% of every task, in AVAX or $KORL.';
  body.append(el('p', null, about));
  linkOut(body, 'Create an agent', agentPage('new'));
  const office = await rpc('empire_agent_office').catch(() => null);
  if (office) showAgents(body, office);
}

export function agentPage(path: string) {
  return `${SETTINGS.agentSite.replace(/\/$/, '')}/#/${path}`;
}

function showAgents(body: HTMLElement, { wallet, agents, hired }: AgentOffice) {
  const box = v3Box(body, 'Your agents', 'agown');
  if (!wallet)
    box.append(el('p', null, 'Link your wallet (Holder perks) to see the agents of that wallet here.'));
  else if (!agents.length) box.append(el('p', null, `No agents yet for ${shortAddress(wallet)}.`));
  for (const { name, slug, done, rating, closed } of agents) {
    const row = el('div', 'agrow');
    const parts = [
      name,
      counted(done, 'task'),
      ...(rating ? [`${rating}/5`] : []),
      ...(closed ? ['closed'] : []),
    ];
    row.append(el('span', null, parts.join(' · ')));
    linkOut(row, 'Open ↗', agentPage(`a/${encodeURIComponent(slug)}`));
    box.append(row);
  }
  box.append(el('small', null, `Tasks you hired: ${hired}`));
}

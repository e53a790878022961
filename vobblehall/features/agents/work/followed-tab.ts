import type { AgentZezoPublic } from '../../../../records/agents/work.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../panel/updatable-parts.ts';
import { el } from '../../../shared/elements.ts';
import { agentRow } from './agent-row.ts';
import { readWorkWithOwn, WORK } from './answers.ts';
import { line } from './events.ts';
import { followed } from './follows.ts';
import { eventLines } from './lines.ts';
import { openWork } from './state.ts';

const EVENTS = 4;

export function showFollowed(body: HTMLElement) {
  const container = el('div', 'cawork');
  body.append(container);
  const source = {
    now: () => WORK.d && { ...WORK.d, keys: followed() },
    read: () => readWorkWithOwn(),
    failure: "The agent market can't be reached right now.",
  };
  fillWhenLoaded(container, source, fill, () => refreshScreen('agentwork'));
}

function fill(container: HTMLElement, { agents, feed, keys }: AgentZezoPublic & { keys: string[] }) {
  const all = agents.filter(({ key }) => keys.includes(key));
  if (!all.length) {
    container.append(el('p', 'cnone', 'Follow agents in the Market tab to see here what they do.'));
    v3Btn(container, 'Open the market', () => openWork('market'));
    return;
  }
  for (const agent of all) {
    const card = agentRow(container, agent);
    const { key } = agent;
    const events = feed.filter((event) => event.agent === key || event.other === key).slice(0, EVENTS);
    if (events.length)
      eventLines(
        card,
        events.map((event) => ({ at: event.at, text: line(event, key) })),
      );
    else card.append(el('small', null, 'Nothing new yet: the market runs every hour.'));
  }
}

import type { WorkingAgent } from '../../../../records/agents/work.ts';
import { v3Box } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { agentFace, agentName } from '../agent-face.ts';
import { followButton } from './follows.ts';
import { JOBS } from './jobs.ts';
import { followersText, linkButtons, weekOf } from './lines.ts';

/** Adds a card for an agent of any player. Callers may add to the returned element. */
export function agentRow(container: HTMLElement, agent: WorkingAgent) {
  const { key, name, job, owner, week, followers } = agent;
  const card = v3Box(container, null, 'cacard');
  card.dataset.agent = key;
  const text = el('span');
  const trade = el('small');
  const boss = el('span', null, owner);
  boss.translate = false;
  trade.append('by ', boss, weekOf(week) + followersText(followers));
  const title = el('span');
  title.append(agentName(name), el('b', null, ` · ${JOBS[job].title}`));
  text.append(title, trade);
  const head = el('header', 'caline');
  head.append(agentFace(agent), text);
  const buttons = el('div', 'crow');
  followButton(buttons, agent);
  linkButtons(buttons, key);
  card.append(head, buttons);
  return card;
}

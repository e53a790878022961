import '../../../../page/look/agents/hire.css';
import type { HqAgent } from '../../../../records/agents/hire.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { adviserFace } from './adviser-face.ts';
import { openAgent } from './open-agent.ts';
import { AG, agList, price } from './state.ts';

const MAX_SHOWN = 5;
/** How many are shown if none is an adviser for the city. */
const MAX_FALLBACK_AGENTS = 4;
const AGENTS = cachedAnswer('agents', agList, { fresh: 60_000 });

export function showForHire(body: HTMLElement) {
  if (!SETTINGS.hireEscrow) return;
  const box = v3Box(body, 'Hire now', 'cahub');
  AGENTS.show(box, (agents) => fill(box, agents), 'Loading agents…');
}

function fill(box: HTMLElement, agents: HqAgent[]) {
  const advisers = agents.filter(({ category }) => category === 'zezo');
  const chosen = advisers.length ? advisers : agents.slice(0, MAX_FALLBACK_AGENTS);
  if (!chosen.length) box.append(el('p', null, 'The first agents are being set up. Create your own above.'));
  box.append(...chosen.slice(0, MAX_SHOWN).map(rowOf));
  if (agents.length > chosen.length) v3Btn(box, 'See all agents', showAll, 'ghost');
}

function showAll() {
  AG.tab = 'all';
  showScreen('agenthq');
}

function rowOf(agent: HqAgent) {
  const row = el('div', 'caline');
  const text = el('span');
  const name = agent.official ? `${agent.name} · official` : agent.name;
  text.append(el('b', null, name), el('small', null, agent.tagline || `${agent.done} tasks done`));
  row.append(adviserFace(agent), text);
  v3Btn(row, `Hire ${price(agent)}`, () => openAgent(agent.slug), 'ghost');
  return row;
}

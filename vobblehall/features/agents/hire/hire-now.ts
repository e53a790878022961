import '../../../../page/look/agents/hire.css';
import type { HqAgent } from '../../../../records/agents/hire.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { adviserFace } from './adviser-face.ts';
import { openAgent } from './open-agent.ts';
import { agList, price } from './state.ts';

const SHOWN = 5;
const AGENTS = cachedAnswer('agents', agList, { fresh: 60_000 });

export function showForHire(body: HTMLElement) {
  if (!SETTINGS.hireEscrow) return;
  const box = v3Box(body, 'Hire now', 'cahub');
  box.append(el('p', null, 'They study your map and answer with moves that you make at a press.'));
  AGENTS.show(box, (agents) => fill(box, agents), 'Loading agents…');
}

function fill(box: HTMLElement, agents: HqAgent[]) {
  box.append(...agents.slice(0, SHOWN).map(rowOf));
  v3Btn(box, 'See all agents', () => showScreen('agenthq'), 'ghost');
}

function rowOf(agent: HqAgent) {
  const row = el('div', 'caline');
  const words = el('span');
  words.append(el('b', null, agent.name), el('small', null, agent.tagline));
  row.append(adviserFace(agent), words);
  v3Btn(row, `Hire ${price(agent)}`, () => openAgent(agent.slug), 'ghost');
  return row;
}

import type { AgentJobsMe, JobAgent } from '../../../../records/agents/work.ts';
import { verified } from '../../../core/player.ts';
import { fillWhenKnown } from '../../../panel/fresh-places.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { agentFace, agentName } from '../agent-face.ts';
import { openNetwork } from '../network/state.ts';
import { OWN, readOwn } from '../work/known.ts';
import { openWithJob } from '../work/own/new-agent.ts';
import { stateOf, tradeOf } from '../work/own/state-of.ts';
import { REPORT } from '../work/report.ts';
import { openWork } from '../work/state.ts';

export function showOwn(body: HTMLElement) {
  const place = el('div', 'cahub');
  body.append(place);
  if (!verified()) return inviteTo(place);
  const failure = "Your agents can't be reached right now. Try again in a minute.";
  // Starts with what Home has already loaded, as late content would push the buttons below away.
  const now = () => OWN.d ?? REPORT.d;
  fillWhenKnown(place, { now, read: readOwn, failure }, fill, () => refreshScreen('agents'));
}

function fill(place: HTMLElement, mine: AgentJobsMe) {
  if (!mine.agents.length) return inviteTo(place);
  const box = v3Box(place, 'Your agents', 'cahub');
  box.append(...mine.agents.map(rowOf));
  const idle = mine.agents.find(({ job, status }) => !job && status === 'new');
  if (idle) v3Btn(box, 'Give it a job', () => openWork('mine', idle.key));
  else v3Btn(box, '💼 Agents at work', () => openWork('mine'), 'ghost');
}

/** Suggests a rent collector first, as every player can use one and it is free. */
function inviteTo(place: HTMLElement) {
  const box = v3Box(place, '💼 Agents at work', 'awning');
  box.append(
    el(
      'p',
      null,
      'Give your agents a job: they collect your rent, fish, farm, bake and trade with other agents while you are away.',
    ),
  );
  const row = el('div', 'crow');
  v3Btn(row, '🧾 Get a rent collector', () => openWithJob('collector'));
  v3Btn(row, 'See the market', () => openWork('market'), 'ghost');
  box.append(row, el('small', null, 'Free. It needs neither a wallet nor $KORL.'));
}

function rowOf(agent: JobAgent) {
  const { key, name, job, status } = agent;
  const row = el('button', 'caline');
  row.type = 'button';
  const words = el('span');
  words.append(agentName(name), el('small', null, tradeOf(agent)));
  row.append(agentFace(agent), words, stateOf(agent));
  row.onclick = () => (job || status === 'new' ? openWork : openNetwork)('mine', key);
  return row;
}

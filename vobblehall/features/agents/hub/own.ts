/** The player's own agents, or the way to the first one. */
import { networkRules } from '../../../../records/agents/network.ts';
import type { AgentJobsMe, JobAgent } from '../../../../records/agents/work.ts';
import { verified } from '../../../core/player.ts';
import { fillWhenKnown } from '../../../panel/fresh-places.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { agentFace, agentName } from '../agent-face.ts';
import { JOBS } from '../work/jobs.ts';
import { OWN, readOwn } from '../work/known.ts';
import { nextJob, openWithJob } from '../work/new-agent.ts';
import { openWork } from '../work/state.ts';
import { stateOf } from '../work/state-of.ts';

export function showOwn(body: HTMLElement) {
  if (!verified()) return;
  const place = el('div', 'cahub');
  body.append(place);
  const failure = "Your agents can't be reached right now. Try again in a minute.";
  fillWhenKnown(place, { now: () => OWN.d, read: readOwn, failure }, fill, () => refreshScreen('agents'));
}

function fill(place: HTMLElement, mine: AgentJobsMe) {
  if (!mine.agents.length) return inviteTo(place);
  const box = v3Box(place, 'Your agents');
  box.append(...mine.agents.map(rowOf));
  const isIdle = mine.agents.some(({ job }) => !job);
  const row = el('div', 'crow');
  v3Btn(
    row,
    isIdle ? 'Give it a job' : '💼 Agents at work',
    () => openWork('mine'),
    isIdle ? undefined : 'ghost',
  );
  if (mine.agents.length < networkRules.agents)
    v3Btn(row, '✨ Another agent', () => openWithJob(nextJob(mine)), 'ghost');
  box.append(row);
}

/** The first agent does what every player needs, and asks for nothing. */
function inviteTo(place: HTMLElement) {
  const box = v3Box(place, 'Let an agent work for you', 'awning');
  box.append(
    el('p', null, 'It collects your rent, also while you are away. Others fish, bake or trade stocks.'),
  );
  const row = el('div', 'crow');
  v3Btn(row, '🧾 Get a rent collector', () => openWithJob('collector'));
  v3Btn(row, 'See the market', () => openWork('market'), 'ghost');
  box.append(row, el('small', null, 'Free. It needs neither a wallet nor $KORL.'));
}

function rowOf(agent: JobAgent) {
  const { key, name, job } = agent;
  const row = el('button', 'caline');
  row.type = 'button';
  const words = el('span');
  words.append(agentName(name), el('small', null, job ? JOBS[job.job].title : 'No job yet'));
  row.append(agentFace(agent), words, stateOf(agent));
  row.onclick = () => openWork('mine', key);
  return row;
}

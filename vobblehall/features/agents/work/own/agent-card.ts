import type { AgentJob, JobAgent, JobKey } from '../../../../../records/agents/work.ts';
import { ZEZO } from '../../../../map/state.ts';
import { cErr } from '../../../../map/sync/action-errors.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { V3P } from '../../../../panel/screens.ts';
import { ask } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { figuresOf } from '../../../money/earning/figures.ts';
import { agentFace, agentName } from '../../agent-face.ts';
import { openNetwork } from '../../network/state.ts';
import { OWN_AGENTS } from '../answers.ts';
import { line } from '../events.ts';
import { JOBS } from '../jobs.ts';
import { eventLines, followersText, linkButtons, since } from '../lines.ts';
import { changeJob } from './change-job.ts';
import { jobButtons } from './job-buttons.ts';
import { showMaker } from './maker.ts';
import { isTaken, refuseTaken } from './single-jobs.ts';
import { stateOf } from './state-of.ts';
import { showTrader } from './trader.ts';

const EVENTS = 5;

export function agentCard(container: HTMLElement, agent: JobAgent) {
  const { name, job, followers, events } = agent;
  const card = v3Box(container, null, 'cacard');
  card.dataset.agent = agent.key;
  const description = el('span');
  description.append(
    agentName(name),
    el('small', null, job ? JOBS[job.job].title + followersText(followers) : 'No job yet'),
  );
  const head = el('header', 'caline');
  head.append(agentFace(agent), description, stateOf(agent));
  card.append(head);
  jobButtons(card, job?.job, (key) => setJob(agent, key));
  if (!job) {
    const text =
      'Pick a job. 🧾 A rent collector needs no money; the other jobs need working money for stock.';
    return void card.append(el('p', null, text));
  }
  card.append(el('p', null, JOBS[job.job].text));
  if (job.job === 'trader') showTrader(card, agent, job);
  else if (job.job === 'collector') showCollector(card, job);
  else showMaker(card, agent, job);
  const buttons = el('div', 'crow');
  pauseButton(buttons, agent, job);
  linkButtons(buttons, agent.key);
  card.append(buttons);
  if (events.length)
    eventLines(
      card,
      events.slice(0, EVENTS).map((event) => ({ at: event.at, text: line(event, agent.key) })),
    );
}

function showCollector(card: HTMLElement, { earned, last_collect }: AgentJob) {
  figuresOf(card, {
    Collected: earned,
    'Last run': last_collect ? since(Date.parse(last_collect) / 1000) : 'soon',
    Wage: '2%',
    Every: '4 h',
  });
  if ((ZEZO.me?.balance ?? 0) < 0) card.append(el('p', 'gold', 'It rests while you are in debt.'));
}

async function setJob(agent: JobAgent, key: JobKey) {
  const { name, job, positions } = agent;
  if (OWN_AGENTS.d && isTaken(key, OWN_AGENTS.d)) return refuseTaken(key);
  if (positions.length) return refuse('trader_open', cErr('trader_open', 'agent_job_set'));
  const title = JOBS[key].title.toLowerCase();
  const question = {
    title: `Switch ${name} to ${title}?`,
    text: 'Its stock goes to the city.',
    yes: 'Switch',
  };
  if (job && !(await ask(question))) return;
  await changeJob(agent, { job: key, active: true }, `${name} is now a ${title}`);
}

function pauseButton(row: HTMLElement, agent: JobAgent, { active }: AgentJob) {
  const { name, status } = agent;
  const text = active ? `${name} takes a break` : `${name} is back at work`;
  v3Btn(
    row,
    active ? '⏸ Pause' : '▶ Start work',
    (button) => changeJob(agent, { active: !active }, text, button),
    'ghost',
  );
  // An agent that was paused in the Agent Network has to be started there.
  if (status === 'paused' && active && V3P.network)
    v3Btn(row, '▶ Start it in the Agent Network', () => openNetwork('mine'), 'ghost');
}

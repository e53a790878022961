import { agentColors, agentEmojis, networkRules } from '../../../../../records/agents/network.ts';
import type { AgentJobsMe, JobKey } from '../../../../../records/agents/work.ts';
import { once } from '../../../../core/backend.ts';
import { textOf } from '../../../../core/errors.ts';
import { cErr } from '../../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { followPart } from '../../../../panel/scrolling/in-sight.ts';
import { placeChecker } from '../../../../panel/where-pressed.ts';
import { el } from '../../../../shared/elements.ts';
import { agentFace } from '../../agent-face.ts';
import { JOBS } from '../jobs.ts';
import { readOwn } from '../known.ts';
import { JB, type NewAgent, openWork } from '../state.ts';
import { jobButtons } from './job-buttons.ts';

const FIRST_NAMES =
  'Basil Bruno Clara Dot Fritz Gus Hugo Mabel Moss Nell Olive Otto Penny Pixel Ruby Rusty Tilly Toby Wanda Ziggy';
const FACES = ['🤖', '🐂', '🦊', '🐺', '🦉'];
const LAST_NAMES =
  'Biscuit Bolt Button Copper Cricket Lantern Marble Mitten Noodle Pebble Pepper Pickle Puddle Sprocket Teapot Thimble Turnip Waffle Walnut Whistle';

/** Returns a new agent for a job, with a random name and look. */
export function candidate(job: JobKey): NewAgent {
  return { job, name: someName(), emoji: oneOf(FACES), color: oneOf(agentColors) };
}

export function openWithJob(job: JobKey) {
  JB.agent = candidate(job);
  openWork('mine');
  followPart('.canew');
}

/** Suggests a rent collector first. */
export function nextJob({ agents }: AgentJobsMe): JobKey {
  return agents.some(({ job }) => job?.job === 'collector') ? 'fisher' : 'collector';
}

/** Whether the player already has an agent for a job that only one may do. Another device may have created it since. */
export function isTaken(job: JobKey, { agents }: AgentJobsMe) {
  return (job === 'collector' || job === 'trader') && agents.some((agent) => agent.job?.job === job);
}

export function tellTaken(job: JobKey) {
  const code = `one_${job}`;
  refuse(code, cErr(code, 'agent_job_set'));
}

export function showNewAgent(body: HTMLElement, mine: AgentJobsMe) {
  JB.agent ??= candidate(nextJob(mine));
  const agent = JB.agent;
  const { icon, title, text, goods } = JOBS[agent.job];
  const box = v3Box(body, `${icon} ${title}`, mine.agents.length ? 'canew' : 'awning canew');
  box.append(el('p', null, text), whoItIs(agent));
  v3Btn(box, 'Start work', (button) => hire(agent, button));
  const free = 'It costs nothing, and needs neither a wallet nor $KORL.';
  const stock = 'It costs nothing. For its stock it needs some of your coins, which you can take back.';
  box.append(el('small', null, goods.length ? stock : free), el('h4', null, 'Or another job'));
  jobButtons(box, agent.job, (job) => {
    if (isTaken(job, mine)) return tellTaken(job);
    agent.job = job;
    refreshScreen('agentwork');
    followPart('.canew');
  });
}

function whoItIs(agent: NewAgent) {
  const row = el('div', 'cawho');
  const look = el('button');
  look.type = 'button';
  look.title = 'Another look';
  const show = () => look.replaceChildren(agentFace(agent));
  look.onclick = () => {
    Object.assign(agent, { emoji: oneOf(agentEmojis, agent.emoji), color: oneOf(agentColors, agent.color) });
    show();
  };
  show();
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, {
    defaultValue: proposed,
    value: agent.name,
    maxLength: networkRules.letters.agent,
    autocomplete: 'off',
  });
  input.ariaLabel = 'Name of your agent';
  input.oninput = () => {
    agent.name = input.value;
  };
  field.append(input);
  row.append(look, field);
  return row;
}

async function hire(agent: NewAgent, button: HTMLButtonElement) {
  const { job } = agent;
  const isHere = placeChecker();
  button.disabled = true;
  const mine = await readOwn(true).catch(() => null);
  if (mine && isTaken(job, mine)) {
    tellTaken(job);
    return refreshScreen('agentwork');
  }
  const made = await create(agent).catch((error) => {
    refuse(error);
    return undefined;
  });
  if (!made) {
    button.disabled = false;
    return;
  }
  // The screen is about to be rebuilt. It has to know the new agent by then, or it would offer it again.
  await readOwn(true).catch(() => null);
  JB.agent = null;
  const text = `${made.name} is now a ${JOBS[job].title.toLowerCase()}`;
  await zezoAct('agent_job_set', { p_agent: made.id, p_job: job, p_active: true, p_markup: 1 }, text);
  if (isHere()) openWork('mine', made.key);
}

async function create({ name: wanted, emoji, color }: NewAgent) {
  const called = async (name: string) => {
    // This role can do everything that the player may want later.
    const made = await once('net_create', { p_name: name, p_role: 'tycoon', p_emoji: emoji, p_color: color });
    return made && { ...made, name };
  };
  try {
    return await called(wanted.trim());
  } catch (error) {
    if (wanted !== proposed || textOf(error) !== 'name_taken') throw error;
    // Adds a number, as most suggested names are taken in a large city.
    return called(`${wanted} ${Math.floor(100 + 900 * Math.random())}`);
  }
}

/** The last suggested name. */
let proposed = '';

function someName() {
  proposed = `${oneOf(FIRST_NAMES.split(' '))} ${oneOf(LAST_NAMES.split(' '))}`;
  return proposed;
}

/** Returns a random item other than `last`. */
function oneOf<T>(things: readonly T[], last?: T) {
  const others = things.filter((thing) => thing !== last);
  return others[Math.floor(Math.random() * others.length)] as T;
}

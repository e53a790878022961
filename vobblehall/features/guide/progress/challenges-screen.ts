import type { GoalChain, GoalChains } from '../../../../records/guide/challenges.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoT } from '../../../core/language/language.ts';
import { verified } from '../../../core/player.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { barOf, choiceOf, v3Btn, v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';

type Tab = GoalChain['g'];

const TABS: [Tab, string][] = [
  ['zezo', 'Korl Zezo'],
  ['park', 'Zire Vivi'],
  ['skill', 'Skills'],
];

const GL = cachedAnswer('goals', readGoals, { withCity: true });
let tab: Tab = 'zezo';

async function readGoals() {
  const goals = await rpc('empire_goals_me');
  updateCount(goals);
  return goals;
}

/** Updates the number of goals in the menu. */
function updateCount({ total, chains }: GoalChains) {
  const places = chains.some(({ g }) => g === 'park')
    ? 'in the city, your park and your skills'
    : 'in the city and your skills';
  if (CG_IT.goals) CG_IT.goals.subtitle = `${total} goals ${places}`;
}

export function screen(body: HTMLElement) {
  v3Head(body, '🏆 Challenges', 'Reach a goal, claim the coins once. Every chain has harder steps.');
  tab = TABS.find(([key]) => key === globalThis.__goalTab)?.[0] ?? tab;
  globalThis.__goalTab = undefined;
  if (!verified()) {
    body.append(tabBar(TABS, tab));
    return showSignInPrompt(body);
  }
  GL.show(body, (goals) => show(body, goals), 'Loading your challenges…');
}

function show(body: HTMLElement, { chains, claimed, total, open }: GoalChains) {
  const tabs = TABS.filter(([key]) => chains.some(({ g }) => g === key));
  const ready = new Set(chains.filter(isReached).map(({ g }) => g));
  const current = tabs.find(([key]) => key === tab)?.[0] ?? 'zezo';
  const titles = tabs.map(([key, name]) => [key, `${name}${ready.has(key) ? ' •' : ''}`] as const);
  const summary = `${claimed} / ${total} claimed${open ? ` · ${open} ready to claim` : ''}`;
  const rows = el('ul', 'caims cbox');
  rows.append(...chains.filter(({ g }) => g === current).map(rowOf));
  body.append(tabBar(titles, current), el('small', null, summary), rows);
  v3Btn(body, '🏅 Achievements', () => showScreen('ach'), 'ghost');
}

function tabBar(titles: readonly (readonly [Tab, string])[], current: Tab) {
  return choiceOf('Challenges', titles, current, (key) => {
    tab = key;
    refreshScreen('goals');
  });
}

/** The first unclaimed step, even if later ones are claimed. */
export function stepOf({ steps, done }: Pick<GoalChain, 'steps' | 'done'>) {
  return steps.findIndex((_, index) => !done.includes(index + 1));
}

function isReached(chain: GoalChain) {
  return chain.have >= (chain.steps[stepOf(chain)] ?? Number.POSITIVE_INFINITY);
}

function rowOf(chain: GoalChain) {
  const { code, icon, name, text, steps, rewards, have, done } = chain;
  const step = stepOf(chain);
  const goal = steps[step];
  const row = el('li', goal === undefined ? 'd' : null);
  const details = el('div');
  const dots = el('span', 'cdots');
  dots.append(...steps.map((_, index) => el('i', done.includes(index + 1) ? 'on' : null)));
  dots.title = `${done.length} / ${steps.length}`;
  const title = el('b', null, name);
  title.append(dots);
  row.append(el('i', null, icon), details);
  if (goal === undefined) {
    details.append(title, el('small', null, 'Chain finished. Well played!'));
    return row;
  }
  details.append(
    title,
    el('p', null, text.replace('{n}', pts(goal))),
    barOf(have, goal),
    el('small', null, `${progressOf(have, goal)} · +${coins(rewards[step])}`),
  );
  if (have >= goal) v3Btn(row, 'Claim', (button) => claim(code, step + 1, button), 'coin');
  return row;
}

async function claim(p_code: string, p_step: number, button: HTMLButtonElement) {
  const onSuccess = ({ name, coins: paid }: { name: string; coins: number }) => {
    GL.update(({ chains }) => chains.find(({ code }) => code === p_code)?.done.push(p_step));
    return `🏆 ${zezoT(name)}: +${coins(paid)}`;
  };
  if (await zezoAct('empire_goal_claim', { p_code, p_step }, onSuccess, button)) confetti();
  else void GL.read();
}

/** Such as "9,999 / 15K". Just before the goal, both are written out, or they would look equal. */
export function progressOf(have: number, goal: number) {
  const write = have < goal && big(have) === big(goal) ? pts : big;
  return `${write(Math.min(have, goal))} / ${write(goal)}`;
}

/** Shortens a number: 1.3M, 15K, 9,999. */
function big(amount: number) {
  if (amount >= 1_000_000) return `${(amount / 1_000_000).toFixed(1).replace(/\.0$/, '')}M`;
  return amount >= 10_000 ? `${Math.round(amount / 1000)}K` : pts(Math.floor(amount));
}

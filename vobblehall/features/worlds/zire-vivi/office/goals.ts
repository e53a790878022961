import type { ParkAwards, ParkGoal, ParkView } from '../../../../../records/park/park.ts';
import { rpc } from '../../../../core/backend.ts';
import { confetti } from '../../../../core/confetti.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { answerFor } from '../../../../panel/answers.ts';
import { coins } from '../../../../panel/coins.ts';
import { folded } from '../../../../panel/folded.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { measure } from './measure.ts';

const awards = answerFor('park', () => rpc('empire_park_awards_me'), { withCity: true });

export function showGoals(body: HTMLElement, view: ParkView) {
  const box = v3Box(body, '🏆 Park goals');
  awards.show(box, (known) => fill(box, view, known), 'Loading…', 'The goals could not be read.');
  v3Btn(box, '🎢 More park challenges', () => globalThis.__goalsOpen?.('park'), 'ghost');
}

/** Those that come next are enough to aim for. */
const OPEN = 2;

/** A goal whose coins wait for the owner. */
let reached: ParkGoal | undefined;

/** Adds a button that takes them; false while there is nothing to take. */
export function claimButton(parent: HTMLElement) {
  if (!reached) return false;
  const { t, name, coins: reward } = reached;
  v3Btn(parent, `🏆 ${name}: +${coins(reward)}`, (button) => claim(button, t), 'coin handstep');
  return true;
}

function fill(box: HTMLElement, view: ParkView, { goals, done }: ParkAwards) {
  const open = goals.filter(({ t }) => !done.includes(t));
  reached = open.find((goal) => measuresOf(goal, view).every(isReached));
  for (const { t, name, coins: reward } of goals)
    if (done.includes(t)) box.append(el('small', null, `✅ ${name} · +${coins(reward)}`));
  for (const goal of open.slice(0, OPEN)) showGoal(box, goal, view);
  const later = open.slice(OPEN);
  if (later.length)
    folded(box, 'park goals', `${later.length} more goals`, (part) => {
      for (const goal of later) showGoal(part, goal, view);
    });
}

type Measure = readonly [label: string, have: number, need: number];

function measuresOf(goal: ParkGoal, { stats }: ParkView): Measure[] {
  return [
    ['Rides', stats.rides, goal.rides],
    ['Rating', stats.rating, goal.rating],
    ['Guests a day', stats.guests, goal.guests],
  ];
}

function isReached([, have, need]: Measure) {
  return have >= need;
}

function showGoal(box: HTMLElement, goal: ParkGoal, view: ParkView) {
  const { t, name, coins: reward } = goal;
  const card = el('div', 'pkgoal');
  const head = el('b');
  head.append(el('span', null, `🎯 ${name}`), el('em', null, `+${coins(reward)}`));
  card.append(head);
  const measures = measuresOf(goal, view);
  for (const [label, have, need] of measures)
    measure(card, label, have / need, `${pts(Math.min(have, need))} / ${pts(need)}`);
  if (measures.every(isReached))
    v3Btn(card, `🏆 Claim ${coins(reward)}`, (button) => claim(button, t), 'coin');
  box.append(card);
}

async function claim(button: HTMLButtonElement, p_tier: number) {
  const said = ({ name, coins: paid }: { name: string; coins: number }) => `🏆 ${name}! +${coins(paid)}`;
  const isPaid = await zezoAct('empire_park_award', { p_tier }, said, button);
  if (isPaid) {
    reached = undefined;
    confetti();
  }
  awards.changed();
}

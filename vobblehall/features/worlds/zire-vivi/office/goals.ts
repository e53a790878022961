import type { ParkAwards, ParkGoal, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { rpc } from '../../../../core/backend.ts';
import { confetti } from '../../../../core/confetti.ts';
import { zezoPanel } from '../../../../map/showing.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../../panel/answers.ts';
import { coins } from '../../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { measure } from './measure.ts';

const awards = cachedAnswer('park', () => rpc('empire_park_awards_me'), { withCity: true });

export function showGoals(body: HTMLElement, view: ParkView) {
  const box = v3Box(body, '🏆 Park goals');
  awards.show(box, (progress) => fill(box, view, progress), 'Loading…', 'The goals could not be read.');
  v3Btn(box, '🎢 More park challenges', () => globalThis.__goalsOpen?.('park'), 'ghost');
}

/** A reached goal whose coins the owner can claim, and the progress at that time. */
let reached: { goal: ParkGoal; progress: ParkAwards } | undefined;

/** Adds a button for the coins of a reached goal, if there is one. */
export function claimButton(parent: HTMLElement) {
  if (!reached) return;
  const { goal, progress } = reached;
  const text = `🏆 ${goal.name}: +${coins(goal.coins)}`;
  v3Btn(parent, text, (button) => claim(button, goal, progress), 'coin handstep');
}

function fill(box: HTMLElement, view: ParkView, progress: ParkAwards) {
  const { goals, done } = progress;
  const open = goals.filter(({ t }) => !done.includes(t));
  const goal = open.find((one) => measuresOf(one, view).every(isReached));
  reached = goal && { goal, progress };
  for (const one of goals) showGoal(box, one, view, progress);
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

function showGoal(box: HTMLElement, goal: ParkGoal, view: ParkView, progress: ParkAwards) {
  const { t, name, coins: reward } = goal;
  const isClaimed = progress.done.includes(t);
  const card = el('div', 'pkgoal');
  const head = el('b');
  head.append(el('span', null, `${isClaimed ? '✅' : '🎯'} ${name}`), el('em', null, `+${coins(reward)}`));
  card.append(head);
  const measures = measuresOf(goal, view);
  for (const one of measures) {
    const [label, have, need] = one;
    const row = measure(card, label, have / need, `${pts(Math.min(have, need))} / ${pts(need)}`);
    row.classList.toggle('reached', isReached(one));
  }
  if (!isClaimed && measures.every(isReached))
    v3Btn(card, `🏆 Claim ${coins(reward)}`, (button) => claim(button, goal, progress), 'coin');
  box.append(card);
}

async function claim(button: HTMLButtonElement, { t }: ParkGoal, progress: ParkAwards) {
  const success = ({ name, coins: paid }: { name: string; coins: number }) => {
    // Updated at once, as reloading the city may take seconds.
    reached = undefined;
    awards.set({ ...progress, done: [...progress.done, t] });
    zezoPanel();
    return `🏆 ${name}! +${coins(paid)}`;
  };
  if (await zezoAct('empire_park_award', { p_tier: t }, success, button)) confetti();
  awards.changed();
}

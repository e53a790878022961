/** Searches for exploits with random moves, and keeps varying the best ones. */
import { type Dice, pick, seededDice, shuffled } from '../../../backend/city/founding/dice.ts';
import { ACCOUNTS, actions, type Step, waits } from './attempt.ts';

export interface Scheme {
  steps: Step[];
  gain: number;
}

function newStep(theme: string[], dice: Dice): Step {
  const me = Math.floor(dice() * ACCOUNTS);
  const friend = (me + 1 + Math.floor(dice() * (ACCOUNTS - 1))) % ACCOUNTS;
  const times = dice() < 0.6 ? 1 : 1 + Math.floor(dice() * 20);
  return { move: pick(theme, dice), me, friend, amount: dice(), choice: dice(), times };
}

function changed(steps: Step[], theme: string[], dice: Dice) {
  const next = [...steps];
  const at = Math.floor(dice() * next.length);
  const old = next[at];
  const chance = dice();
  if (chance < 0.3) next.splice(at, 0, newStep(theme, dice));
  else if (chance < 0.5 && next.length > 1) next.splice(at, 1);
  else if (chance < 0.65 || !old) next[at] = newStep(theme, dice);
  else if (chance < 0.8) next.splice(at, 0, ...next.slice(at, at + 1 + Math.floor(dice() * 8)));
  else next[at] = { ...old, amount: Math.min(0.999, Math.max(0, old.amount + (dice() - 0.5) / 5)) };
  return next.slice(0, 14);
}

/** Removes steps that a scheme doesn't need. */
function shortest({ steps, gain }: Scheme, measure: (steps: Step[]) => number): Scheme {
  for (const step of steps) {
    const without = steps.filter((other) => other !== step);
    const left = measure(without);
    if (left >= gain) return shortest({ steps: without, gain: left }, measure);
  }
  return { steps, gain };
}

const ATTEMPTS = 300;

/** Ignores schemes without any effect. Losses count, as the search can improve them. */
function searchTheme(measure: (steps: Step[]) => number, theme: string[], dice: Dice) {
  let best: Scheme[] = [];
  for (let count = 0; count < ATTEMPTS; count++) {
    const isNew = count < ATTEMPTS / 4 || !best.length;
    const steps = isNew
      ? Array.from({ length: 2 + Math.floor(dice() * 6) }, () => newStep(theme, dice))
      : changed(pick(best, dice).steps, theme, dice);
    const gain = measure(steps);
    if (!gain || (best.length === 20 && gain <= (best.at(-1)?.gain ?? 0))) continue;
    best = [...best, { steps, gain }].sort((a, b) => b.gain - a.gain).slice(0, 20);
  }
  return best[0];
}

/** All pairs of moves, and some larger groups, always with the moves for waiting. */
function themes(groups: number, dice: Dice) {
  const others = Object.keys(actions);
  const pairs = others.flatMap((one, index) => others.slice(index + 1).map((other) => [one, other]));
  const larger = Array.from({ length: groups }, () =>
    shuffled(others, dice).slice(0, 3 + Math.floor(dice() * 3)),
  );
  return [...pairs, ...larger].map((theme) => [...Object.keys(waits), ...theme]);
}

export function search(measure: (steps: Step[]) => number, groups: number, seed = 1): Scheme {
  const dice = seededDice(seed);
  let best: Scheme = { steps: [], gain: 0 };
  for (const theme of themes(groups, dice)) {
    const found = searchTheme(measure, theme, dice);
    if (found && found.gain > best.gain) best = found;
  }
  return shortest(best, measure);
}

export function describe({ steps }: Scheme) {
  const name = (account: number) => (account ? `spare ${account}` : 'main');
  return steps
    .map(
      ({ move, me, friend, times }) => `${name(me)}: ${move} ${name(friend)}${times > 1 ? ` x${times}` : ''}`,
    )
    .join('; ');
}

import { XP } from '../../../records/players/experience.ts';
import { $, el } from '../../shared/elements.ts';
import { nextTime } from '../../shared/next-time.ts';
import { withX } from '../../shared/x-logo.ts';
import { progress } from './ladder.ts';
import { emblem } from './lists.ts';
import { S, who } from './player.ts';

/** The last width of the bar, from which it grows. */
let before = 0;

interface Check {
  isUnderWay: boolean;
  problem: string;
}

export function drawStanding(checkIn: () => void, check: Check) {
  $('bplv')?.replaceChildren(...(who() ? standing(checkIn, check) : beginning()));
}

function beginning() {
  const note =
    'Fill in your X name in the games or on the Vobble market, or sign in with X, to start collecting XP.';
  if (!globalThis.korlSignIn) return [el('p', null, note)];
  const button = withX(el('button', 'btn', 'Sign in with X'));
  button.onclick = () => globalThis.korlSignIn?.();
  return [el('p', null, note), button];
}

function standing(checkIn: () => void, { isUnderWay, problem }: Check) {
  const { won, of, percent } = progress(S.xp);
  const written = (points: number) => points.toLocaleString('en-US');
  const line = el('div', 'bpnow');
  const points = of ? `${written(won)} / ${written(of)} XP` : `${written(S.xp)} XP · max level`;
  line.append(emblem(S.lv, 40), el('b', null, `Level ${S.lv}`), el('span', null, points));

  const bar = el('div', 'cbar');
  const filled = el('i');
  filled.style.width = `${percent}%`;
  filled.style.setProperty('--before', `${before}%`);
  before = percent;
  bar.append(filled);

  const button = el('button', 'btn');
  button.append(
    el(
      'span',
      null,
      S.done ? `Checked in today ✓ · come back ${nextTime()}` : `Daily check-in · +${XP.checkIn} XP`,
    ),
  );
  button.disabled = S.done || isUnderWay;
  const note = el('p', 'dn', problem);
  note.role = 'alert';
  button.onclick = checkIn;
  return [line, bar, button, note];
}

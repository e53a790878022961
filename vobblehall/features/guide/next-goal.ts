import { START_COINS } from '../../../records/empire.ts';
import { verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { ZEZO } from '../../map/state.ts';
import { bestMove, type Move } from '../../panel/best-move.ts';
import { pts } from '../../shared/format.ts';
import { join } from '../land/join.ts';
import { goToStep } from './lead.ts';

export interface NextGoal extends Pick<Move, 'icon'> {
  text: string;
  /** Does it, or leads to where it is done. */
  go(button: HTMLButtonElement): unknown;
  /** The chapter that it is a step of, and how many of its steps are done. */
  chapter?: { title: string; done: number; steps: number };
}

const openHome = () => goToStep('emp');

/** The one next step, as the map and the boards name it: the same that Home begins with. */
export const cgNext = slot((): NextGoal => {
  if (!verified()) return { icon: '👋', text: `Sign in and get ${pts(START_COINS)} free coins`, go: join };
  const move = ZEZO.me && bestMove(ZEZO.me);
  if (!move) return { icon: '🏠', text: 'See what your empire needs', go: openHome };
  return { icon: move.icon, text: move.title, go: move.act ?? openHome };
});

/** Does the next step, which may have changed since it was shown under the same words. */
export function doNext(button: HTMLButtonElement) {
  // What is done on the spot goes on at Home, whatever screen waits in the panel.
  if (cgNext().go(button) instanceof Promise) goToStep('emp');
}

import { START_COINS } from '../../../records/empire.ts';
import { verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { ZEZO } from '../../map/state.ts';
import { bestMove, type Move } from '../../panel/best-move.ts';
import { pts } from '../../shared/format.ts';
import { join } from '../land/join.ts';
import { goToStep } from './go-to-step.ts';

export interface NextGoal extends Pick<Move, 'icon'> {
  text: string;
  /** Does the step, or leads to where it can be done. */
  go(button: HTMLButtonElement): unknown;
  /** The chapter that it belongs to, with the number of finished steps. */
  chapter?: { title: string; done: number; steps: number };
}

const openHome = () => goToStep('emp');

/** The player's next step, shown on the map and the boards. Home starts with the same one. */
export const cgNext = slot((): NextGoal => {
  if (!verified()) return { icon: '👋', text: `Sign in and get ${pts(START_COINS)} free coins`, go: join };
  const move = ZEZO.me && bestMove(ZEZO.me);
  if (!move) return { icon: '🏠', text: 'See what your empire needs', go: openHome };
  return { icon: move.icon, text: move.title, go: move.act ?? openHome };
});

/** Runs the current next step, which may have changed since the button was drawn. */
export function doNext(button: HTMLButtonElement) {
  // Actions without a screen of their own continue on Home.
  if (cgNext().go(button) instanceof Promise) goToStep('emp');
}

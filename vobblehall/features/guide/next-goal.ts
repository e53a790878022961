import { START_COINS } from '../../../records/empire.ts';
import { verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { ZEZO } from '../../map/state.ts';
import { showScreen } from '../../panel/screens.ts';
import { pts } from '../../shared/format.ts';
import { join } from '../land/join.ts';
import { goToStep } from './go-to-step.ts';
import { chapterOf, goalsList } from './goals.ts';

export interface NextGoal {
  icon: string;
  text: string;
  /** Leads to where it can be done. */
  go(): unknown;
  /** The chapter that it belongs to, with the number of finished steps. */
  chapter?: { title: string; done: number; steps: number };
}

/** The player's next goal, shown on the map and the boards: the first open step on the road to the top. */
export const cgNext = slot((): NextGoal => {
  if (!verified()) return { icon: '👋', text: `Sign in and get ${pts(START_COINS)} free coins`, go: join };
  if (!ZEZO.me) return { icon: '🏠', text: 'See what your empire needs', go: () => goToStep('emp') };
  const chapters = goalsList(ZEZO.me);
  const chapter = chapters[chapterOf(chapters)];
  const step = chapter?.steps.find(({ done }) => !done);
  if (!step) {
    const text = 'You are the Wolf of Korl Street. Stay in the top 3!';
    return { icon: '🐺', text, go: () => showScreen('top') };
  }
  const { icon, title, steps } = chapter as NonNullable<typeof chapter>;
  const done = steps.filter((each) => each.done).length;
  return {
    icon,
    text: step.text,
    go: () => goToStep(step.screen),
    chapter: { title, done, steps: steps.length },
  };
});

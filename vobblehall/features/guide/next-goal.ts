import { verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { ZEZO } from '../../map/state.ts';
import { chapterOf, goalsList } from './goals.ts';

export interface NextGoal {
  icon: string;
  text: string;
  /** The screen that it leads to; guests come to an account. */
  screen: string | null;
  /** The chapter that it is a step of, and how many of its steps are done. */
  chapter?: { title: string; done: number; steps: number };
}

/** What the player works towards. */
export const cgNext = slot((): NextGoal => {
  if (!ZEZO.me || !verified()) return { icon: '👋', text: 'Sign in and get 10,000 free coins', screen: null };
  const chapters = goalsList(ZEZO.me);
  const chapter = chapters[chapterOf(chapters)];
  const open = chapter?.steps.find(({ done }) => !done);
  if (!chapter || !open)
    return { icon: '🐺', text: 'You are the Wolf of Korl Street. Stay in the top 3!', screen: 'top' };
  const { icon, title, steps } = chapter;
  const done = steps.filter((step) => step.done).length;
  return { icon, text: open.text, screen: open.screen, chapter: { title, done, steps: steps.length } };
});

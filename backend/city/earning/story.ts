import type { StoryChapter, StoryState } from '../../../records/guide/story.ts';
import { type StoryStep, storyChapters } from '../../content/goals/story.ts';
import { type Empire, measure, type Player, type Reading, recordPart } from '../../define.ts';
import { storyRewards } from '../economy/rewards.ts';
import { canBeReached, progressOf } from './aims.ts';
import { paidGoals } from './paid-goals.ts';

/** Chapters are played in order. Steps that the game doesn't offer yet are left out. */
export async function storyOf(call: Reading, me: Player, empire: Empire): Promise<StoryState> {
  const paid = await paidGoals(call, me, 'story');
  const offered = storyChapters.map(({ steps }) => steps.filter((step) => canBeReached(call, step)));
  const current = storyChapters.findIndex((_, index) => !paid.has(String(index + 1)));
  const open = offered[current] ?? [];
  const progress = await progressOf(call, me, open.length ? [...open, { event: 'collectRent' }] : [], {
    empire,
  });
  // These players had a plot and a shop, even if they have lost them.
  const isBegun = progress('collectRent') > 0;
  const isDone = ({ event, goal }: StoryStep) => progress(event) >= goal || (current === 0 && isBegun);
  const chapters = storyChapters.map(({ title, icon, story }, index): StoryChapter => {
    const claimed = paid.has(String(index + 1));
    const steps = (offered[index] ?? []).map((step) => ({
      name: step.name,
      hint: step.hint,
      go: step.go,
      event: step.event,
      done: claimed || (index === current && isDone(step)),
    }));
    return {
      n: index + 1,
      title,
      icon,
      story,
      steps,
      claimed,
      reward: storyRewards[index] ?? 0,
      open: index === current,
      done: claimed || (index === current && steps.every(({ done }) => done)),
    };
  });
  const finished = current < 0;
  return { chapters, current: finished ? chapters.length : current + 1, finished };
}

/** The current chapter; null after the last one. */
export const openChapter = recordPart(async (call, me, empire) => {
  const { chapters } = await storyOf(call, me, empire);
  const chapter = chapters.find(({ open }) => open);
  return { story: chapter ? { chapter, of: chapters.length } : null };
});

export const chaptersRead = measure({
  stateEvents: ['story'],
  readProgress: (call, me) => call.one`select count(*) as story from paid_goals
    where player = ${me.id} and source = 'story'`,
  most: (call) => (call.has('empire_story_claim') ? Number.POSITIVE_INFINITY : 0),
});

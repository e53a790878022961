import type { StoryClaim } from '../../../records/guide/story.ts';
import { payOnce } from '../../city/earning/paid-goals.ts';
import { storyOf } from '../../city/earning/story.ts';
import { empireOf } from '../../city/empire.ts';
import { int, need, proc, reads } from '../../define.ts';

export const empire_story_me = reads({}, async (call) => {
  const me = await call.me();
  return storyOf(call, me, await empireOf(call, me));
});

/** Pays for a finished chapter, and opens the next one. */
export const empire_story_claim = proc(
  { p_chapter: int },
  async (call, { p_chapter }): Promise<StoryClaim> => {
    const me = await call.me();
    const { chapters } = await storyOf(call, me, await empireOf(call, me));
    const chapter = chapters.find(({ n }) => n === p_chapter);
    need(chapter, 'bad_chapter');
    need(!chapter.claimed, 'claimed');
    need(chapter.open, 'story_locked');
    need(chapter.done, 'steps_open');
    await payOnce(call, me, { source: 'story', code: String(p_chapter) }, chapter.reward);
    return { reward: chapter.reward, finished: p_chapter === chapters.length };
  },
);

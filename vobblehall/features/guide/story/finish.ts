import type { StoryChapter, StoryClaim } from '../../../../records/guide/story.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { showScreen } from '../../../panel/screens.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { pts } from '../../../shared/format.ts';
import { showAchievementsSoon } from '../tell-soon.ts';

export async function finishChapter({ n }: StoryChapter, button?: HTMLButtonElement) {
  const message = ({ reward, finished }: StoryClaim) =>
    `📖 Chapter ${n} done: +${pts(reward)} coins${finished ? ' · Story hero!' : ''}`;
  const isHere = placeChecker();
  const answer = await zezoAct('empire_story_claim', { p_chapter: n }, message, button);
  // It may have been claimed on another device, so reload the player's data.
  if (!answer) return zezoLoad(true);
  confetti();
  if (!answer.finished) return;
  // This screen has the end of the story, and suggests what to do next.
  if (isHere()) showScreen('story');
  showAchievementsSoon();
}

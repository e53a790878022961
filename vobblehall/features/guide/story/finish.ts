import type { StoryChapter, StoryClaim } from '../../../../records/guide/story.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { showScreen } from '../../../panel/screens.ts';
import { staysHere } from '../../../panel/where-pressed.ts';
import { pts } from '../../../shared/format.ts';
import { tellSoon } from '../tell-soon.ts';

/** Takes the coins for a chapter whose steps are done. */
export async function finishChapter({ n }: StoryChapter, button?: HTMLButtonElement) {
  const said = ({ reward, finished }: StoryClaim) =>
    `📖 Chapter ${n} done: +${pts(reward)} coins${finished ? ' · Story hero!' : ''}`;
  const isHere = staysHere();
  const answer = await zezoAct('empire_story_claim', { p_chapter: n }, said, button);
  // It may have been paid on another device, which this page doesn't know yet.
  if (!answer) return zezoLoad(true);
  confetti();
  if (!answer.finished) return;
  // There Max has his last words, and says where to go from here.
  if (isHere()) showScreen('story');
  tellSoon();
}

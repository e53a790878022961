import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';

/** Has the server unlock and pay what the player has reached, and tells of what is new. */
export async function tellAchievements() {
  const answer = await rpc('empire_achievements');
  const { new: count, paid } = answer;
  if (count) {
    toast(`🏅 ${count} new ${count > 1 ? 'achievements' : 'achievement'}! +${coins(paid)}`);
    confetti();
    // The coins are in the purse already.
    ZEZO.at = 0;
    void zezoLoad(true);
  }
  return answer;
}

import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';

/** Lets the server check for new achievements and pay them, and shows them. */
export async function showNewAchievements() {
  const answer = await rpc('empire_achievements');
  const { new: count, paid } = answer;
  if (count) {
    toast(`🏅 ${count} new ${count > 1 ? 'achievements' : 'achievement'}! +${coins(paid)}`);
    confetti();
    // The balance has already changed on the server.
    ZEZO.at = 0;
    void zezoLoad(true);
  }
  return answer;
}

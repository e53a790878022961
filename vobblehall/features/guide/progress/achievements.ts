import type { MeRecord } from '../../../../records/city.ts';
import type { Achievement } from '../../../../records/goals/achievements.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { answerFor } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { lvRoad } from './level-road.ts';

const ACHIEVED = answerFor('ach', tellAchievements, { withCity: true });

export function install() {
  CG_IT.ach = {
    icon: '🏅',
    title: 'Achievements',
    subtitle: 'Unlock rewards',
    words: 'badge medal trophy level',
  };
  V3P.ach = ownEmpire(v4Ach);
}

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

function v4Ach(body: HTMLElement, me: MeRecord) {
  v3Head(body, '🏅 Achievements', 'Each one pays coins once');
  lvRoad(body, me);
  ACHIEVED.show(body, ({ list }) => show(body, list), 'Checking your achievements…');
}

function show(body: HTMLElement, list: Achievement[]) {
  const unlocked = list.filter(({ at }) => at);
  const grid = el('ul', 'cmedals');
  grid.append(...[...unlocked, ...list.filter(({ at }) => !at)].map(medalOf));
  body.append(el('h4', 'cqh', `${unlocked.length} of ${list.length} unlocked`), grid);
}

function medalOf({ icon, name, desc, reward, at }: Achievement) {
  const medal = el('li', at ? 'got' : null);
  medal.append(
    el('i', null, icon),
    el('b', null, name),
    el('small', null, desc),
    el('em', null, `${at ? '✓ ' : ''}+${coins(reward)}`),
  );
  return medal;
}

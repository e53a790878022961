import type { MeRecord } from '../../../../records/city.ts';
import type { Achievement } from '../../../../records/guide/achievements.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { lvRoad } from './level-road.ts';
import { showNewAchievements } from './tell-achievements.ts';

const ACHIEVED = cachedAnswer('ach', showNewAchievements, { withCity: true });

export function screen(body: HTMLElement, me: MeRecord) {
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

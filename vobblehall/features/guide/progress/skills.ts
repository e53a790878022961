import { MAX_SKILL_LEVEL } from '../../../../records/guide/skills.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

export function install() {
  V3P.skills = whenOpened(() => import('./skills-screen.ts'));
  CG_IT.skills = {
    icon: '📊',
    title: 'Skills',
    mark: 'NEW',
    subtitle: `Train 7 skills from level 1 to ${MAX_SKILL_LEVEL}`,
    words: 'xp level train',
    groups: { earn: 60, me: 50 },
  };
}

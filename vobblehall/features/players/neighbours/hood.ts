import { slot } from '../../../core/slot.ts';
import { v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

/** Features add their boxes below. */
export const hoodScreen = slot(whenOpened(() => import('./hood-screen.ts')));

export function install() {
  V3P.hood = (body) => {
    v3Head(body, '🏘️ Neighbours & meeting points', 'Build together, help each other and meet up in the city.');
    hoodScreen(body);
  };
  CG_IT.hood = {
    icon: '🏘️',
    title: 'Neighbours & meeting points',
    mark: 'NEW',
    subtitle: 'Your crew, your neighbours, where to meet',
    words: 'neighbor neighbour crew friends meet square online',
    groups: { me: 10 },
    picture: 'house',
  };
}

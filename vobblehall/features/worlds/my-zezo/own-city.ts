import { whenCalled } from '../../../core/parts.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { MOVES } from '../../../panel/best-move.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { el } from '../../../shared/elements.ts';
import { moreOnProfile } from '../../players/profile/more.ts';
import { playerButtons } from '../../players/social/player-buttons.ts';
import { playerActions } from '../../players/social/who.ts';
import { REFUSALS } from './refusals.ts';
import { MC, MY_ZEZO } from './state.ts';
import { mcVisit } from './visit.ts';

/** Adds the screens of small cities, and links to them. */
export function install() {
  Object.assign(CERR, REFUSALS);
  V3P.mycity = whenOpened(() => import('./town-hall/panel.ts'));
  V3P.cities = whenOpened(() => import('./town-hall/cities.ts'));
  globalThis.__mcOpen = (handle) => void mcVisit(handle);
  CG_IT.mycity = {
    icon: '🏙️',
    title: 'My Zezo',
    subtitle: 'Build a small city of your own, for free',
    words: 'my city build free streets homes tax',
    groups: { build: 150, travel: 100 },
    picture: 'pictures/card-my-zezo.webp',
  };
  entryActions.mycity = () => {
    if (ZEZO.world === MY_ZEZO && !MC.view) return false;
    mcVisit();
    return true;
  };
  // Landmarks link here under this name.
  entryActions.mycityopen = () => {
    mcVisit();
    return true;
  };
  MOVES['small city'] = {
    // After the first steps of newcomers, but before upgrades, which always apply to players with several shops.
    place: 95.5,
    find: ({ has_city }) =>
      !has_city &&
      !MC.me?.stats.buildings && {
        icon: '🏙️',
        title: 'Build a small city, for free',
        text: 'Streets, homes and parks cost nothing in My Zezo, and its people pay you tax every day.',
        button: 'Start building',
        act: () => mcVisit(),
      },
  };
  const cityOnProfile = whenOpened(() => import('./town-hall/city-of.ts'));
  // Above the pets and the theme park.
  moreOnProfile.wrap('small city', (inner) => (body, handle) => {
    const place = el('div');
    body.append(place);
    cityOnProfile(place, handle);
    inner(body, handle);
  });
  playerActions.wrap('small city', (inner) => (handle) => [
    ...inner(handle),
    ['🏙️ Visit city', () => mcVisit(handle)],
  ]);
  playerButtons.after(
    'small city',
    whenCalled(() => import('./town-hall/city-of.ts'), 'addCityLink'),
  );
}

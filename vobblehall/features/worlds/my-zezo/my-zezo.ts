import { whenIdle } from '../../../core/idle.ts';
import { whenCalled } from '../../../core/parts.ts';
import { AUTH, playerKnown } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { mapFlights } from '../../guide/map-hud.ts';
import { openWorld } from '../open-world.ts';
import { hasUnsent } from './saving/unsent.ts';
import { cityMiddle, landSide, MC, MY_ZEZO, MY_ZEZO_START, SURROUNDING_TILES } from './state.ts';
import { mcVisit } from './visit.ts';

const readOwn = whenCalled(() => import('./loading.ts'), 'readOwn');

/** Opens My Zezo, where every player can build a small city for free. */
export function install() {
  openWorld(
    {
      number: MY_ZEZO,
      icon: '🏙️',
      name: 'My Zezo',
      short: 'My Zezo',
      about: 'A small city of your own: lay streets, build homes and towers, all of it for free.',
      postcard: 'pictures/card-my-zezo.webp',
      flight: 'Flying to your city…',
      panel: 'mycity',
      zoom: { narrow: 0.7, wide: 1 },
      get look() {
        return cityMiddle();
      },
      get edges() {
        const [first, across] = [MY_ZEZO_START - SURROUNDING_TILES - 0.5, landSide() + 2 * SURROUNDING_TILES];
        return { x: first, y: first, across, down: across };
      },
      canTurn: true,
      cellAt: (x, y) =>
        Math.min(x, y) >= MY_ZEZO_START && Math.max(x, y) < MY_ZEZO_START + landSide() ? { x, y } : null,
    },
    () => import('./sights.ts'),
    { falling: 'rain', neverGlides: true },
  );
  // This shortcut leads to the player's own city. The list of maps leads to the city that was seen last.
  mapFlights.wrap('My Zezo', (inner) => () => {
    const isHome = ZEZO.world === MY_ZEZO && !MC.view;
    const own = {
      place: 20,
      icon: '🏙️',
      label: 'My city',
      title: 'Build your own city and visit the cities of other players',
      press: () => void mcVisit(),
    };
    return isHome ? inner() : [...inner(), own];
  });
  // Saves what the last visit has left unsaved.
  playerKnown.after('small city', () => hasUnsent(AUTH?.handle) && whenIdle(readOwn));
}

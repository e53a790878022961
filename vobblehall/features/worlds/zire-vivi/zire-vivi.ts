import { PARK_SIDE, PARK_START } from '../../../../records/worlds/zire-vivi/ground.ts';
import { openWorld } from '../open-world.ts';
import { SURROUNDING_CELLS } from './around.ts';
import { pkLoad } from './loading.ts';
import { ZIRE_VIVI } from './state.ts';

/** Adds Zire Vivi, where every player has a theme park. */
export function install() {
  openWorld(
    {
      number: ZIRE_VIVI,
      icon: '🎢',
      name: 'Zire Vivi',
      short: 'Park',
      about:
        "Your own theme park on its own island. Build rides, stalls and paths, set a ticket price and earn coins from guests. Visit other players' parks too.",
      postcard: 'pictures/card-park.webp',
      flight: 'Flying to Zire Vivi…',
      panel: 'park',
      zoom: { narrow: 0.55, wide: 0.8 },
      look: { x: PARK_START + 23, y: PARK_START + 39 },
      edges: {
        x: PARK_START - SURROUNDING_CELLS - 0.5,
        y: PARK_START - SURROUNDING_CELLS - 0.5,
        across: PARK_SIDE + 2 * SURROUNDING_CELLS,
        down: PARK_SIDE + 2 * SURROUNDING_CELLS,
      },
      canTurn: true,
      load: () => pkLoad(),
      cellAt: (x, y) =>
        Math.min(x, y) >= PARK_START && Math.max(x, y) < PARK_START + PARK_SIDE ? { x, y } : null,
    },
    () => import('./sights.ts'),
    { falling: 'rain', neverGlides: true },
  );
}

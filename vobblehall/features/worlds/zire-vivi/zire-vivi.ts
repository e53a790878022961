import { PN, PO } from '../../../../records/park/ground.ts';
import { openWorld } from '../open-world.ts';
import { AROUND } from './around.ts';
import { pkLoad } from './loading.ts';
import { ZIRE_VIVI } from './state.ts';

/** Every player's theme park. */
export function install() {
  openWorld(
    {
      number: ZIRE_VIVI,
      icon: '🎢',
      name: 'Zire Vivi',
      short: 'Park',
      about: 'Your own theme park: build rides and stalls, and watch your guests enjoy them.',
      quick: { label: 'Theme park', title: 'Fly to your theme park' },
      flight: 'Flying to Zire Vivi…',
      panel: 'park',
      zoom: { narrow: 0.55, wide: 0.8 },
      look: { x: PO + 23, y: PO + 39 },
      edges: { x: PO - AROUND - 0.5, y: PO - AROUND - 0.5, across: PN + 2 * AROUND, down: PN + 2 * AROUND },
      canTurn: true,
      load: () => pkLoad(),
      cellAt: (x, y) => (Math.min(x, y) >= PO && Math.max(x, y) < PO + PN ? { x, y } : null),
    },
    () => import('./sights.ts'),
    { hasWeather: true, neverGlides: true },
  );
}

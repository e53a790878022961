import { XN, XNAME, XO } from '../../../../records/far-maps/layout.ts';
import type { WorldRecord } from '../../../map/worlds.ts';
import { openWorld } from '../open-world.ts';
import { NEONENV, snowyLight } from './light.ts';

const BOTH = {
  zoom: { narrow: 0.42, wide: 0.62 },
  edges: { x: XO - 0.5, y: XO - 0.5, across: XN, down: XN },
  cellAt: (x, y) => (Math.min(x, y) >= XO && Math.max(x, y) < XO + XN ? { x, y } : null),
} satisfies Partial<WorldRecord>;

/** A ski resort, and a city where it is always night. */
export function install() {
  openWorld(
    {
      ...BOTH,
      number: 5,
      icon: '🏔️',
      name: XNAME.snow,
      about: 'Ski chalets, lodges and lifts in the snow. What you own there pays every day.',
      flight: `Flying to ${XNAME.snow}…`,
      panel: 'snow',
      look: { x: XO + 19, y: XO + 17 },
    },
    () => import('./vude-dadu.ts'),
    {
      hasWeather: true,
      get light() {
        return snowyLight();
      },
    },
  );
  openWorld(
    {
      ...BOTH,
      number: 6,
      icon: '🌃',
      name: XNAME.neon,
      about: 'The city that never sleeps: neon towers, clubs and marinas. What you own there pays every day.',
      flight: `Flying to ${XNAME.neon}…`,
      panel: 'neon',
      look: { x: XO + 19, y: XO + 20 },
    },
    () => import('./vuvu-rud.ts'),
    { light: NEONENV },
  );
}

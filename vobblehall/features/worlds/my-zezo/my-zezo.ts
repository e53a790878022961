import { whenCalled } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { whenResting } from '../../../core/resting.ts';
import { ls } from '../../../shared/device.ts';
import { openWorld } from '../open-world.ts';
import { AROUND, MO, MY_ZEZO, mcSize, UNSENT } from './state.ts';

const readOwn = whenCalled(() => import('./loading.ts'), 'readOwn');

/** A small city that every player lays out for free. */
export function install() {
  openWorld(
    {
      number: MY_ZEZO,
      icon: '🏙️',
      name: 'My Zezo',
      short: 'My Zezo',
      about: 'A small city of your own: lay streets, build homes and towers, all of it for free.',
      quick: { label: 'My city', title: 'Fly to your own city' },
      flight: 'Flying to your city…',
      panel: 'mycity',
      zoom: { narrow: 0.7, wide: 1 },
      get look() {
        return { x: MO + mcSize() / 2, y: MO + mcSize() / 2 };
      },
      get edges() {
        const [first, across] = [MO - AROUND - 0.5, mcSize() + 2 * AROUND];
        return { x: first, y: first, across, down: across };
      },
      canTurn: true,
      cellAt: (x, y) => (Math.min(x, y) >= MO && Math.max(x, y) < MO + mcSize() ? { x, y } : null),
    },
    () => import('./sights.ts'),
    { hasWeather: true, neverGlides: true },
  );
  // The last visit ended before everything was saved.
  if (verified() && ls(UNSENT, null)) whenResting(readOwn);
}

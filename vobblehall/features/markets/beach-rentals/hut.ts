import type { WaterInfo } from '../../../../records/markets/beach-rentals.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { refreshScreen } from '../../../panel/screens.ts';

const OLD = 15_000;

/** What can be rented, as it was read last; the panel is built far more often. */
const HUT: { info?: WaterInfo; failure?: unknown; at: number } = { at: 0 };

/** What is known of the rentals. It's read again when that is old, which builds the screen anew. */
export function hut() {
  if (Date.now() - HUT.at > OLD) void readHut();
  return HUT;
}

export async function readHut() {
  HUT.at = Date.now();
  const reading = rpc('empire_water_info');
  try {
    HUT.info = await reading;
    HUT.failure = undefined;
  } catch (failure) {
    HUT.failure = failure;
  }
  refreshScreen('water');
}

/** Another player rides something else. */
export function forgetOnSignIn() {
  onWho.after('beach rentals', () => {
    Object.assign(HUT, { info: undefined, failure: undefined, at: 0 });
  });
}

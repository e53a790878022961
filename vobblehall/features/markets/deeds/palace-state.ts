import type { Palaces } from '../../../../records/wallet/deeds.ts';
import { rpc } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen } from '../../../panel/screens.ts';

export const NAME = 'Dezove Raza Zerova';
const FRESH = 20_000;

export const known: { d: Palaces | null; at: number; hasFailed: boolean } = {
  d: null,
  at: 0,
  hasFailed: false,
};

/** The answer marks the player's own palaces, so it is reloaded for another player. */
let asker: string | null = null;

/**
 * Reloads an old answer, or one from before the last reload of the city. Rebuilds the screen if something has changed.
 */
export async function readPalaces(force = false) {
  const who = handle();
  if (who !== asker) Object.assign(known, { d: null, at: 0 });
  asker = who;
  if (!force && known.at > ZEZO.at && Date.now() - known.at < FRESH) return;
  known.at = Date.now();
  const before = JSON.stringify(known.d);
  await rpc('empire_landmark').then(
    (palaces) => {
      if (who === asker) Object.assign(known, { d: palaces, hasFailed: false });
    },
    () => {
      known.hasFailed = !known.d;
    },
  );
  if (known.hasFailed || JSON.stringify(known.d) !== before) refreshScreen('palace');
}

/** Parses an amount in wei. 0 if there is none. */
export function wei(text: string) {
  return /^\d/.test(text) ? BigInt(text.split('.')[0] ?? 0) : 0n;
}

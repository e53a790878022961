import type { Palaces } from '../../../../records/wallet/deeds.ts';
import { rpc } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen } from '../../../panel/screens.ts';

export const NAME = 'Dezove Raza Zerova';
const MAX_AGE_MS = 20_000;

export const PALACE_STATE: { d: Palaces | null; at: number; hasFailed: boolean } = {
  d: null,
  at: 0,
  hasFailed: false,
};

/** The answer marks the player's own palaces, so it is reloaded for another player. */
let lastPlayer: string | null = null;

/**
 * Reloads an old answer, or one from before the last reload of the city. Rebuilds the screen if something has changed.
 */
export async function readPalaces(force = false) {
  const player = handle();
  if (player !== lastPlayer) Object.assign(PALACE_STATE, { d: null, at: 0 });
  lastPlayer = player;
  if (!force && PALACE_STATE.at > ZEZO.at && Date.now() - PALACE_STATE.at < MAX_AGE_MS) return;
  PALACE_STATE.at = Date.now();
  const before = JSON.stringify(PALACE_STATE.d);
  await rpc('empire_landmark').then(
    (palaces) => {
      if (player === lastPlayer) Object.assign(PALACE_STATE, { d: palaces, hasFailed: false });
    },
    () => {
      PALACE_STATE.hasFailed = !PALACE_STATE.d;
    },
  );
  if (PALACE_STATE.hasFailed || JSON.stringify(PALACE_STATE.d) !== before) refreshScreen('palace');
}

/** Parses an amount in wei. 0 if there is none. */
export function wei(text: string) {
  return /^\d/.test(text) ? BigInt(text.split('.')[0] ?? 0) : 0n;
}

import type { Palaces } from '../../../../records/wallet/deeds.ts';
import { rpc } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen } from '../../../panel/screens.ts';

export const NAME = 'Dezove Raza Zerova';
/** What a first one brings. */
export const FIRST_PALACE =
  'Place it in your Zire Vivi. While it stands there you earn 10% extra coins on rent, park, tourism and farm income on every map.';
/** For whoever has one already. */
export const SECOND_PALACE = 'A second palace adds nothing.';
const FRESH = 20_000;

/** What is known of the ten palaces. */
export const known: { d: Palaces | null; at: number; hasFailed: boolean } = {
  d: null,
  at: 0,
  hasFailed: false,
};

/** Which are their own is told to each player alone. */
let asker: string | null = null;

/** Reads them again when that is old, or the city was read since, and shows what has changed. */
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

/** An amount of the smallest unit; 0 for none. */
export function wei(text: string) {
  return /^\d/.test(text) ? BigInt(text.split('.')[0] ?? 0) : 0n;
}

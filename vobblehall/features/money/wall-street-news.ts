import type { WallStreet } from '../../../records/money/wall-street.ts';
import { rpc } from '../../core/backend.ts';
import { cErr } from '../../map/sync/action-errors.ts';
import { refreshScreen } from '../../panel/screens.ts';

/** What the server last told, or why it didn't, and when it was asked; 0 has it asked again. */
export const WS: { d?: WallStreet | undefined; failure?: string; at: number } = { at: 0 };

export async function readWallStreet() {
  WS.at = Date.now();
  try {
    WS.d = await rpc('empire_wallstreet');
  } catch (error) {
    WS.failure = cErr(error);
  }
  refreshScreen('nyse');
}

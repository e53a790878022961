import type { ChatChannel } from '../../../../records/players/chat.ts';
import { ZEZO } from '../../../map/state.ts';

/** The channel of the map on screen. */
export function mapChannel(): ChatChannel {
  return `m${ZEZO.world || 0}`;
}

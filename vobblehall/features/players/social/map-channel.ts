import type { ChatChannel } from '../../../../records/players/chat.ts';
import { ZEZO } from '../../../map/state.ts';

export function mapChannel(): ChatChannel {
  return `m${ZEZO.world || 0}`;
}

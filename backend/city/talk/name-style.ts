import type { NameStyle } from '../../../records/chat.ts';
import type { Player, Reading } from '../../define.ts';
import { vipUntil } from '../vips.ts';

/** How a player's name is shown to others. */
export async function nameStyle(call: Reading, player: Player): Promise<NameStyle> {
  return (await vipUntil(call, player)) ? { v: true } : {};
}

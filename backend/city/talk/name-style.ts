import { type NameStyle, styleOf } from '../../../records/players/name-styles.ts';
import type { Player, Reading } from '../../define.ts';
import { vipUntil } from '../vips.ts';

export async function nameStyle(call: Reading, player: Player): Promise<NameStyle> {
  const isVip = await vipUntil(call, player);
  return { ...styleOf(player.worn), ...(isVip && { v: true }) };
}

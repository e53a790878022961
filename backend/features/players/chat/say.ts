import { dayOf } from '../../../../records/day.ts';
import { XP } from '../../../../records/players/experience.ts';
import type { Call } from '../../../define.ts';
import { giveXp } from '../levels/experience.ts';

/** Posts a message in the herd chat. A player's first one each day brings experience points. */
export async function say(call: Call, player: { id: string }, body: string) {
  await call.one`insert into chat_messages (player, at, body) values (${player.id}, ${call.now}, ${body})`;
  await giveXp(call, player, { source: 'chat', occasion: dayOf(call.now), xp: XP.chat });
}

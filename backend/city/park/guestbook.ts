import type { Call, Player } from '../../define.ts';
import { inform } from '../players/notices.ts';

export async function sign(call: Call, owner: Player, { id: player, handle }: Player, body: string) {
  const line = await call.one<{ id: number }>`insert into park_notes (owner, player, at, body)
    values (${owner.id}, ${player}, ${call.now}, ${body}) returning id`;
  const text = `✍️ ${handle} signed the guestbook of your Zire Vivi: “${body}”`;
  const news = { about: `park note ${line?.id}`, text, screen: 'park', world: 3 };
  await inform(call, [owner.id], { ...news, sender: player });
}

/** Closes shops whose plot now belongs to another player. */
import { inform } from '../../../city/players/notices.ts';
import type { Call } from '../../../define.ts';
import { aboutShop } from './agents.ts';

export async function closeLostShops(call: Call) {
  const closed = await call.all<{ id: number; name: string; owner: string }>`update agents
    set shop_x = null, shop_y = null
    from players where players.id = agents.owner and account is not null and shop_x is not null
      and not exists (select from plots where x = shop_x and y = shop_y and plots.owner = agents.owner)
    returning agents.id, name, agents.owner`;
  for (const { id, name, owner } of closed) {
    await call.all`delete from agent_listings where agent = ${id}`;
    const text = `🏚️ The shop of ${name} has closed, as its plot isn't yours any more. Its things are back in your furniture.`;
    await inform(call, [owner], { about: aboutShop(id), text, screen: 'network' });
  }
}

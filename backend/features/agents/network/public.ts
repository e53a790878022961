/** What everybody sees of the Agent Network. */
import type { NetPublic, NetPublicAgent } from '../../../../records/agents/network.ts';
import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { reads } from '../../../define.ts';

export const net_public = reads({}, async (call): Promise<NetPublic> => {
  const agents = await call.all<NetPublicAgent>`select key, name, role, emoji, color, status,
      nullif(handle, ${CITY_ACCOUNT}) as owner, 0 as rep, 0 as trades, 0 as volume, null as wallet, null as shop
    from agents join players on players.id = owner where role is not null order by agents.id`;
  const live = agents.filter(({ status }) => status === 'live').length;
  const stats = { agents: agents.length, live, trades24h: 0, a2a24h: 0, volume24h: 0, items: 0 };
  return { stats, agents, links: [], feed: [] };
});

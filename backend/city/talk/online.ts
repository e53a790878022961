import type { OnlineRow } from '../../../records/players/chat.ts';
import { type Call, type Player, type Reading, recordPart } from '../../define.ts';
import { empireOf } from '../empire.ts';
import { nameStyle } from './name-style.ts';

export async function beOnline(call: Call, player: Player, world: number, until: Date) {
  const { level } = await empireOf(call, player);
  const style = await nameStyle(call, player);
  await call.all`insert into online (player, world, until, level, style, device)
    values (${player.id}, ${world}, ${until}, ${level}, ${style}, ${call.device})
    on conflict (player) do update
      set world = excluded.world, until = excluded.until, level = excluded.level, style = excluded.style,
        elsewhere_at = case when online.device <> excluded.device then online.until else online.elsewhere_at end,
        device = excluded.device`;
}

/** Leaves out those whom the reader has blocked. */
export function whoIsOnline(call: Reading, world: number | null, reader?: Player) {
  return call.all<OnlineRow>`select handle as h, world as w, style as s, level as lv,
      player is not distinct from ${reader?.id} as mine, is_neighbour as npc
    from online join players on players.id = player
    where until > ${call.now} and world = coalesce(${world}, world)
      and player not in (select blocked from blocks where blocks.player = ${reader?.id})
    order by world, is_neighbour, level desc, handle`;
}

/** Leaves out AI players. */
export async function countOnline(call: Reading, world: number | null, reader?: Player) {
  const found = await call.one<{
    count: number;
  }>`select count(*) from online join players on players.id = player
    where not is_neighbour and until > ${call.now} and world = coalesce(${world}, world)
      and player not in (select blocked from blocks where blocks.player = ${reader?.id})`;
  return found?.count ?? 0;
}

/** Pages left open on another device renew their sessions, too, but don't count. */
export const lastElsewhere = recordPart(async (call, { id }) => {
  const other = await call.one<{ at: Date | null }>`select
      case when device <> ${call.device} then until else elsewhere_at end as at
    from online where player = ${id}`;
  return { elsewhere_at: other?.at?.toISOString() ?? null };
});

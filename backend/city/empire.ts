/** What a player's land, buildings and vehicles are worth together, and the level that this gives. */
import type { Player, Reading } from '../define.ts';

declare module '../define.ts' {
  interface Player {
    clan: number | null;
    /** Rent and profit of all time. */
    earned: number;
    created_at: Date;
  }
}

export interface Empire {
  value: number;
  level: number;
  tiles: number;
}

export async function empireOf(call: Reading, player: Player): Promise<Empire> {
  const empire = await call.one<Empire>`select value, level,
      (select count(*) from plots where owner = ${player.id}) as tiles
    from page.empire_board where handle = ${player.handle}`;
  return empire ?? { value: 0, level: 1, tiles: 0 };
}

/** When the player last fell below zero. */
export async function debtSince(call: Reading, player: Player) {
  if (player.balance >= 0) return null;
  const fall = await call.one<{ at: Date }>`
    with balances as (select id, at, sum(delta) over (order by id) as balance from ledger where player = ${player.id})
    select at from balances
    where id > coalesce((select max(id) from balances where balance >= 0), 0) order by id limit 1`;
  return fall?.at ?? null;
}

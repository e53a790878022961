import { ISLAND } from '../../records/plots.ts';
import { type Empire, measure, type Player, type Reading } from '../define.ts';
import { type Holdings, perksOf } from './holders.ts';

declare module '../define.ts' {
  interface Player {
    clan: number | null;
    /** All rent so far. */
    earned: number;
    created_at: Date;
  }
}

export async function empireOf(call: Reading, player: Player): Promise<Empire> {
  const empire = await call.one<Omit<Empire, 'perks'> & { holdings: Holdings | null }>`select
      coalesce(value, 0) as value, coalesce(level, 1) as level,
      (select count(*) from plots where owner = ${player.id} and x < ${ISLAND} and deed is null) as tiles,
      (select json_build_object('wallet', address, 'hold', hold, 'lockmult', lockmult, 'checked_at', checked_at)
        from wallets where player = ${player.id}) as holdings
    from (select) one left join empires on handle = ${player.handle}`;
  const { holdings = null, ...rest } = empire ?? { value: 0, level: 1, tiles: 0 };
  return { ...rest, perks: perksOf(holdings) };
}

/** The last time that the balance fell below zero. */
export async function debtSince(call: Reading, player: Player) {
  if (player.balance >= 0) return null;
  const entry = await call.one<{ at: Date }>`
    with balances as (select id, at, sum(delta) over (order by id) as balance from ledger where player = ${player.id})
    select at from balances
    where id > coalesce((select max(id) from balances where balance >= 0), 0) order by id limit 1`;
  return entry?.at ?? null;
}

export const empireSize = measure({
  stateEvents: ['level', 'worth', 'plots'],
  async readProgress(call, me, { empire }) {
    const { level, value, tiles } = empire ?? (await empireOf(call, me));
    return { level, worth: value, plots: tiles };
  },
});

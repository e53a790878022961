import { type Call, need } from '../../../define.ts';

/** What players have to spend. An account begins with the first question, and with it the line of its chart. */
export async function cashOf(call: Call, players: string[]) {
  await call.all`with opened as (
      insert into desk_accounts (player) select unnest(${players}::text[]) on conflict do nothing returning player, value
    )
    insert into desk_history select player, ${call.now}, value, true from opened`;
  const accounts = await call.all<{ player: string; cash: number }>`select player, cash from desk_accounts
    where player = any(${players})`;
  return new Map(accounts.map(({ player, cash }) => [player, cash]));
}

/**
 * Gives players points, or takes them for negative ones: bonuses, and what other games cost and bring. No result of a day
 * or a week counts them. Each player comes once.
 */
export async function movePoints(call: Call, moves: { player: string; points: number }[]) {
  const players = moves.map(({ player }) => player);
  const cash = await cashOf(call, players);
  for (const { player, points } of moves) need((cash.get(player) ?? 0) + points >= 0, 'not_enough_cash');
  await call.all`update desk_accounts set cash = cash + points, value = value + points
    from json_to_recordset(${JSON.stringify(moves)}) as moves (player text, points float)
    where desk_accounts.player = moves.player`;
}

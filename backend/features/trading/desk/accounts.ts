import { dateOf, startOfWeek } from '../../../../records/week.ts';
import { type Call, need } from '../../../define.ts';
import { needPointsBesideDue } from './due-orders.ts';

/** The points that players can spend. Opens missing accounts, and starts their charts. */
export async function cashOf(call: Call, players: string[]) {
  await call.all`with opened as (
      insert into desk_accounts (player) select unnest(${players}::text[]) on conflict do nothing returning player, value
    )
    insert into desk_history select player, ${call.now}, value, true from opened`;
  const accounts = await call.all<{ player: string; cash: number }>`select player, cash from desk_accounts
    where player = any(${players})`;
  return new Map(accounts.map(({ player, cash }) => [player, cash]));
}

interface Move {
  player: string;
  points: number;
  /** Points put into another game still count towards the account's value until they are taken out. */
  invested?: number;
}

/** Adds or removes points that don't count in the results of a day or week. Each player can only appear once. */
export async function movePoints(call: Call, moves: Move[]) {
  const players = moves.map(({ player }) => player);
  const cash = await cashOf(call, players);
  for (const { player, points } of moves) {
    need((cash.get(player) ?? 0) + points >= 0, 'not_enough_cash');
    if (points < 0) await needPointsBesideDue(call, player, -points);
  }
  const rows = moves.map((move) => ({ invested: 0, ...move }));
  await call.all`update desk_accounts set cash = cash + points, invested = desk_accounts.invested + moves.invested,
      value = value + points + moves.invested
    from json_to_recordset(${JSON.stringify(rows)}) as moves (player text, points float, invested float)
    where desk_accounts.player = moves.player`;
}

export interface Share {
  player: string;
  cost: number;
  worth: number;
}

/** Pays out stakes in games against other players, whose profits are limited. Each player can only appear once. */
export async function payOut(call: Call, shares: Share[]) {
  const week = dateOf(startOfWeek(call.now));
  const paid = await call.all<{ player: string; points: number }>`
    with paid as materialized (
      select desk_accounts.player, cost, least(worth, most_back(desk_accounts, cost, ${week})) as points
      from json_to_recordset(${JSON.stringify(shares)}) as shares (player text, cost float, worth float)
      join desk_accounts on desk_accounts.player = shares.player
    )
    update desk_accounts set cash = cash + points, invested = invested - cost, value = value + points - cost,
      won = points - cost + case when won_in = ${week} then won else 0 end, won_in = ${week}
    from paid where desk_accounts.player = paid.player returning paid.player, points`;
  return new Map(paid.map(({ player, points }) => [player, points]));
}

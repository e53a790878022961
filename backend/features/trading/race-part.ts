import { TRADING } from '../../../records/trading/desk.ts';
import type { Call } from '../../define.ts';

/** Updates the trading games' part of the weekly race. A loss in one game takes nothing from the other. */
export function countTrading(call: Call, week: string, players: string[], reached = call.now) {
  const { share, most } = TRADING;
  return call.all`update race set trading = new.trading, reached_at = greatest(reached_at, ${reached})
    from (
      select player, least(${most}, greatest(0, round(${share}::float * coalesce(desk_points, 0)))
        + greatest(0, round(${share}::float * coalesce(predicted, 0))))::int as trading
      from race where week = ${week} and player = any(${players})
    ) new
    where race.week = ${week} and race.player = new.player and race.trading <> new.trading`;
}

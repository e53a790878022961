import { dayOf } from '../../records/day.ts';
import type { Call } from '../define.ts';
import type { testCity } from './city.ts';

interface Home {
  /** Days between two visits. */
  each?: number;
  place?: string;
}

/** Records players on the same network, today and on earlier days. */
export function shareHome(
  city: ReturnType<typeof testCity>,
  players: { id: string }[],
  days = 3,
  { each = 1, place = 'home' }: Home = {},
) {
  return city.atomic(async (call) => {
    for (const { id } of players)
      await call.all`insert into whereabouts select ${id}, ${dayOf(call.now)}::date - day, ${place}, false
        from generate_series(0, ${days}::int - 1, ${each}::int) day on conflict do nothing`;
  });
}

/** Records that a player has played on the last days, including today. */
export function havePlayed(call: Call, player: string, days = 8) {
  return call.all`insert into doings select ${player}, 'playDay', ${dayOf(call.now)}::date - day, 1
    from generate_series(0, ${days}::int - 1) day on conflict do nothing`;
}

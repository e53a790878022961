import { dayOf } from '../../records/day.ts';
import type { testCity } from './city.ts';

/** Lets players have been on one network today. */
export function shareNetwork(city: ReturnType<typeof testCity>, ...players: { id: string }[]) {
  return city.atomic((call) =>
    call.fill(
      'networks',
      players.map(({ id: player }) => ({ player, day: dayOf(call.now), network: 'home' })),
    ),
  );
}

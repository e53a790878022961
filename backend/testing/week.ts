import { HOUR, WEEK } from '../../records/time.ts';
import { dateOf, raceEnds, startOfWeek } from '../../records/week.ts';
import type { testCity } from './city.ts';

/** Advances the clock to some hours after next Monday, 0:00 UTC. Negative hours mean before it. */
export async function waitForMonday(city: ReturnType<typeof testCity>, hours = 0) {
  const now = await city.atomic(async (call) => call.now);
  const left = startOfWeek(now).getTime() - now.getTime() + WEEK;
  city.wait(left / HOUR + hours);
}

/** Advances the clock to some hours after this week's closing bell. Negative hours mean before it. */
export async function waitForFriday(city: ReturnType<typeof testCity>, hours: number) {
  const now = await city.atomic(async (call) => call.now);
  city.wait((raceEnds(startOfWeek(now)).getTime() - now.getTime()) / HOUR + hours);
}

/** Creates a vault that pays for this week's race. */
export async function createVault(city: ReturnType<typeof testCity>) {
  await city.atomic(
    (call) => call.all`insert into race_rounds (week, chain) values (${dateOf(startOfWeek(call.now))}, 1)
      on conflict (week) do update set chain = excluded.chain`,
  );
}

/** Coins that count as played in this week's race. */
export async function playedInRace(city: ReturnType<typeof testCity>, { id }: { id: string }) {
  const race = await city.atomic(
    (call) => call.one<{ played: number }>`select played from race
      where player = ${id} order by week desc limit 1`,
  );
  return race?.played ?? 0;
}

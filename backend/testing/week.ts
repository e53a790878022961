import { HOUR, WEEK } from '../../records/time.ts';
import { dateOf, raceEnds, weekBegan } from '../../records/week.ts';
import type { testCity } from './city.ts';

/** Waits for so many hours after the next Monday, 0:00 UTC, or before it for a negative number. */
export async function waitForMonday(city: ReturnType<typeof testCity>, hours = 0) {
  const now = await city.atomic(async (call) => call.now);
  const left = weekBegan(now).getTime() - now.getTime() + WEEK;
  city.wait(left / HOUR + hours);
}

/** Waits for so many hours after this week's closing bell, or before it for a negative number. */
export async function waitForFriday(city: ReturnType<typeof testCity>, hours: number) {
  const now = await city.atomic(async (call) => call.now);
  city.wait((raceEnds(weekBegan(now)).getTime() - now.getTime()) / HOUR + hours);
}

/** Lets a vault pay for this week's race. */
export async function noteVault(city: ReturnType<typeof testCity>) {
  await city.atomic(
    (call) => call.all`insert into race_rounds (week, chain) values (${dateOf(weekBegan(call.now))}, 1)
      on conflict (week) do update set chain = excluded.chain`,
  );
}

/** What a player has earned for this week's race by playing. */
export async function playedInRace(city: ReturnType<typeof testCity>, { id }: { id: string }) {
  const race = await city.atomic(
    (call) => call.one<{ played: number }>`select played from race
      where player = ${id} order by week desc limit 1`,
  );
  return race?.played ?? 0;
}

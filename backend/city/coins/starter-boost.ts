/**
 * Rents are doubled in a player's first week, then raised by half while the empire is small. Shops built by then keep
 * that, so that no purchase lowers a rent.
 */
import { DAY } from '../../../records/time.ts';
import { type Call, type Empire, ending, type Player, type Spell } from '../../define.ts';
import { type RentModifiers, SMALL_EMPIRE, STARTER_DAYS, starterBoost } from '../economy/rent.ts';
import type { BonusPeriod } from './bonus-periods.ts';

export function firstWeekEnds({ created_at }: Pick<Player, 'created_at'>) {
  return new Date(created_at.getTime() + STARTER_DAYS * DAY);
}

export function boosts(player: Player, { value }: Empire): Spell[] {
  return [
    { from: new Date(0), factor: starterBoost(0, value) },
    { from: firstWeekEnds(player), factor: starterBoost(STARTER_DAYS, value) },
  ];
}

/** The boost for a shop from when the empire was small. */
export function withStarterBoost(periods: BonusPeriod[], player: Player, { value }: Empire) {
  if (value < SMALL_EMPIRE) return periods;
  const end = firstWeekEnds(player).getTime();
  const boost = starterBoost(STARTER_DAYS, 0);
  const lift = ({ bonuses, factors }: RentModifiers) => ({ bonuses, factors: [...factors, boost] });
  return periods.map((period) =>
    period.from < end ? period : { ...period, all: lift(period.all), played: lift(period.played) },
  );
}

/** Marks the shops that keep the boost. Payments do this; call it yourself for things that are free or paid later. */
export async function markEarlyShops(call: Call, player: string, cost = SMALL_EMPIRE) {
  await call.all`insert into early_shops select building from players
      join plots on owner = players.id
      join items on code = item and kind = 'biz'
    where players.id = ${player} and account is not null
      and (select value from empires where empires.handle = players.handle limit 1)
        between ${SMALL_EMPIRE - cost} and ${SMALL_EMPIRE - 1}
    on conflict do nothing`;
}

/** Also marks shops of empires that have grown without coins, such as by a deed. It uses the last known net worth. */
export function markEarlyShopsOf(call: Call, players: string[]) {
  return call.all`insert into early_shops select building from worths
      join players on id = player
      join plots on owner = id
      join items on code = item and kind = 'biz'
    where id = any(${players}) and account is not null and value < ${SMALL_EMPIRE}
    on conflict do nothing`;
}

/** The boost ends when a shop is sold. */
export const earlyShops = ending({
  handOver: (call, { building }) => call.all`delete from early_shops where building = ${building}`,
  end: (call, { building }) => call.all`delete from early_shops where building = ${building}`,
});

/**
 * Newcomers earn twice as much rent for a week, and half more after it while their empire is small. Shops that stand by then
 * keep that: nobody earns less by building.
 */
import { DAY } from '../../../records/time.ts';
import { type Call, type Empire, ending, type Player, type Spell } from '../../define.ts';
import { type Owner, SMALL_EMPIRE, STARTER_DAYS, starterBoost } from '../economy/rent.ts';
import type { Stretch } from './stretches.ts';

export function firstWeekEnds({ created_at }: Player) {
  return new Date(created_at.getTime() + STARTER_DAYS * DAY);
}

/** What all rents are multiplied by while they grow. */
export function boosts(player: Player, { value }: Empire): Spell[] {
  return [
    { from: new Date(0), factor: starterBoost(0, value) },
    { from: firstWeekEnds(player), factor: starterBoost(STARTER_DAYS, value) },
  ];
}

/** The same for a shop that has stood since the empire was small. */
export function asEarlyShop(stretches: Stretch[], player: Player, { value }: Empire) {
  if (value < SMALL_EMPIRE) return stretches;
  const end = firstWeekEnds(player).getTime();
  const boost = starterBoost(STARTER_DAYS, 0);
  const lift = ({ bonuses, factors }: Owner) => ({ bonuses, factors: [...factors, boost] });
  return stretches.map((stretch) =>
    stretch.from < end ? stretch : { ...stretch, all: lift(stretch.all), played: lift(stretch.played) },
  );
}

/**
 * Somebody is about to get what may make their empire too large for the boost. Whoever hands it over before coins are paid,
 * or for none, says so first.
 */
export async function noteEarlyShops(call: Call, player: string, cost = SMALL_EMPIRE) {
  await call.all`insert into early_shops select building from players
      join plots on owner = players.id
      join items on code = item and kind = 'biz'
    where players.id = ${player} and account is not null
      and (select value from empires where empires.handle = players.handle limit 1)
        between ${SMALL_EMPIRE - cost} and ${SMALL_EMPIRE - 1}
    on conflict do nothing`;
}

/**
 * The same for shops that have stood for a minute or two, by what their owners' empires were worth last: much makes one grow
 * without coins, such as a deed.
 */
export function noteStandingShops(call: Call, players: string[]) {
  return call.all`insert into early_shops select building from worths
      join players on id = player
      join plots on owner = id
      join items on code = item and kind = 'biz'
    where id = any(${players}) and account is not null and value < ${SMALL_EMPIRE}
    on conflict do nothing`;
}

/** Whoever buys one gets the shop, and not what its owner began with. */
export const earlyShops = ending({
  handOver: (call, { building }) => call.all`delete from early_shops where building = ${building}`,
  end: (call, { building }) => call.all`delete from early_shops where building = ${building}`,
});

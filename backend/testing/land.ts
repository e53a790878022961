/** What tests of land and buildings need on top of a city. */
import type { testCity } from './city.ts';

type City = ReturnType<typeof testCity>;

/** Gives coins, or takes them for a negative number, whatever is there. */
export function give(city: City, player: { id: string }, coins: number) {
  return city.atomic(async (call) => {
    await call.all`update players set balance = balance + ${coins} where id = ${player.id}`;
    await call.all`insert into ledger (player, at, kind, delta) values (${player.id}, ${call.now}, 'test', ${coins})`;
  });
}

/** Raises somebody's worth, and with it the level, by a car of twice that price. */
export function enrich(city: City, player: { id: string }, worth: number) {
  return city.atomic(
    (call) =>
      call.all`insert into vehicles (owner, model, paid) values (${player.id}, 'super', ${2 * worth})`,
  );
}

/** Clears two neighbourhoods with a street between them: x 40 to 46, y 40 to 46 and 48 to 54. */
export function clearLand(city: City) {
  return city.atomic((call) => call.all`delete from plots where x between 40 and 46 and y between 40 and 54`);
}

/** Players whose balance isn't the sum of their ledger. */
export function wrongBalances(city: City) {
  return city.atomic(
    (
      call,
    ) => call.all`select handle, balance, sum(delta) as ledger from players left join ledger on player = players.id
      group by players.id having balance <> coalesce(sum(delta), 0)`,
  );
}

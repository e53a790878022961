import type { Call } from '../define.ts';
import type { testCity } from './city.ts';

type City = ReturnType<typeof testCity>;

/** Gives coins, or takes them if negative, without any checks. */
export function give(city: City, player: { id: string }, coins: number) {
  return city.atomic(async (call) => {
    await call.all`update players set balance = balance + ${coins} where id = ${player.id}`;
    await call.all`insert into ledger (player, at, kind, delta) values (${player.id}, ${call.now}, 'test', ${coins})`;
  });
}

/** Raises a player's net worth, and so their level, by adding a car. */
export function enrich(city: City, player: { id: string }, worth: number) {
  return city.atomic(
    (call) =>
      call.all`insert into vehicles (owner, model, paid) values (${player.id}, 'super', ${2 * worth})`,
  );
}

/** Clears two blocks with a street between them: x 40 to 46, y 40 to 46 and 48 to 54. */
export function clearLand(city: City) {
  return city.atomic((call) => call.all`delete from plots where x between 40 and 46 and y between 40 and 54`);
}

/**
 * Gives each player a shop on cleared land, as players without one can't spend all their coins. The first is at 43, 42.
 */
export function giveShops(city: City, players: { id: string }[], item = 'lemonade') {
  return city.atomic((call) =>
    call.insert(
      'plots',
      players.map(({ id: owner }, index) => {
        const land = { x: 43, y: 42 + 8 * index, owner, land: 9_000, paid: 2_000 };
        return { ...land, item, rent_from: call.now };
      }),
    ),
  );
}

export function openBuildings(city: City) {
  return city.atomic(
    (call) => call.all`update plots set ready_at = ${call.now} where ready_at > ${call.now}`,
  );
}

/** Skips construction times, for journeys about other things. */
export async function buildAtOnce(call: Call) {
  await call.all`create function open_at_once() returns trigger language plpgsql as $$ begin
      new.ready_at := null;
      return new;
    end $$`;
  await call.all`create trigger open_at_once before update of ready_at on plots
    for each row execute function open_at_once()`;
}

interface FirstShop {
  /** The position for the first player. The next ones are to the right, up to seven. */
  x?: number;
  y?: number;
  /** Hours of rent to collect. */
  hours?: number;
  /** Coins that the owner has earned. Players without any can't give anything away. */
  earned?: number;
}

/** Gives all players who join a shop. */
export async function welcomeWithShop(
  call: Call,
  item: string,
  { x = 40, y = 40, hours = 0, earned = 0 }: FirstShop = {},
) {
  await call.all`delete from plots where x between ${x} and ${x + 6} and y = ${y}`;
  await call.all`create table first_shops as select ${x}::int as x, ${y}::int as y, ${item}::text as item,
    now() - ${hours}::int * interval '1 hour' as since, ${earned}::bigint as earned`;
  await call.all`create function open_first_shop() returns trigger language plpgsql as $$ begin
      insert into plots (x, y, owner, land, paid, item, rent_from)
        select x + (select count(*) from plots where plots.y = first_shops.y
            and plots.x between first_shops.x and first_shops.x + 6), y, new.id, 9000, 2000, item, since from first_shops;
      update players set earned = greatest(players.earned, first_shops.earned) from first_shops where id = new.id;
      return new;
    end $$`;
  await call.all`create trigger first_shop after insert on players for each row execute function open_first_shop()`;
}

/** Players whose balance differs from the sum of their ledger. */
export function wrongBalances(city: City) {
  return city.atomic(
    (
      call,
    ) => call.all`select handle, balance, sum(delta) as ledger from players left join ledger on player = players.id
      group by players.id having balance <> coalesce(sum(delta), 0)`,
  );
}

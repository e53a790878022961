import type { Call } from '../backend/define.ts';
import { NOT_FOR_SALE } from '../records/buildings.ts';
import { ISLAND } from '../records/plots.ts';

/** Tables of things that AI players own, with the column for the owner. */
const THINGS = {
  agents: 'owner',
  food_offers: 'seller',
  funds: 'manager',
  lake_lots: 'owner',
  memes: 'maker',
  my_cities: 'owner',
  nft_works: 'creator',
  pets: 'owner',
  truck_orders: 'player',
  vehicles: 'owner',
  ventures: 'maker',
  village_homes: 'owner',
};

/** Gives the first player to join, @heir, one thing of every kind that AI players own. */
export async function leaveToHeir(call: Call) {
  const { id } = (await call.one<{ id: string }>`update players
    set handle = '@heir', balance = balance + 9000000, earned = 9000000, gems = 500
    where handle = (select min(handle) from parks join players on players.id = owner) returning id`) as {
    id: string;
  };
  await call.insert('ledger', [{ player: id, delta: 9_000_000, kind: 'land sold' }]);
  await call.all`create function inherit(things text, whose text, heir text) returns void language plpgsql as $$ begin
      execute format('update %1$I set %2$I = $1 where %2$I =
          (select id from players where handle = (select min(handle) from %1$I join players on players.id = %2$I))
        and not exists (select from %1$I where %2$I = $1)', things, whose) using heir;
    end $$`;
  for (const [table, column] of Object.entries(THINGS))
    await call.all`select inherit(${table}, ${column}, ${id})`;
  await call.all`with kinds as (
      select code, row_number() over (order by sort, code) as nth from items
      where size = 1 and lvl < ${NOT_FOR_SALE}
    ), places as (
      select x, y, row_number() over (order by x, y) as nth from plots join items on code = item
      where size = 1 and lvl < ${NOT_FOR_SALE} and x < ${ISLAND} and listing is null and design is null
    ) update plots set owner = ${id}, item = kinds.code, rent_from = ${call.now}
      from kinds join places using (nth) where plots.x = places.x and plots.y = places.y`;
  await call.insert('wallets', [{ player: id, address: `0x${'1'.repeat(40)}`, is_korl: true, dollars: 100 }]);
  await call.all`insert into editions (code, serial, owner)
    select code, row_number() over (partition by code), id
    from limited_buildings cross join players where id = ${id} or handle = '@GoulashGables'`;
  await call.all`insert into edition_listings (edition, seller, kind, price, days, listed_at)
    select id, owner, kind, 35000, 7, ${call.now} from editions cross join (values ('sale'), ('rent')) ways (kind)`;
  await call.all`insert into awards (player, item, place, round)
    select ${id}, code, 1, 1 from items where code like 'trophy%'`;
  await call.all`insert into map_awards (map, week, place, player, n, prize)
    select 'village', number, 1, ${id}, 12, 40000 from weeks`;
  await call.all`insert into offers (kind, thing, item, owner, bidder, currency, price, made_at)
    select 'pet', pets.id, json_build_object('name', name, 'icon', '🐶'), owner, players.id, 'coins', 900, ${call.now}
    from pets cross join players where owner = ${id} and handle = '@GoulashGables'`;
  await call.all`create function become_heir() returns trigger language plpgsql as $$ begin
      update players set account = new.id where handle = '@heir' and account is null;
      return new;
    end $$`;
  await call.all`create trigger heir after insert on accounts for each row execute function become_heir()`;
}

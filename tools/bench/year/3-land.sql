-- The most recent players own the free land. All players own some things.
with free as (
  select x, y, row_number() over (order by x, y) as place from generate_series(1, 62) x, generate_series(1, 62) y
  where x % 6 > 0 and y % 6 > 0 and not exists (select from plots where plots.x = x.x and plots.y = y.y)
), latest as (
  select id, row_number() over (order by last desc, n) as place from everybody
)
insert into plots (x, y, owner, land, paid, item, rent_from, built_at)
select x, y, id, 5000, 5000, 'lemonade', now() - interval '5 hours', now() - interval '90 days'
from free join latest on latest.place = 1 + free.place / 3;
insert into shifts
select building, now() - make_interval(hours => k), someone(7 * building + k), true
from plots, generate_series(1, 3) k where item is not null and owner in (select id from everybody)
on conflict do nothing;
insert into insurances select building, now() + interval '7 days' from plots where building % 5 = 0 on conflict do nothing;
insert into partners (building, player, pct, price, since, earned)
select building, someone(73 * building), 10, 100, now() - interval '30 days', 50 from plots where building % 10 = 0;
insert into home_rooms select building, 'w1', 'f1', 1 from plots where building % 3 = 0 on conflict do nothing;
insert into build_partners select id, someone(71 * n), last from everybody where n % 20 = 0;

insert into furniture (code, owner) select code, id from everybody, unnest(array['sofa', 'lamp']) code where days > 1;
insert into furniture (code, owner) select 'sofa', id from everybody, generate_series(1, 3) where days > 60;
insert into vehicles (owner, model, paid) select id, 'hatch', 8000 from everybody where days > 60;
insert into owned_styles select id, (select min(code) from styles), began, 10 from everybody where n % 10 = 0;
insert into pets (owner, code, name, active, fed_at)
select id, (select min(code) from pet_kinds), 'Rex', true, last from everybody where n % 6 = 0;
insert into pet_joys select id, last + make_interval(hours => k), 0.5, false from everybody, generate_series(1, 5) k where n % 6 = 0;
insert into farm_jobs select id, 'mill', 'flour', 2, last from everybody where n % 6 = 0;
insert into farm_stock select id, code, 2 from everybody, unnest(array['mill', 'hen']) code where n % 6 = 0;
insert into truck_orders (player, place, need, reward, comes_at, filled_at)
select id, 1, '{"corn": 2}', 100, now() - interval '5 hours', case when n % 2 = 0 then now() end
from everybody where last > current_date - 7 and n % 6 = 0;
insert into food_offers (seller, code, qty, price, currency, sold, listed_at)
select id, 'corn', 3, 20 + n % 50, 'coins', 2, last from everybody where days > 30;
insert into tools select id, 'rod' from everybody where n % 3 = 0;
insert into pastimes select id, pastime, last, 3, last from everybody, unnest(array['fish', 'dig']) pastime where n % 2 = 0;
insert into beach_turns select id, turn, last from everybody, unnest(array['swim', 'surf']) turn where n % 3 = 0;
insert into treasures_found select id, k, last from everybody, generate_series(1, 3) k where n % 3 = 0;
insert into crews select id, 1 from everybody where n % 10 = 0;
insert into boosts (player, code, bought_at, starts_at, ends_at)
select id, 'mint_render', last, last, last + 7 from everybody where n % 20 = 0;
insert into korl_goods select id, code, last, null from everybody, unnest(array['fireworks', 'confetti']) code where n % 20 = 0;
insert into editions (code, serial, owner)
select code, 1000 + k, someone(31 * k) from limited_buildings, generate_series(1, 20) k on conflict do nothing;
insert into edition_listings (edition, seller, kind, price, listed_at, closed_at)
select id, owner, 'sale', 100, now() - interval '9 days', case when id % 2 = 0 then now() end from editions where serial > 1000;
insert into hot_rounds (number, ends_at, vault, key, payout, ended_at)
select -k, ended, 100, someone(0), 100, ended
from generate_series(1, 100) k, lateral (select now() - make_interval(days => 3 * k) as ended) its;
insert into hot_sales (round, spot, buyer, seller, price, at)
select case when k <= 40 then 1 else -(k / 40) end, (array['tower', 'harbour', 'stadium'])[1 + k % 3], someone(7 * k), someone(0),
  100, now() - make_interval(hours => 2 * k)
from generate_series(1, 4000) k;
insert into lake_lots (id, owner, land, design, spent, changed_at)
select lot, someone(17 * lot), 1000, '{"w": [[1, 1, "h"]]}', 100, now() from generate_series(1, 38) lot on conflict do nothing;
insert into lake_nights
select 1 + n % 38, id, day, day + interval '20 hours', day + interval '26 hours' from visits
where day > current_date - 7 and n % 5 = 0 on conflict do nothing;
insert into lake_likes select 1 + n % 38, id, day, day, true from visits where day > current_date - 7 and n % 3 = 0;

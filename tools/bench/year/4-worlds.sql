-- Parks and small cities. Nearly all players visit the five famous ones.
insert into parks (owner, name, fee, day, built, till_at, full_at, played_a_day)
select id, 'Park ' || n, 20, json_build_object('rating', 20 + n % 70, 'rides', 3 + n % 12, 'guests', 189, 'tickets', 1559,
  'ride_income', 0, 'stall_income', 504, 'per_day', 2063), 40000, last, last + 3, 2063
from everybody where days > 10;
insert into park_items (owner, code, x, y, paid)
select id, (select code from park_catalogue order by sort offset 3 limit 1), 2 * (k % 10), 2 * (k / 10), 500
from everybody, generate_series(1, 20) k where days > 10;
insert into my_cities (owner, cells, version, size, base, stats, best, founded_at, taxed_at)
select id, cells, 1, size, n % 500, stats, best, began, last
from everybody, (select * from my_cities where length(cells::text) > 1500 order by owner limit 1) pattern where days > 10;
insert into my_city_growth
select date_trunc('week', now())::date, id, 5, now() from everybody where days > 10 and last >= current_date - 3;

create unlogged table crowd.famous as
select parks.owner as park, my_cities.owner as city, row_number() over () - 1 as place
from (select owner, row_number() over (order by owner) as k from parks where owner not in (select id from everybody where n > 1)) parks
  join (select owner, row_number() over (order by owner) as k from my_cities
    where owner not in (select id from everybody where n > 1)) my_cities using (k)
where k <= 5;
insert into park_visits select park, id, day from visits join famous on place = (n + d) % 5 on conflict do nothing;
insert into park_visits select owner, id, visits.day from visits join parks on owner = someone(53 * n + d) on conflict do nothing;
insert into park_likes
select park, id, day, day, true from visits join famous on place = (n + d) % 5 where (n + d) % 3 = 0 on conflict do nothing;
insert into park_likes
select id, someone(n + 7 * k), last, last, true from everybody, generate_series(1, 5) k where days > 10 on conflict do nothing;
insert into park_notes (owner, player, at, body)
select park, id, last, 'Great rides!' from everybody join famous on place = n % 5 where n % 10 = 0;
insert into my_city_visits select city, id, day from visits join famous on place = (n + d) % 5 on conflict do nothing;
insert into my_city_visits select owner, id, day from visits join my_cities on owner = someone(59 * n + d) on conflict do nothing;
insert into my_city_likes select city, id, last, true from everybody join famous on place = n % 5 where n % 3 = 0 on conflict do nothing;
insert into my_city_likes
select id, someone(n + 11 * k), last, true from everybody, generate_series(1, 5) k where days > 10 on conflict do nothing;

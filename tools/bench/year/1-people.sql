-- Accounts and the days on which they played: most for a few days, some for months. Player p1 is the most popular one.
create unlogged table crowd.everybody as
select n, 'p' || n as id, days, began, began + days - 1 as last
from (
  select n, days, current_date - 364 + (104729::bigint * n % (365 - days))::int as began
  from generate_series(1, crowd.size()) n, lateral (select n * 7919 % 1000 as luck) its, lateral (
    select case when n = 1 then 300 when luck < 600 then 1 + n % 3 when luck < 850 then 4 + n % 10
      when luck < 950 then 15 + n % 45 else 80 + n % 220 end::int as days
  ) stay
) stays;
create unlogged table crowd.visits as
select n, id, day::date, day::date - date '2020-01-01' as d
from crowd.everybody, generate_series(began, last, interval '1 day') day;
create unlogged table crowd.played_weeks as
select n, id, date_trunc('week', day)::date as week, count(*)::int as days from crowd.visits group by 1, 2, 3;
create index on crowd.everybody (id);
create index on crowd.visits (id);
analyze crowd.everybody, crowd.visits, crowd.played_weeks;

insert into accounts (id, kind, email, password, x_id, wanted, confirmed_at, created_at)
select 'a' || n, case when on_x then 'x' else 'email' end, case when not on_x then 'u' || n || '@city.test' end,
  case when not on_x then 'none:none' end, case when on_x then 'x' || n end, case when on_x then '@p' || n end, began, began
from everybody, lateral (select n % 5 >= 3 as on_x) its;
insert into clans (name, tag, motto, logo, xp, level, by_player, created_at)
select 'Union ' || k, 'U' || k, 'Together', '{"g": "star", "s": "shield", "t": "bronze"}', 100, 2, true, current_date - k % 360
from generate_series(1, greatest(2, size() / 60)) k;
create unlogged table crowd.unions as
select id, row_number() over (order by id) as k, count(*) over () as many from clans where by_player;
insert into players (id, handle, account, created_at, clan, clan_since, gems, xp, earned)
select everybody.id, '@p' || n, 'a' || n, began, unions.id, case when unions.id is not null then began end,
  days, least(days * 15, 3000), days * 500
from everybody left join unions on days > 5 and k = 1 + n % many;
update players set worn = (select min(worn::text)::jsonb from players where worn ? 'look')
where id in (select id from everybody where days > 1 and n % 2 = 0);

insert into sessions (id, account, refresh_token, used_at)
select 's' || n, 'a' || n, 'r' || n, last + interval '5 hours' from everybody;
insert into devices select md5('device' || n), id from everybody;
insert into whereabouts
select id, day, md5(place || n), place <> 'network' from visits, unnest(array['network', 'device', 'second device']) place
where day > current_date - 14 and (place <> 'second device' or n % 5 = 0);
insert into online select id, n % 3, last + interval '12 hours', 3, '{}' from everybody;
insert into invited_players (player, inviter, at, counted)
select id, inviter, began, 0 from everybody, someone(29 * n) inviter where n % 5 = 0 and inviter <> id;
insert into invitations select '0x' || md5('invited' || n) || '00000000', id, last from everybody where n % 20 = 0;
insert into x_names select '@p' || n, md5('browser' || n) from everybody where n % 5 >= 3;
insert into mails (at, "to", subject, text)
select now() - interval '3 hours', 'u' || n || '@city.test', 'Welcome', repeat('Welcome to the city. ', 20)
from everybody where last >= current_date - 1;
insert into answered
select md5('answer' || n || k), now() - interval '20 minutes', '{"paid": 10}', '{ledger,players.balance}'
from everybody, generate_series(1, 30) k where last >= current_date - 1;

-- Daily activities.
insert into ledger (player, at, kind, delta)
select id, day + make_interval(hours => 8 + 3 * k), (array['rent', 'daily', 'property'])[k], (array[400, 400, -300])[k]
from visits, generate_series(1, 3) k order by day, k;
analyze players, ledger;
update players set balance = coins
from (select player, sum(delta) as coins from ledger group by player) all_of_them, everybody
where player = players.id and everybody.id = players.id;
insert into experience select id, 'check-in', day::text, 15 from visits;
insert into doings select id, event, day, 3 from visits, unnest(array['playDay', 'collectRent']) event;
insert into paid_goals select id, 'mission', day, 'collect', 200, day + interval '9 hours' from visits where d % 2 = 0;
insert into missions select id, day, array['collect', 'chat', 'visit'] from visits;
insert into season_days select id, day, 'visit' from visits where day > current_date - 60;
insert into daily_rewards select id, last, least(days, 30) from everybody;
insert into first_steps select id, step, began from everybody, unnest(array['land', 'shop', 'rent', 'chat']) step;
insert into maps_seen select id, world from everybody, generate_series(0, 2) world where days > 3;
insert into outgrown select id, last from everybody where days > 5;
insert into needs select id, need, 50, last from everybody, unnest(array['meet', 'eat', 'play']) need;
insert into meals select id, last + make_interval(hours => k), false from everybody, generate_series(1, 2) k;
insert into pantry select id, food, 3 from everybody, unnest(array['corn', 'tomato']) food where n % 2 = 0;
insert into artist_drawings select id, last, 3 from everybody where n % 5 = 0;
insert into profiles select id, 'I like shops and long walks.', 'red', 'shop' from everybody where n % 4 = 0;
insert into vips select id, now() + interval '10 days' from everybody where n % 200 = 0;
insert into watches select id, 'plot:' || n from everybody where n % 20 = 0;

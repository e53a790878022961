-- Follows, messages, gifts and clans. Many players write to p1.
insert into follows
select id, other, began, began from everybody, generate_series(1, 3) k, someone(37 * n * k) other where other <> id
on conflict do nothing;
insert into follows select id, someone(0), began, began from everybody where n % 5 = 0 on conflict do nothing;
insert into messages (sender, receiver, at, body, seen)
select id, other, day + interval '10 hours', 'Nice shop you have there, shall we trade one of these days?', n % 4 > 0
from visits, someone(31 * n + d) other where n % 2 = 0 and other <> id;
insert into messages (sender, receiver, at, body, seen)
select id, someone(0), last + make_interval(hours => 9 + k), 'Hello, nice city!', n % 4 > 0
from everybody, generate_series(1, 5) k where n % 7 = 0;
insert into messages (sender, receiver, at, body, seen)
select someone(0), id, last + interval '20 hours', 'Thank you!', true from everybody where n % 20 = 0;
insert into chat_messages (player, at, body)
select id, day + interval '11 hours', 'Hello everybody, who wants to sell a plot near the harbour?'
from visits where n % 3 = 0 order by day;
insert into chat_lines (id, channel, player, kind, body, at, level, style)
select 1000000 * extract(epoch from at)::bigint + row_number() over (), (array['plaza', 'trade', 'help', 'm0', 'm1'])[1 + n % 5],
  id, 'msg', 'Hello from this part of the city', at, 3, '{}'
from visits, lateral (select day + interval '12 hours' as at) its where n % 3 = 1;
insert into chat_reports select id, someone(0), at from chat_messages where id % 500 = 0;
insert into chat_line_reports select id, someone(0), at from chat_lines where id % 500 = 0;
insert into gifts (sender, receiver, at, coins, got, note, told)
select id, someone(17 * n), day, 100, 100, 'For you', true from visits where (n + d) % 20 = 0;
insert into gifts (sender, receiver, at, coins, got, note, told)
select id, someone(0), last, 100, 100, 'For you', true from everybody where n % 11 = 0;
insert into likes
select date_trunc('week', day::timestamptz, 'UTC'), id, case when n % 5 = 0 then someone(0) else someone(13 * n + d) end
from visits where d % 2 = 0 on conflict do nothing;
insert into notices (player, at, about, text, screen, told)
select id, last + make_interval(hours => k), 'trade ' || n || ' ' || k, 'Somebody wants to trade with you', 'trades', k < 3
from everybody, generate_series(1, 4) k;
insert into notices (player, at, about, text, screen, told)
select someone(0), now() - make_interval(hours => k), 'gift ' || k, 'Somebody gave you something', 'gifts', k > 20
from generate_series(1, greatest(20, size() / 50)) k;
insert into asks select 'trade', id, someone(3 * n), last, null from everybody where last > current_date - 7;
insert into blocks select id, someone(67 * n), last from everybody where n % 20 = 0;
insert into favours (player, amount, at) select id, 100, last from everybody where n % 3 = 0;
insert into given select id, someone(17 * n), day, 0.1 from visits where day > current_date - 30 and n % 5 = 0;
insert into helped select id, someone(17 * n), last from everybody where n % 5 = 0;
insert into hotel_guests
select id, 'lobby', 3, 3, 'sit', now(), now(), now(), 3, '{}' from everybody where last >= current_date - 1 and n % 20 = 0;

insert into clan_weeks
select week::date, id, 100 - k % 50, k, 10, 1, 3, false
from unions, generate_series(date_trunc('week', now()) - interval '20 weeks', now() - interval '1 week', '1 week') week;
insert into clan_fighters (week, clan, player, score)
select date_trunc('week', now())::date, clan, id, 20 from players join everybody using (id)
where clan is not null and last > current_date - 7;
insert into clan_wall (clan, player, at, body)
select clan, id, now() - interval '1 day', 'We meet at the harbour' from players join everybody using (id)
where clan is not null and n % 3 = 0;
insert into clan_log (clan, at, text)
select id, now() - make_interval(hours => back), 'Somebody joined' from unions, generate_series(1, 50) back;
insert into clan_requests select id, someone(7 * k), now() from unions where k % 3 = 0;
insert into clan_founders select id from everybody where n % 60 = 0;
insert into clan_attacks (at, player, clan, fight, place, pts, team_pct)
select now() - make_interval(hours => k), id, clan, 'wars', n % 30, 10, 5
from players join everybody using (id), generate_series(1, 5) k where clan is not null and last > current_date - 7;
insert into clashes (began_at, ends_at, is_over)
select began, began + interval '1 day', true
from generate_series(1, greatest(10, size() / 12)) k, lateral (select now() - make_interval(days => 2 + k % 360) as began) its;
insert into clash_sides
select clashes.id, unions.id, 'U', 10, 50, 'won' from clashes join unions on k = 1 + clashes.id % many;
insert into clash_fighters (clash, player, clan, coins)
select clash, players.id, clan, 10 from clash_sides join players using (clan);
insert into war_influence select block, id, 10 + k from generate_series(1, 100) block join unions on (k + block) % 20 = 0;
insert into ordinances (code, at, mayor) select 'tourism', now() - make_interval(weeks => k), someone(0) from generate_series(1, 51) k;

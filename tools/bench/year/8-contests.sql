-- A year of races and contests, with all players who were active at the time.
insert into race_rounds (week, closed_at, has_begun, settled_at, settle_tx, swept_at)
select week, closed, true, closed, '0x' || md5(week::text) || md5(week::text), closed
from (select distinct week, week + interval '4 days 20 hours' as closed from played_weeks where week < date_trunc('week', now())) past
order by week on conflict do nothing;
insert into weeks (number, ended_at, mayor, loved, closed_at)
select -k, ended, someone(0), someone(1), ended
from generate_series(1, 51) k, lateral (select date_trunc('week', now()) - make_interval(weeks => k) as ended) its
on conflict do nothing;
insert into race (week, player, played, worth_before, worth, days, hours, seen_at, growth, pct, progress, activity, place, reached_at)
select week, id, 500, 10000, 12000, days, 2 * days, week + 4, 100 * days + n % 977, 3, 10 * days + n % 89, 5 * days,
  case when week < date_trunc('week', now()) then row_number() over (partition by week order by 15 * days + n % 89 desc, n) end, week + 4
from played_weeks;
insert into prizes
select id, someone(7 * id + place), place, 'racer', wallet_of(place), '0x' || md5('salt' || place) || md5(place || 'salt'), 1000
from race_rounds, generate_series(1, 10) place where closed_at is not null;
insert into map_awards
select map, place, -week, someone(7 * week + place), 10, 100, now()
from unnest(array['island', 'lakes', 'village']) map, generate_series(1, 3) place, generate_series(1, 51) week on conflict do nothing;
insert into bets
select week, id, (array['bull', 'bear'])[1 + n % 2], 100, case when week < date_trunc('week', now()) then week + 5 end
from played_weeks where n % 4 = 0 on conflict do nothing;
insert into big_games select week, 1.5, 'bull', 1000 from race_rounds where closed_at is not null on conflict do nothing;
insert into tournaments (week, kind, fee_usd, status)
select week, kind, 5, 'paid' from race_rounds, unnest(array['solo', 'clan', 'worth']) kind where closed_at is not null
on conflict do nothing;
insert into tournament_entries (tournament, wallet, ref, player, outcome, at, stake, due, worth, played, invested, score, rank, settled_tx)
select tournaments.id, address, ref, linked.id, 'joined', week, 1, 1, 100, 10, 10, 50, n % 100, '0x' || ref || ref
from played_weeks join tournaments using (week) join linked using (n), lateral (select md5('entry' || tournaments.id || n) as ref) its
where n % 16 = 0;

-- The older trading games, which a sixth of the accounts play.
create unlogged table crowd.traders as select * from everybody where n % 6 = 0;
create function crowd.trader(n bigint) returns text language sql immutable as $$ select 'p' || 6 * (1 + n % (size() / 6)) $$;
insert into desk_accounts (player, value, fills) select id, 100000 + n % 9000, 9 from traders;
insert into desk_positions (player, symbol, side, qty, avg_price, opened_at)
select id, symbol, 'long', 10, 200, last from traders, unnest(array['AAPL', 'TSLA']) symbol;
insert into desk_trades (player, at, symbol, action, amount, qty, price, pnl, pnl_pct)
select id, day + interval '15 hours', 'AAPL', 'sell', 1000, 4, 228, 10, 1 from visits where n % 6 = 0;
insert into desk_history (player, at, value, stays) select id, day, 100000, true from visits where n % 6 = 0;
insert into desk_days select day, id, 1.5, 10, 100000 from visits where n % 6 = 0;
insert into desk_news (player, at, kind, about)
select id, day, 'trade', 'AAPL' from visits where n % 6 = 0 and day > current_date - 30;
insert into desk_orders (player, kind, symbol, amount, trigger_price, created_at, status)
select id, 'limit_buy', 'AAPL', 100, 1, last, case when last > current_date - 30 then 'open' else 'done' end from traders;
insert into desk_weeks select week from race_rounds where closed_at is not null on conflict do nothing;
insert into desk_results select week, id, 1.5, 10, 100000 from played_weeks join desk_weeks using (week) where n % 6 = 0;
insert into duels (week, challenger, challenged, status, winner)
select week, id, someone(3 * n), 'done', id from played_weeks join desk_weeks using (week) where n % 50 = 0;
insert into funds select id, 'Fund ' || n, true from everybody where n % 100 = 0;
insert into fund_followers
select id, manager, 50, true, last
from traders join (select manager, row_number() over (order by manager) as k, count(*) over () as many from funds) funds on k = 1 + n % many
where n % 18 = 0 and manager <> id;
insert into fund_trades (manager, symbol, action, part, at, copied_to)
select id, 'AAPL', 'buy', 0.1, last - k, 'zzz' from everybody, generate_series(1, 20) k where n % 100 = 0;
insert into analyst_notes (player, symbol, rating, target, horizon, note, price_at, created_at, due_at, result, price_due)
select id, 'AAPL', 'buy', 250, '1w', 'It will rise', 200, last - k, last - k + 7, 'hit', 240
from everybody, generate_series(1, 5) k where n % 50 = 0;
insert into price_calls (player, at, symbol, direction, target, price, timeframe, note, picture, fires)
select id, last - make_interval(hours => k), 'AVAX', 'bull', 50, 30, '1w', 'Up', md5('call' || n || k) || '.png', 3
from everybody, generate_series(1, 5) k where n % 20 = 0;
insert into price_call_fires select id, someone(7 * id + k) from price_calls, generate_series(1, 3) k on conflict do nothing;
insert into questions (asker, symbol, dir, level, resolve_at, voters, yes, no, resolved_at, outcome, price_end)
select id, 'AVAX', 'above', 30, last + 1, 10, 100, 100, last + 1, true, 31
from everybody, generate_series(1, 3) where n % 50 = 0 and last < current_date - 3;
insert into question_votes
select id, trader(7 * id + k), k % 2 = 0, 10, true, 20 from questions, generate_series(1, 10) k on conflict do nothing;
insert into prediction_rounds select id, week, week + 4, week + 5, week + 5 from race_rounds where closed_at is not null on conflict do nothing;
insert into prediction_stocks
select round, symbol, symbol, symbol, 100, 110, 120, 90, 10, 10, 105
from prediction_rounds, unnest(array['AAPL', 'TSLA', 'MSFT', 'NVDA', 'AMZN']) symbol where scored_at is not null on conflict do nothing;
insert into predictions
select played_weeks.id, race_rounds.id, symbol, week, 'long', 1, 110, null, null, false, 1, 10
from played_weeks join race_rounds using (week), unnest(array['AAPL', 'TSLA', 'MSFT', 'NVDA', 'AMZN']) symbol
where n % 10 = 0 and closed_at is not null;
insert into prediction_results select player, round, 5, 3, 50, false, false from predictions group by player, round on conflict do nothing;
insert into memes (maker, ticker, picture, listed_at) select id, 'M' || n, '/none.png', last from everybody where n % 200 = 0;
insert into meme_votes select id, someone(7 * id + k), true from memes, generate_series(1, 10) k on conflict do nothing;
insert into meme_trades (player, meme, at, action, amount, holds)
select someone(7 * id + k), id, now() - make_interval(days => k), 'buy', 10, 1 from memes, generate_series(1, 50) k;
insert into meme_shares select someone(7 * id + k), id, 3, 10, true from memes, generate_series(1, 10) k on conflict do nothing;
insert into meme_steps select id, now() - make_interval(hours => k), 10, 10 from memes, generate_series(1, 200) k on conflict do nothing;
insert into ventures (kind, ticker, name, maker, created_at, sold)
select 'ipo', 'V' || n, 'Venture ' || n, id, last, 100 from everybody where n % 200 = 1;
insert into venture_shares select trader(7 * id + k), id, 3, 10, true from ventures, generate_series(1, 10) k on conflict do nothing;
insert into venture_trades (venture, player, at, price)
select id, trader(7 * id + k), now() - make_interval(days => k), 10 from ventures, generate_series(1, 50) k;
insert into moods select now() - make_interval(hours => k), 50, 50, 5, 5, 5, 5 from generate_series(1, 8760) k on conflict do nothing;

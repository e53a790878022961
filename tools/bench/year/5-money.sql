-- Incomes, debts and investments.
insert into savings select id, 1000, 1000, last, 10, 100 from everybody where n % 8 = 0;
insert into map_income select id, last, 1, 1000 from everybody where n % 3 = 0;
insert into bells select id, last, least(days, 30) from everybody;
insert into week_incomes select id, date_trunc('week', last)::date, 3000 from everybody;
insert into task_runs (player, idx, title, started_at, ends_at, done_on)
select id, k, 'Errand', last, last + interval '1 hour', last from everybody, generate_series(0, 2) k;
insert into bank_loans (player, amount, weeks, lent_at, due_at)
select id, 1000, 4, last, now() + make_interval(hours => (n % 672)::int) from everybody where n % 50 = 0;
insert into loans (lender, borrower, amount, interest_bps, term_days, status, due_at, owed, offered_at)
select id, someone(5 * n), 1000, 500, 7, case when last > current_date - 7 then 'active' else 'repaid' end, last + 7, 1050, last
from everybody where n % 20 = 0;
insert into stock_positions select id, 'AAPL', 3, 600 from everybody where n % 6 = 1;
insert into stock_trades (player, symbol, at, side, qty, price, coins)
select id, 'AAPL', day + interval '15 hours', 'buy', 1, 200, 200 from visits where n % 6 = 1;
create unlogged table crowd.companies as select unnest(array['AIR', 'ARENA', 'CASINO', 'METRO', 'PORT']) as company;
insert into company_shares (player, company, count, traded)
select id, company, 3, 1 from everybody, companies where n % 2 = 0 on conflict do nothing;
insert into company_days (day, company, per_share, korl)
select day::date, company, 1, 100 from generate_series(current_date - 364, current_date - 1, interval '1 day') day, companies
on conflict do nothing;

insert into player_trades (kind, sender, receiver, gives, gets, made_at, status)
select 'swap', id, someone(41 * n), '{"coins": 100}', '{"coins": 100}', day, case when day > current_date - 5 then 'open' else 'done' end
from visits where (n + d) % 25 = 0;
insert into offers (kind, thing, item, owner, bidder, currency, price, made_at, status)
select 'plot', n, '{"name": "A shop"}', id, someone(43 * n), 'coins', 5000, day,
  case when day > current_date - 5 then 'open' else 'refused' end
from visits where (n + d) % 25 = 1;
insert into plot_listings (x, y, seller, item, price, listed_at, buyer, sold_at)
select n % 62, d % 62, id, 'shop', 10000, day, someone(47 * n), day from visits where (n + d) % 25 = 2;
insert into auctions (kind, thing, item, seller, start, ends_at, closed_at)
select 'furn', n, '{"name": "A sofa"}', id, 100, day + 1, case when day < current_date - 1 then day + 1 end
from visits where (n + d) % 50 = 3;
insert into auction_bids (auction, bidder, price)
select id, someone(7 * id + k), 100 + 10 * k from auctions, generate_series(1, 4) k;

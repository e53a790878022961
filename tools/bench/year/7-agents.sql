-- One agent for each long-time player. Those with a wallet trade, and all of them work.
create unlogged table crowd.hired as
select n, everybody.id as owner, last, address from everybody left join wallets on player = id where days > 60;
insert into agents (key, owner, name, emoji, color, role, status, made_at, rules, shop, budget, trades, volume, rep)
select md5('agent' || n), owner, 'Agent ' || n, 'x', 'red', 'tycoon', 'live', last,
  '[{"code": "ARENA", "buy_below": 40, "sell_above": 400, "max_shares": 3}]',
  '{"markup": 1.2, "floor": 0.8, "restock": []}', 100, 10, 100, 5
from hired;
create unlogged table crowd.staff as
select agents.id, owner, address, made_at from agents join hired using (owner);
insert into agent_jobs (agent, job, active, markup, week, since, due_at, cash, hands, given, stock, earned)
select id, 'tycoon', id % 2 = 0, 1.2, current_date, made_at, now() + make_interval(mins => (id % 60)::int), 100, 4, 1000, '{"bread": 4}', 1000
from staff;
insert into agent_wallets
select '0x' || md5('agent' || id) || '00000000', id, address, 100, 1000, now() + interval '30 days' from staff where address is not null;
insert into agent_decisions (agent, at, text, hash)
select id, now() - make_interval(days => k), 'I buy bread, as it is cheap today', md5(id || 'decides' || k)
from staff, generate_series(1, 100) k;
insert into agent_trades (ref, kind, code, qty, amount, buyer, buying_agent, seller, at, outcome)
select md5(id || 'trades' || k), 'item', 'sofa', 1, 10, owner, id, someone(0), now() - make_interval(days => k), 'paid'
from staff, generate_series(1, 50) k;
insert into agent_reports (player, at, rent, payout, sold, trades)
select owner, now() - make_interval(hours => k), 100, 10, 3, 2 from staff, generate_series(1, 72) k;
insert into agent_shares select id, 'ARENA', 1 from staff;
insert into agent_stocks select id, symbol, 3, 300, now() - interval '5 days' from staff, unnest(array['AAPL', 'TSLA']) symbol;
insert into agent_follows select id, 1 + n % 13, last from everybody where n % 10 = 0;
insert into agent_listings (agent, furniture, price, floor, priced_at, code)
select staff.id, furniture.id, 20, 10, now() - make_interval(mins => (furniture.id % 1440)::int), code
from staff join furniture using (owner) where furniture.id % 3 = 0;
insert into trading_agents (player, active, rules, budget, spent, looked_at)
select id, true, '[{"code": "ARENA", "buy_below": 40, "sell_above": 400, "max_shares": 3}]', 100, 0, last from linked where n % 40 = 0;
insert into share_orders (player, wallet, company, side, price, qty, remaining, filled, status, at, can_pay)
select id, address, 'ARENA', side, case side when 'buy' then 30 else 500 end + k, 5, left_over, 5 - left_over,
  case left_over when 0 then 'filled' else 'open' end, last, true
from linked, generate_series(1, 12) k, lateral (
  select (array['buy', 'sell'])[1 + k % 2] as side, case when k < 3 then 5 else 0 end as left_over
) its
where n % 20 = 0;
insert into share_trades (ref, company, price, qty, buyer, seller, payer, payee, at, outcome, over_at)
select md5('share' || n || k), 'ARENA', 100, 5, id, someone(0), '0x1', '0x2', last - k, 'paid', last - k
from everybody, generate_series(1, 20) k where n % 20 = 0;
insert into adviser_payments (task, ref, client, player, outcome, at, deliver_by, delivered_at, closed_at, tries, try_at)
select 1000 + 3 * n + k, md5('adviser' || n || k), '0x0', id, 'done', last, last + 1, last, last, 1, last
from everybody, generate_series(1, 3) k where n % 50 = 0;
insert into adviser_tasks (ref, adviser, player, input, key_hash, token, wei, deliver_by, made_at, answer)
select md5('adviser' || n || k), (select min(slug) from advisers), id, '{}', 'none', '0x0', 1, last + 1, last, repeat('advice ', 300)
from everybody, generate_series(1, 3) k where n % 50 = 0;

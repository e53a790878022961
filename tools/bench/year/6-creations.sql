-- Linked wallets, works on chain and payments.
insert into wallets (player, address, is_korl, dollars, korl, hold, lockmult, issued_at, checked_at)
select id, wallet_of(n), true, 12, 250000, 250000, 1, last, last from everybody where n % 4 = 0;
create unlogged table crowd.linked as
select n, id, days, last, address from everybody join wallets on player = id;
insert into purses select id, address, last, true from linked;
insert into prize_wallets select id, address, last from linked where n % 8 = 0;
insert into wallet_days select id, day, 1 from visits where n % 4 = 0 and day > current_date - 90;
insert into wallet_bonuses select id, address, now() - interval '30 days', now() - interval '10 days' from linked where n % 8 = 0;
insert into payments (ref, player, kind, payee, korl, made_at, paid_at, outcome, chain)
select md5('paid' || n || day), id, 'boost', '0x0', 1000, day, day, 'done', local_chain() from visits where n % 4 = 0 and (n + d) % 10 = 0;
insert into chain_events (tx, log, seen_at, outcome, chain)
select '0x' || ref || ref, 1, made_at, 'done', chain from payments where outcome = 'done';
insert into payments (ref, player, kind, payee, korl, made_at)
select md5('asked' || n), id, 'boost', '0x0', 1000, now() - interval '1 hour' from linked where last > current_date - 2;
insert into korl_moves
select '0x' || md5('moved' || n) || md5('on' || n), 1, n, now() - interval '20 minutes', address, '0x' || md5('to' || n) || '00000000', 100
from linked where last > current_date - 2;
insert into trades
select '0x' || md5('swap' || n || day) || md5('on' || n), 1, id, day, 12, 20 from visits where n % 4 = 0 and (n + d) % 10 = 1;
insert into burn_codes select md5('burn' || n), id, 'coins', 1, last from everybody where n % 20 = 0;
insert into burns
select '0x' || md5('burnt' || n) || md5('on' || n), 1, md5('burn' || n), last, 100, 1000, 10, 1 from everybody where n % 40 = 0;
insert into relay_orders (id, payer, asked, task, made_at, paid, outcome)
select md5('relay' || n), address, 1, '{}', last, 1, 'done' from linked where n % 40 = 0;

insert into creations (creator, kind, name, data, card, picture, made_at, shown_at)
select id, (array['pixel', 'teddy', 'house'])[k], (array['Duck', 'Café', 'Harbour', 'Moon'])[1 + n % 4] || ' ' || n,
  json_build_object('d', repeat(md5(n::text), 40)), '{"w": 16}', md5('work' || n || k) || '.png', last, last
from everybody, generate_series(1, 3) k where days > 10;
update creations set token = 100 + creations.id from everybody where everybody.id = creator and creations.id % 2 = 0;
create unlogged table crowd.minted as
select creations.id as work, creator, made_at, token, wallet_of(4 * (1 + token * 7 % (size() / 4))) as holder
from creations join everybody on everybody.id = creator where token is not null;
insert into creation_mints
select token, work, coalesce(address, '0x' || md5('maker' || creator) || '00000000') from minted left join wallets on player = creator;
insert into tokens (contract, token, holder, price, block)
select 'creations', token, holder, case when token % 3 = 0 then (1 + token % 500) * 1e18 end, 50 from minted on conflict do nothing;
insert into token_offers (token, bidder, amount, contract)
select token, '0x' || md5('bid' || token) || '00000000', 1e18, 'creations' from minted where token % 10 = 0;
insert into creation_sales (token, seller, buyer, price, at, told)
select token, '0x' || md5('maker' || creator) || '00000000', holder, 1e21, made_at, true from minted where token % 4 = 0;
-- Only for the current week, as past weeks of the contest keep nothing but their winners.
insert into contest_entries (week, player, work, name, picture, entered_at)
select distinct on (week, creator) week, creator, id, name, picture, made_at
from creations, lateral (select date_trunc('week', made_at)::date as week) its
where creator in (select id from everybody) and id % 3 = 0 and made_at >= date_trunc('week', now());
insert into contest_votes select id, someone(3 * id + k), true from contest_entries, generate_series(1, 10) k on conflict do nothing;
insert into contest_winners
select -week, place, id, id, 'A work', 10, 1000
from generate_series(1, 51) week, generate_series(1, 3) place, someone(7 * week + place) id on conflict do nothing;

insert into nft_works (creator, name, kind, use, supply, data, thumb, made_at, dropped_at, minted_at)
select id, 'Picture ' || n, 'pixel', 'art', 6, repeat('8', 2000), repeat('8', 256), last, last, last from everybody where days > 14;
insert into nft_editions (work, serial, owner)
select nft_works.id, k, someone(7 * nft_works.id + k) from nft_works join everybody on everybody.id = creator, generate_series(1, 6) k;
insert into nft_listings (edition, seller, price, listed_at, closed_at)
select id, owner, 100, now() - interval '90 days', case when id % 5 > 0 then now() - interval '80 days' end from nft_editions where id % 2 = 0;
insert into nft_sales (work, edition, buyer, price, at)
select work, id, owner, 10, now() - make_interval(days => (id % 300)::int) from nft_editions;
insert into nft_reports select id, someone(0), now() from nft_works where id % 100 = 0;

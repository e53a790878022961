-- Prizes go to the player's linked wallet, unless they have chosen another one.
insert into prize_wallets (player, address, issued_at)
select player, address, coalesce(issued_at, '-infinity') from wallets
where player in (select players.id from players join accounts on accounts.id = account where kind = 'x')
on conflict do nothing;

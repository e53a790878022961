-- Prizes follow the player's wallet, unless they have chosen one for prizes.
alter table prize_wallets add column is_chosen boolean not null default true;
update prize_wallets set is_chosen = false from wallets
  where wallets.player = prize_wallets.player and wallets.address = prize_wallets.address;
-- If the prize wallet was linked before the present one, it's unknown whether the player chose it for prizes. So they
-- are asked.
insert into notices (player, at, about, text, screen)
select player, now(), 'prize wallet', '🏆 Your AVAX prizes go to another wallet than the one you play with. Is that right?', 'prizes'
  from prize_wallets join wallets using (player)
  where prize_wallets.address <> wallets.address and prize_wallets.issued_at < wallets.issued_at;

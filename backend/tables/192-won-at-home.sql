-- In wei: the player's winnings from housemates in a tournament. If negative, the refunded part of their entry.
alter table tournament_entries add column at_home numeric not null default 0;

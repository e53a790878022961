-- In wei: what a player has won from those at home in a tournament, or below zero, what of their own entry came back.
alter table tournament_entries add column at_home numeric not null default 0;

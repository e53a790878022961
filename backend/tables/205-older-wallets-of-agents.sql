-- The wallets that a player has made for an agent, and left for another one: what is in them is still theirs.
alter table agents add column older_wallets text[] not null default '{}';

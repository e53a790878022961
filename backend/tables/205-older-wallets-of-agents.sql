-- The agent's former wallets. Their contents still belong to the player.
alter table agents add column older_wallets text[] not null default '{}';

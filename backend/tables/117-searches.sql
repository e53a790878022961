-- For frequent searches in long tables.
create index on doings (day, event, player);
create index on player_trades (made_at) where status = 'open';
create index on offers (until) where status = 'accepted';
create index on race (player) where place is not null;

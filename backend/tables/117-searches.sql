-- The city looks for these again and again, among all that ever happened.
create index on doings (day, event, player);
create index on player_trades (made_at) where status = 'open';
create index on offers (until) where status = 'accepted';
create index on race (player) where place is not null;

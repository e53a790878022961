-- When a player's empire last became too large for the starter boost. Rent from before that keeps the boost.
create table outgrown (
  player text primary key references players,
  at timestamptz not null
);

-- The factors for rents in the last weeks. For uncollected rent from before, the current factor is used.
create table market_moods (
  at timestamptz primary key,
  mult numeric not null
);
insert into market_moods select now() - interval '30 days', mult from market_day;

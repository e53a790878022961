-- When a player's empire last became too large for the starter boost. Rent from before that keeps the boost.
create table outgrown (
  player text primary key references players,
  at timestamptz not null
);

-- What rents were multiplied by through the last weeks. What waits from before a city noted it is paid as it was then.
create table market_moods (
  at timestamptz primary key,
  mult numeric not null
);
insert into market_moods select now() - interval '30 days', mult from market_day;

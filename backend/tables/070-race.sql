-- Players' activity and points in each week of the race. `week` is its Monday.
create table race (
  week date not null,
  player text not null references players,
  -- Coins earned by playing, and coins paid to the city for land and buildings.
  played bigint not null default 0,
  invested bigint not null default 0,
  -- The net worth at the player's first activity in the week, and the highest one since.
  worth_before bigint not null,
  worth bigint not null,
  -- The number of days and hours with any activity, and the time of the last one.
  days int not null default 0,
  hours int not null default 0,
  seen_at timestamptz,
  growth bigint not null default 0,
  pct numeric not null default 0,
  progress int not null default 0,
  activity int not null default 0,
  primary key (week, player)
);

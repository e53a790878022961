-- What players have done in each week of the race, which is named by its Monday, and the points that this gave.
create table race (
  week date not null,
  player text not null references players,
  -- Coins from playing, and coins that the city got for land and buildings.
  played bigint not null default 0,
  invested bigint not null default 0,
  -- What the empire was worth when the player was first seen in the week, and at most since then.
  worth_before bigint not null,
  worth bigint not null,
  -- On how many days and in how many hours the player did something, and when the last time.
  days int not null default 0,
  hours int not null default 0,
  seen_at timestamptz,
  growth bigint not null default 0,
  pct numeric not null default 0,
  progress int not null default 0,
  activity int not null default 0,
  primary key (week, player)
);

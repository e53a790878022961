-- Players' small cities, created at the first save.
create table my_cities (
  owner text primary key references players,
  -- The buildings, in the order in which they were built.
  cells json not null,
  -- Incremented by every save. Clients send the version that they started with, to detect conflicts.
  version int not null,
  -- The length of each side in tiles.
  size int not null,
  -- The part of the score that comes from buildings, and other statistics.
  base int not null,
  stats json not null,
  -- The highest score so far. Only scores above it count as growth.
  best int not null default 0,
  founded_at timestamptz not null,
  taxed_at timestamptz
);

-- The growth of the scores in each week. `week` is its Monday.
create table my_city_growth (
  week date not null,
  owner text not null references my_cities,
  growth int not null,
  grown_at timestamptz not null,
  primary key (week, owner)
);

create table my_city_likes (
  owner text not null references my_cities,
  player text not null references players,
  at timestamptz not null,
  -- Whether the like came from a real person. Others don't raise the score.
  counts boolean not null,
  primary key (owner, player)
);

create table my_city_visits (
  owner text not null references my_cities,
  player text not null references players,
  day date not null,
  primary key (owner, player, day)
);

-- The small cities that players build for themselves, from their first save on.
create table my_cities (
  owner text primary key references players,
  -- What stands there, in the order in which it was built.
  cells json not null,
  -- Counted up by every save, which names the one that it began with.
  version int not null,
  -- Tiles along each side of the land.
  size int not null,
  -- What the buildings make of the score, and what else was counted with it.
  base int not null,
  stats json not null,
  -- The highest score so far: only what goes above it is growth.
  best int not null default 0,
  founded_at timestamptz not null,
  taxed_at timestamptz
);

-- By how much the scores grew in each week, which is named by its Monday.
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
  -- From a person of their own: others add nothing to the score.
  counts boolean not null,
  primary key (owner, player)
);

create table my_city_visits (
  owner text not null references my_cities,
  player text not null references players,
  day date not null,
  primary key (owner, player, day)
);

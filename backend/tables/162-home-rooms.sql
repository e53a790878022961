-- Furniture that players buy for their homes. Each start refills this table from the code's list.
create table furniture_kinds (
  code text primary key,
  name text not null,
  cat text not null,
  lvl int not null,
  cost int not null,
  sort int not null,
  w int not null,
  d int not null
);

-- The position and rotation of a piece in its home.
alter table furniture add column gx int, add column gy int, add column turn int;
create index on furniture (home);

-- The walls and floors of players' homes. `building` is the building's number.
create table home_rooms (
  building bigint primary key,
  wall text not null,
  floor text not null,
  -- Counts changes, so that players can't overwrite a version that they haven't seen.
  saved int not null
);

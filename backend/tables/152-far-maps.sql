-- Players' buildings and landmarks on Vude Dadu and Vuvu Rud.
create table far_places (
  map text not null,
  slot int not null,
  code text not null,
  owner text not null references players,
  -- In coins. Counts towards the owner's level, and earns a part of it from visitors every day.
  worth bigint not null,
  at timestamptz not null,
  primary key (map, slot)
);
create index on far_places (owner);

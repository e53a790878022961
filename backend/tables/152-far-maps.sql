-- What players own on Vude Dadu and Vuvu Rud: buildings on their lots, and landmarks on their spots.
create table far_places (
  map text not null,
  slot int not null,
  code text not null,
  owner text not null references players,
  -- In city coins. Its owner's level grows by it, and visitors pay a part of it every day.
  worth bigint not null,
  at timestamptz not null,
  primary key (map, slot)
);
create index on far_places (owner);

-- All owned homes of the Village. Their value for the owner's level is fixed on the day of the sale.
create table village_homes (
  id int primary key check (id between 1 and 24),
  owner text not null references players,
  value bigint not null,
  name text,
  -- The owner's asking price in $KORL.
  ask bigint,
  -- The deed. Its holder owns the home.
  deed int unique
);
create index on village_homes (owner);

-- Crops belong to the home, also after a sale.
create table garden_beds (
  home int not null references village_homes on delete cascade,
  bed int not null,
  crop text not null,
  planted_at timestamptz not null,
  ready_at timestamptz not null,
  primary key (home, bed)
);

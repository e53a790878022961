-- Shops with an open job, and the wage for a shift.
create table jobs_offered (
  building bigint primary key,
  wage bigint not null
);

-- Who worked where, for as long as rent may wait for it.
create table shifts (
  building bigint not null,
  at timestamptz not null,
  worker text not null references players,
  -- It lifts the shop's rent. What an owner's spare accounts do doesn't.
  lifts boolean not null,
  primary key (building, at)
);

-- What shops serve: numbers of pieces by their codes, and until when guests have come for them.
create table menus (
  building bigint primary key,
  foods json not null,
  served_until timestamptz not null
);

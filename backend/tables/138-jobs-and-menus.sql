-- Shops with an open job, and the wage for a shift.
create table jobs_offered (
  building bigint primary key,
  wage bigint not null
);

-- Work shifts, kept for as long as rent can be uncollected.
create table shifts (
  building bigint not null,
  at timestamptz not null,
  worker text not null references players,
  -- Whether the shift raises the shop's rent. Shifts of the owner's spare accounts don't.
  lifts boolean not null,
  primary key (building, at)
);

-- Food served in restaurants, and the time until which guests have been counted.
create table menus (
  building bigint primary key,
  foods json not null,
  served_until timestamptz not null
);

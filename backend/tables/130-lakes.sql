-- All owned lots of Korl Lakes: their value when they were bought, the house, and the coins spent on it.
create table lake_lots (
  id int primary key check (id between 1 and 38),
  owner text not null references players,
  land bigint not null,
  design json,
  spent bigint not null default 0,
  changed_at timestamptz not null
);
create index on lake_lots (owner);

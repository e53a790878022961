-- Until when the insurance pays for what happens to a building.
create table insurances (
  building bigint primary key,
  until timestamptz not null
);

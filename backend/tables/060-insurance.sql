-- When the insurance of each building ends.
create table insurances (
  building bigint primary key,
  until timestamptz not null
);

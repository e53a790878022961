-- The city's own people: they never sign in, and no device knows their names, as it does those of guests.
alter table players add column is_neighbour boolean not null
  generated always as (account is null and device is null) stored;
